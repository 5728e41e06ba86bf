namespace engine;

/// <summary>A value from 0 to 1, shown by a frame that fills up.</summary>
public sealed class Bar : Component
{
    internal Frame filling = null!;

    public float value { get => filling.part; set => filling.part = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1); }

    /// <summary>Tints what fills it.</summary>
    public Color color { get => filling.color; set => filling.color = value; }
}
