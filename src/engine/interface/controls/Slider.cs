namespace engine;

/// <summary>A value that is chosen by pulling a knob, or by touching the track.</summary>
public sealed class Slider : Component, IPointer
{
    float lowest, highest = 1, current;
    Box? handle;

    public float min { get => lowest; set { lowest = value; this.value = current; } }
    public float max { get => highest; set { highest = value; this.value = current; } }

    /// <summary>Only whole numbers can be chosen.</summary>
    public bool whole { get; set; }

    /// <summary>Follows the value along the box of the slider.</summary>
    public Box? knob
    {
        get => handle;
        set
        {
            handle = value;
            // At the ends it reaches over the track.
            if (value != null) TouchArea.cover(value);
            show();
        }
    }

    public event Action<float>? changed;

    public float value
    {
        get => current;
        set
        {
            if (float.IsNaN(value)) return;
            value = MathF.Max(lowest, MathF.Min(highest, whole ? MathF.Round(value) : value));
            if (value == current) return;
            current = value;
            show();
            changed?.Invoke(value);
        }
    }

    /// <summary>The value as a part of the way from the lowest to the highest.</summary>
    public float part => highest > lowest ? (current - lowest) / (highest - lowest) : 0;

    protected override void onAwake() => TouchArea.cover(node);

    void IPointer.down(Touch touch) => follow(touch);
    void IPointer.drag(Touch touch) => follow(touch);

    void follow(Touch touch)
    {
        var box = (Box)node;
        Area track = box.rect;
        if (track.w > 0) value = float.Lerp(lowest, highest, Math.Clamp((box.toLocal(touch.position).X - track.x) / track.w, 0, 1));
    }

    void show()
    {
        if (handle != null) (handle.anchorMin, handle.anchorMax) = (handle.anchorMin with { X = part }, handle.anchorMax with { X = part });
    }
}
