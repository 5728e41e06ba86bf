namespace engine;

/// <summary>One sound in the mixer. The main thread sets the flags, the device's thread moves it on.</summary>
sealed class Playing(SoundEvent sound, double pitch)
{
    /// <summary>Whether music goes on where it was.</summary>
    public readonly bool resumes = sound.place > 0;
    public readonly SoundEvent sound = sound;
    public readonly double pitch = pitch;
    public double position = sound.place;
    /// <summary>Of its volume, how much is heard while it comes and goes.</summary>
    public float fade = sound.loops ? 0 : 1;
    /// <summary>At the end of what was heard last.</summary>
    public float? volume;
    public volatile bool stopping, fadesOut, ended;
    /// <summary>It stands still where it is.</summary>
    public volatile bool waits;

    /// <summary>Ends it, with the fade of its sound or at once.</summary>
    public void stop(bool fade)
    {
        fadesOut = fade;
        stopping = true;
    }
}
