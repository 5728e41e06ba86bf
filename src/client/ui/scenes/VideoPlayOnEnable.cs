/// <summary>The film around it begins when the timeline shows this node.</summary>
[Templated]
public sealed class VideoPlayOnEnable : Component
{
    protected override void onEnable() => node.above<VideoRef>()?.play();
}
