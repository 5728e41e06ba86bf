using dbc;

namespace runtime.battle;

/// <summary>A number, word or effect that floats over a fighter.</summary>
public sealed class BubbleEntity(BUBBLE_TYPE type)
{
    public int unitId;
    public Vector3 anchor;
    public BUBBLE_TYPE type = type;
    public BubbleTemplate template = DBC.bubbles[(int)type];
    /// <summary>For damage its amount and its kind.</summary>
    public int value, value2;
    /// <summary>The name of a moment that slows down time when it shows.</summary>
    public string? freeze;
    public bool knock;

    public BubbleEntity(int unitId, BUBBLE_TYPE type) : this(type) => this.unitId = unitId;
}
