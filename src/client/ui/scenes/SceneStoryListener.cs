namespace module.listener;

/// <summary>A story hears everything by itself.</summary>
public sealed class SceneStoryListener : ListenerBase
{
    public override void start() { }
}
