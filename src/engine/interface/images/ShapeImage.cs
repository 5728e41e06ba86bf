namespace engine;

/// <summary>A picture cut into a shape. Touches beside the shape fall through.</summary>
public abstract class ShapeImage : Graphic
{
    readonly Shape shape = new();
    Sprite? shown;
    Area formedIn;
    bool formed;

    public Sprite? sprite { get => shown; set { if (shown != value) { shown = value; redraw(); } } }

    /// <summary>Builds the shape for the present size of the box, in the space of the box.</summary>
    protected abstract void form(Shape shape);

    /// <summary>Call it when something has changed that <see cref="form"/> reads.</summary>
    protected void reform()
    {
        formed = false;
        redraw();
    }

    Shape present()
    {
        var area = box.rect;
        if (formed && formedIn == area) return shape;
        (formed, formedIn) = (true, area);
        shape.clear();
        form(shape);
        return shape;
    }

    protected override void build(Quads into)
    {
        var area = box.rect;
        if (area.empty) return;
        present().draw(into, shown == null ? PlainSprite.ask(into) : into.art(shown, area.size), area);
    }

    /// <summary>A pixel lies on the shape.</summary>
    protected bool holds(Vector2 screen) => present().holds(box.toLocal(screen));

    public override bool accepts(Vector2 screen) => holds(screen);
}
