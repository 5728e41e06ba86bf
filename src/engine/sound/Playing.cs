namespace engine;

/// <summary>One sound in the mixer. The main thread sets the flags, the device's thread moves it on.</summary>
sealed class Playing(SoundEvent sound, double pitch)
{
    public readonly SoundEvent sound = sound;
    public readonly double pitch = pitch;
    public double position;
    public float fade = 1;
    public volatile bool stopping, fadesOut, ended;
}
