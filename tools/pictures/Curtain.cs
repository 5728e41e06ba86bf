namespace pictures;

/// <summary>Nothing is painted before it rises: only the last frames of a view are looked at.</summary>
sealed class Curtain(IHost stage) : IHost
{
    public bool isUp { get; set; }

    public Vector2 size => stage.size;
    public bool next(out HostEvent happened) => stage.next(out happened);
    public IRenderer? renderer => isUp ? stage.renderer : null;
    public IAudioOut? audio => stage.audio;
}
