/*
 * Builds texts, images and sparkles, the elements that show something instead of arranging others.
 * Attributes are read once into locals, and the actions added to the piece copy them into each
 * component. A text also looks upward: it takes its alignment from the parent piece and its style
 * from the nearest framed one, so those have to be read before it.
 */
namespace engine;

/// <summary>Texts and pictures.</summary>
static partial class Elements
{
    /// <summary>
    /// Width and height of an image without a size, and the height of a button's mark.
    /// </summary>
    const float usualIcon = 40;

    static Piece text(Reading e)
    {
        var (piece, from) = (e.piece, e.from);
        // Here a look is a style of letters, not a frame.
        var own = from.named("look", Theme.current.texts);
        bool wrap = from.flag("wrap");
        var align = from.align();
        // Only the direction across is inherited; the other one stays as the template gave it or
        // left it.
        align = align with { across = align.across ?? piece.parent?.align.across };
        string shown = from.text("text") ?? "";
        common(e, new() { fillsColumn = true, yields = !wrap });
        // Climbs past pieces without a look, so a text in a plain row inside a button still gets
        // the button's letters. Ends at null when nothing above has a frame.
        var frame = piece.parent;
        while (frame is { look: null }) frame = frame.parent;
        piece.add(typeof(Text), static () => new Text(), (component, made) =>
        {
            // The style comes from the text's own look, else from the frame found above, else from
            // "body". The frame's box is taken from made, so each copy asks its own frame.
            var text = (Text)component;
            text.flow = wrap ? TextFlow.wrap : TextFlow.fit;
            text.align = align.point(new(0, 0.5f));
            if (own != null) text.style = own;
            else if (frame != null) made[frame.place].get<Frame>()!.style(text);
            else text.style = Theme.text("body");
            text.text = shown;
        });
        return piece;
    }

    static Piece image(Reading e)
    {
        var (piece, from) = (e.piece, e.from);
        // Art that is missing becomes NoSprite.one, so the component is not handed null here.
        var art = from.art("art") ?? NoSprite.one;
        var (tint, light) = (from.color("tint"), from.flag("add"));
        var fill = from.read("fill", static word => Enum.TryParse(word, out Fill fill) ? fill
            : throw new FormatException($"it should be one of {string.Join(", ", Enum.GetNames<Fill>())}"), Fill.whole);
        common(e, new() { width = usualIcon, height = usualIcon });
        piece.add<Image>(image => (image.sprite, image.color, image.light, image.fill) = (art, tint, light, fill));
        if (from.hasChildren) piece.add<Overlay>();
        return piece;
    }

    /// <summary>Small lights and scraps that fly through a view.</summary>
    static Piece sparkle(Reading e)
    {
        var style = e.from.read<ParticleStyle?>("style", Art.particles, null);
        common(e, fillsAll);
        e.piece.add<Sparkle>(sparkle => sparkle.style = style);
        return e.piece;
    }
}
