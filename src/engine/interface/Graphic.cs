namespace engine;

/// <summary>Something that a box shows. It is built once and kept until something changes.</summary>
public abstract class Graphic : Component
{
    public Box box => (Box)node;

    /// <summary>Multiplies the colours of the picture when it is drawn, so a change costs nothing; its alpha fades it.</summary>
    public Color color { get; set; } = Color.white;

    /// <summary>Shows everything in shades of grey.</summary>
    public bool grey { get; set; }

    /// <summary>A shader for the interface changes its colours; it costs a draw call of its own.</summary>
    public Material? material { get; set; }

    /// <summary>In a mask it is seen where the others are not.</summary>
    public bool outside { get; set; }

    /// <summary>It takes clicks and hides what lies below from them.</summary>
    public bool hit { get; set; }

    internal Quads quads { get; } = new();

    /// <summary>Call it when the picture has changed; it is built again before the next frame is drawn.</summary>
    public void redraw() => quads.stale = true;

    /// <summary>Adds the pieces in white or in colours of their own. Runs again when the size of the box changes.</summary>
    protected abstract void build(Quads into);
    internal void build() => build(quads);

    /// <summary>Lets odd shapes refuse a click inside their rectangle.</summary>
    public virtual bool accepts(Vector2 screen) => true;
}
