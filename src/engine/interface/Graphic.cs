namespace engine;

/// <summary>Something that a box shows. It is built once and kept until something changes.</summary>
public abstract class Graphic : Component
{
    Color tint = Color.white;

    public Box box => (Box)node;

    /// <summary>Multiplies the colours of the picture; its alpha fades it.</summary>
    public Color color { get => tint; set { if (tint != value) { tint = value; redraw(); } } }

    /// <summary>It takes clicks and hides what lies below from them.</summary>
    public bool hit { get; set; }

    internal Quads quads { get; } = new();

    /// <summary>Call it when the picture has changed; it is built again before the next frame is drawn.</summary>
    public void redraw() => quads.stale = true;

    protected abstract void build(Quads into);
    internal void build() => build(quads);

    /// <summary>Lets odd shapes refuse a click inside their rectangle.</summary>
    public virtual bool accepts(Vector2 screen) => true;
}
