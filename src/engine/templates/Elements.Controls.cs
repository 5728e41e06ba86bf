/*
 * Builds the elements that take input, and the bar, which shows a value. Each method reads its
 * attributes while the template is read and leaves behind component actions and end steps that
 * carry the values into the boxes. An end step reaches the box of another piece through made and
 * that piece's place, which is how a button finds its mark and a slider its knob. toggle is a
 * button with other arguments, and bar and slider both start from track.
 */
namespace engine;

/// <summary>What players touch.</summary>
static partial class Elements
{
    /// <summary>Between the edge of a bar and what fills it.</summary>
    const float barEdge = 3;
    /// <summary>Between a mark and its text, unless the template says otherwise.</summary>
    const float markGap = 12;

    /// <summary>A row with an icon and a text in its middle; more children may follow.</summary>
    static Piece button(Reading e, string? usualLook, string? mark = null)
    {
        // dress has to run before common, because common takes height and least width from the
        // look that dress puts on the piece.
        var (piece, from) = (e.piece, e.from);
        dress(e, usualLook);
        bool on = from.flag("on"), disabled = !from.flag("enabled", true);
        string? state = from.text("state");
        common(e, fillsColumn);
        // With a mark, a gap that is still 0 after template and look have been asked becomes
        // markGap.
        container<Stack>(e, mark == null ? null : stack => { if (stack.gap == 0) stack.gap = markGap; });
        // container has already captured the align that it read, so a middle chosen here gets to
        // the stack only through the end step below.
        if (piece.align == default) piece.align = new(Side.middle, Side.middle);
        var align = piece.align;
        piece.end((box, _) => box.get<Stack>()!.align = align);
        // common adds an Animator when the template names a motion; the usual one is for buttons
        // that have none yet.
        if (!piece.types.Contains(typeof(Animator))) piece.add<Animator>(static animator => animator.motion = Art.motion("button"));
        piece.add<ButtonFace>();
        (Piece mark, Sprite? on, Sprite? off)? marking = mark == null ? null : addMark(e, mark);
        // The mark's image sits in another box, so face and mark can be joined only here, where
        // made gives both.
        piece.end((box, made) =>
        {
            var face = box.get<ButtonFace>()!;
            if (marking is { } found)
            {
                face.mark = made[found.mark.place].get<Image>();
                face.markOn = found.on;
                face.markOff = found.off;
            }
            (face.on, face.disabled) = (on, disabled);
            if (state != null) box.get<Animator>()!.setBool(Animator.id(state), true);
        });
        // Added after the mark, so the row runs mark, icon, text. Without "iconSize" the size is
        // null, which sets no attribute, and the image keeps its usual size.
        if (from.text("icon") is { } icon) e.add("image", ("art", icon), ("size", from.text("iconSize")));
        if (from.text("text") is { } text) e.add("text", ("text", text));
        return piece;
    }

    /// <summary>A button that shows by a mark, or by another look, whether it is on.</summary>
    static Piece toggle(Reading e) =>
        button(e, null, e.from.text("mark") ?? (e.from.text("look") != null ? null : e.piece.kind == "radio" ? "radio" : "check"));

    /// <summary>
    /// Looks for two sprites, such as "check_on" and "check_off" for "check". A missing one is
    /// reported and stays null, so that reading can go on.
    /// </summary>
    static (Piece mark, Sprite? on, Sprite? off) addMark(Reading e, string name)
    {
        Sprite? art(string state)
        {
            if (Art.find($"{name}_{state}") is { } found) return found;
            e.from.mistake($"there is no mark '{name}'");
            return null;
        }
        var (on, off) = (art("on"), art("off"));
        // The height is fixed and the width follows the proportions of the "on" sprite: 60 by 30
        // becomes 80 by 40. Without that sprite the width is 0.
        var mark = e.child("mark", e.piece, new() { width = on == null ? 0 : usualIcon * on.size.X / on.size.Y, height = usualIcon });
        mark.add<Image>(image => image.sprite = off);
        return (mark, on, off);
    }

    static Piece bar(Reading e)
    {
        // track gives the filling, a child piece; its Frame is handed to the Bar in the end step,
        // when both boxes are there.
        var filling = track(e);
        float value = e.from.length("value");
        e.piece.add<Bar>();
        e.piece.end((box, made) =>
        {
            var bar = box.get<Bar>()!;
            bar.filling = made[filling.place].get<Frame>()!;
            bar.value = value;
        });
        return e.piece;
    }

    static Piece slider(Reading e)
    {
        var filling = track(e);
        var (value, min, max, whole) = (e.from.length("value"), e.from.length("min"), e.from.length("max", 1), e.from.flag("whole"));
        // A knob named by the template goes first, then the art called "knob".
        var art = e.from.art("knob") ?? Art.find("knob");
        var knob = e.child("knob", e.piece, new() { at = new(new(Side.middle, Side.middle), false, default), width = 50, height = 50 });
        knob.add<Image>(image => image.sprite = art);
        e.piece.add<Slider>();
        e.piece.end((box, made) =>
        {
            var (slider, frame) = (box.get<Slider>()!, made[filling.place].get<Frame>()!);
            // From here on each change of the slider moves the filling. Both objects belong to the
            // same copy, so copies do not move each other.
            slider.changed += _ => frame.part = slider.part;
            slider.min = min;
            slider.max = max;
            slider.whole = whole;
            slider.knob = made[knob.place];
            (slider.value, frame.part) = (value, 0);
            // Set by hand as well, so that the first picture does not depend on whether giving the
            // value above raises changed.
            frame.part = slider.part;
        });
        return e.piece;
    }

    /// <summary>
    /// Makes the groove and, barEdge inside of it on all four sides, the filling. It returns the
    /// filling, not e.piece, since the callers have to drive its Frame.
    /// </summary>
    static Piece track(Reading e)
    {
        dress(e, "bar");
        common(e, fillsColumn);
        e.piece.add<Overlay>();
        var filling = e.child("filling", e.piece, new() { at = new(default, true, new(barEdge, barEdge, barEdge, barEdge)) });
        if (e.from.named("fill", Theme.current.looks, "bar_fire") is { } look) filling.add<Frame>(frame => frame.look = look);
        return filling;
    }

    /// <summary>A text that players type.</summary>
    static Piece field(Reading e)
    {
        var (piece, from) = (e.piece, e.from);
        dress(e, "field");
        common(e, fillsColumn);
        // A missing text or hint becomes an empty string, so the input is never given null.
        var (text, hint, limit) = (from.text("text") ?? "", from.text("hint") ?? "", (int)from.length("limit"));
        bool manyLines = from.flag("lines");
        var kind = from.read("kind", static word => Enum.TryParse(word, out InputKind kind) ? kind
            : throw new FormatException($"it should be one of {string.Join(", ", Enum.GetNames<InputKind>())}"), default);
        // The style also sets the height when neither look nor template gives one: letters of size
        // 20 make a field 32 high.
        var style = piece.look?.text ?? TextStyle.usual;
        // Without a frame that has a height, a line of letters and some air.
        if (piece.wish.height == 0) piece.wish = piece.wish with { height = style.size * 1.6f };
        piece.add<TextInput>(input =>
        {
            input.style = style;
            input.limit = limit;
            input.kind = kind;
            input.manyLines = manyLines;
            (input.hint.text, input.text) = (hint, text);
        });
        return piece;
    }
}
