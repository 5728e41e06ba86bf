namespace engine;

/// <summary>
/// Shows letters. Shaping happens once for each new text, breaking into lines once for each width; neither needs a window.
/// </summary>
public class Text : Graphic, IMeasured
{
    readonly ShapedText shaped = new();
    readonly TextLines ownLines = new(), scratch = new();
    string shown = "", joined = "";
    TextStyle look = TextStyle.usual;
    TextFlow textFlow;
    Vector2 alignment = new(0, 0.5f);
    float spacing = 1;
    bool withTags = true, inOrder, shapedIsOld = true, linesAreOld = true;
    Area placedIn;
    float measuredRoom = float.NaN;
    Vector2 measured;

    public virtual string text
    {
        get => shown;
        set
        {
            value ??= "";
            if (shown == value) return;
            shown = value;
            changed();
        }
    }

    public TextStyle style { get => look; set { if (look != value) { look = value; changed(); } } }
    public TextFlow flow { get => textFlow; set { if (textFlow != value) { textFlow = value; changed(); } } }

    /// <summary>From the lower left (0, 0) to the upper right (1, 1).</summary>
    public Vector2 align { get => alignment; set { if (alignment != value) { alignment = value; changed(); } } }

    /// <summary>Distance of the lines, as a multiple of the usual one.</summary>
    public float lineSpacing { get => spacing; set { if (spacing != value) { spacing = value; changed(); } } }

    /// <summary>Reads tags for colour, size and bold letters. Off for texts that are typed by people.</summary>
    public bool markup { get => withTags; set { if (withTags != value) { withTags = value; changed(); } } }

    /// <summary>Characters that stay with the one before them instead of beginning a line, besides the marks that never do.</summary>
    public string neverFirst { get => joined; set { if (joined != value) { joined = value; changed(); } } }

    /// <summary>The characters already stand in the order in which they are seen, also those that run from right to left.</summary>
    public bool arranged { get => inOrder; set { if (inOrder != value) { inOrder = value; changed(); } } }

    /// <summary>The width that it needs to stay on its lines, and the height that it needs at its present width.</summary>
    public Vector2 preferred => new(sizeIn(float.PositiveInfinity).X, sizeIn(textFlow == TextFlow.wrap ? box.size.X : float.PositiveInfinity).Y);

    /// <summary>It is read from right to left, like Arabic.</summary>
    public bool leftward
    {
        get
        {
            shape();
            return shaped.leftward;
        }
    }

    /// <summary>The lines as they are shown. Valid until text, style or size change.</summary>
    public TextLines lines
    {
        get
        {
            var area = box.rect;
            shape();
            if (!linesAreOld && area == placedIn) return ownLines;
            (linesAreOld, placedIn) = (false, area);
            ownLines.breakUp(shaped, textFlow, spacing, area.w);
            ownLines.place(shaped, area, alignment);
            return ownLines;
        }
    }

    /// <summary>The lines that the text would have in a box of this size.</summary>
    public TextLines measure(Vector2 size)
    {
        var found = new TextLines();
        shape();
        found.breakUp(shaped, textFlow, spacing, size.X);
        found.place(shaped, new(-box.pivot.X * size.X, -box.pivot.Y * size.Y, size.X, size.Y), alignment);
        return found;
    }

    /// <summary>An empty text takes no room.</summary>
    Vector2 IMeasured.measure(float room) => shown == "" ? default : sizeIn(textFlow == TextFlow.wrap ? room : float.PositiveInfinity);

    Vector2 sizeIn(float room)
    {
        if (measuredRoom == room) return measured;
        shape();
        scratch.breakUp(shaped, textFlow, spacing, room);
        measuredRoom = room;
        return measured = scratch.size;
    }

    void shape()
    {
        if (!shapedIsOld) return;
        shapedIsOld = false;
        shaped.neverFirst = joined;
        shaped.set(shown, look, withTags, inOrder);
    }

    /// <summary>Text, style or arrangement have changed.</summary>
    protected virtual void changed()
    {
        shapedIsOld = true;
        linesAreOld = true;
        measuredRoom = float.NaN;
        redraw();
        node?.arrangementChanged();
    }

    protected override void build(Quads into) => Letters.draw(shaped, lines, into);
}
