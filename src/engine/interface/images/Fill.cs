namespace engine;

/// <summary>How a picture fills its box.</summary>
public enum Fill
{
    /// <summary>It is painted for the size of the box.</summary>
    whole,
    /// <summary>Its corners keep their shape, what lies between them is stretched.</summary>
    sliced,
    /// <summary>It is repeated in its own size, from the lower left corner.</summary>
    tiled,
    /// <summary>A part of it is seen, which grows in this direction.</summary>
    right, left, up, down,
    /// <summary>A sector of it is seen, which grows from the top against the clock.</summary>
    round,
}
