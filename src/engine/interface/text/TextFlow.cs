namespace engine;

/// <summary>What a text does when its box is too narrow.</summary>
public enum TextFlow
{
    /// <summary>It shrinks to two thirds; what is still too long ends with dots.</summary>
    fit,
    /// <summary>It keeps its size and ends with dots.</summary>
    cut,
    /// <summary>It goes on in the next line, and grows down over the edge if need be.</summary>
    wrap,
    /// <summary>It leaves the box.</summary>
    free,
}
