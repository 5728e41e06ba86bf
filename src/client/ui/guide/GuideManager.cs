/// <summary>The tutorial. Views ask it to look again when what they show has changed.</summary>
public static partial class GuideManager
{
    /// <summary>Only what the tutorial points at takes touches.</summary>
    public static bool isMasking { get; private set; }

    public static void refresh() { }
    public static void delayRefresh() => UIClock.callLater(refresh);
}
