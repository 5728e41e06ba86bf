namespace engine;

/// <summary>What a box asks of the container it stands in. Copies of one template share it.</summary>
public sealed record Wish
{
    /// <summary>Nothing: the box keeps the size that code gives it.</summary>
    public static readonly Wish none = new();

    /// <summary>0: as large as its content.</summary>
    public float width { get; init; }
    public float height { get; init; }
    public float minWidth { get; init; }

    /// <summary>Texts in it, or its own, begin a new line before it gets wider than this.</summary>
    public float maxWidth { get; init; }

    /// <summary>A box that fills its parent stays in the middle of it instead of growing higher than this.</summary>
    public float maxHeight { get; init; }

    /// <summary>Its share of the room that is left over.</summary>
    public float grow { get; init; }

    /// <summary>A place outside of the flow.</summary>
    public Spot? at { get; init; }

    /// <summary>It takes the whole height of a row, or the whole width of a column.</summary>
    public bool fillsRow { get; init; }
    public bool fillsColumn { get; init; }

    /// <summary>It gives way when a row is too narrow, like a text that can shrink.</summary>
    public bool yields { get; init; }

    /// <summary>Its size does not depend on its content, so changes inside go no further.</summary>
    public bool closed { get; init; }
}
