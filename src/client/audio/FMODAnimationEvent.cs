/// <summary>Lets the key frames of an animation play a sound.</summary>
[Templated]
public sealed class FMODAnimationEvent : Component
{
    [KeyFrame]
    public void sound(string path) => AudioManager.playUISound(path);
}
