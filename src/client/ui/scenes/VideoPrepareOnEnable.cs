/// <summary>The film around it gets ready when the timeline shows this node.</summary>
[Templated]
public sealed class VideoPrepareOnEnable : Component
{
    protected override void onEnable() => node.above<VideoRef>()?.prepare();
}
