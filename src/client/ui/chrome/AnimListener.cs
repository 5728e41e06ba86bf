/// <summary>Announces the key frames of an animation: to everybody, and to whoever owns it.</summary>
[Templated]
public sealed class AnimListener : Component
{
    public Callback<string>? onKeyFrame;

    [KeyFrame]
    public void onFrameEvent(string key)
    {
        sys.dispatch(AnimEvent.KEYFRAME, key);
        onKeyFrame?.Invoke(key);
    }

    /// <param name="path">An event such as "event:/ui/rune".</param>
    [KeyFrame]
    public void sound(string path) => AudioManager.playUISound(path);
}
