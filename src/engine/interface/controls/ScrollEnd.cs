namespace engine;

/// <summary>What happens at the ends of a scroll view.</summary>
public enum ScrollEnd
{
    /// <summary>The content can be pulled over the end and springs back.</summary>
    elastic,
    /// <summary>It goes on without end.</summary>
    free,
    /// <summary>It stops.</summary>
    clamped,
}
