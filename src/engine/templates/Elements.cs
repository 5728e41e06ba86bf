/*
 * Maps element names to the methods that build them and holds what those methods share, along with
 * the elements that arrange others. A builder usually calls dress, then common, then container:
 * dress sets the look, common takes sizes from it and lets the template override them through
 * place, and container takes pad and gap from it. Values are read once into locals; component
 * actions and end steps bring them into the boxes of each copy. The piece that a builder returns
 * is the one that the element's children go into.
 */
using System.Xml.Linq;

namespace engine;

/// <summary>An element that is being read: where it comes from, its attributes, and the piece that it becomes.</summary>
readonly record struct Reading(TemplateReader reader, Piece piece, Attributes from, Scope scope)
{
    /// <summary>Adds an element that this one stands for, such as the text of a button.</summary>
    public void add(string element, params ReadOnlySpan<(string name, string? value)> attributes)
    {
        // A null value sets no attribute, so callers can pass on optional ones without asking
        // first.
        var e = new XElement(element);
        foreach (var (name, value) in attributes) e.SetAttributeValue(name, value);
        // What was filled in already must not be read again as holes or text keys.
        reader.read(e, piece, scope with { values = new Dictionary<string, string>() });
    }

    /// <summary>Adds a piece that no element can name.</summary>
    public Piece child(string name, Piece under, Wish wish)
    {
        // The child takes the line of the element that it stands for, so that mistakes about it
        // point into the template.
        var child = reader.child(name, under, from.line);
        child.wish = wish;
        return child;
    }
}

/// <summary>What each element of a template means. Gives the piece in which the children of the element stand.</summary>
static partial class Elements
{
    /// <summary>
    /// Shared by many pieces. Changes are made with "with", which gives a copy, so these two stay
    /// as they are.
    /// </summary>
    static readonly Wish fillsAll = new() { fillsRow = true, fillsColumn = true }, fillsColumn = new() { fillsColumn = true };

    /// <summary>
    /// A new element needs an entry here, and one of space also a place in the spatial set. The
    /// result is the element's own piece, except for a scroll in one direction, which gives its
    /// inner content.
    /// </summary>
    public static readonly Dictionary<string, Func<Reading, Piece>> all = new()
    {
        ["layer"] = layer, ["panel"] = layer, ["item"] = layer, ["canvas"] = canvas,
        ["row"] = static e => stack(e, vertical: false), ["col"] = static e => stack(e, vertical: true),
        ["hgroup"] = static e => stack(e, vertical: false, manual: true), ["vgroup"] = static e => stack(e, vertical: true, manual: true),
        ["grid"] = grid, ["list"] = list, ["scroll"] = scroll,
        ["text"] = text, ["image"] = image, ["sparkle"] = sparkle, ["node"] = layer,
        ["button"] = static e => button(e, "blue"), ["toggle"] = toggle, ["radio"] = toggle,
        ["bar"] = bar, ["slider"] = slider, ["field"] = field,
        ["space"] = space, ["props"] = props, ["prop"] = prop, ["figure"] = figure, ["picture"] = picture, ["sparks"] = sparks,
        ["motes"] = motes, ["beam"] = beam, ["label"] = label, ["shadow"] = shadow, ["mirror"] = mirror, ["camera"] = camera, ["air"] = air,
        ["lamp"] = lamp, ["liquid"] = liquid,
    };

    /// <summary>Puts a frame behind the element.</summary>
    static void dress(Reading e, string? usual = null)
    {
        // Without a look, named or usual, nothing is added and piece.look stays as it was; later
        // steps take that as having no frame.
        var piece = e.piece;
        if (e.from.named("look", Theme.current.looks, usual) is not { } look) return;
        piece.look = look;
        piece.add<Frame>(frame => frame.look = look);
    }

    /// <summary>Place, size and movement, which all elements have.</summary>
    static void common(Reading e, Wish wish)
    {
        var (piece, from) = (e.piece, e.from);
        // The look's height and least width replace those of the given wish before place runs, so
        // the template has the last word.
        piece.wish = piece.look is { } look ? wish with { height = look.height, minWidth = look.minWidth } : wish;
        piece.name = from.text("name") ?? piece.name;
        // Needs a look, because only then has dress added the Frame that is fetched here.
        if (from.flag("on") && piece.look != null) piece.end(static (box, _) => box.get<Frame>()!.on = true);
        // The present pivot fills in a direction that the attribute leaves out.
        if (from.text("pivot") != null) piece.pivot = from.align("pivot").point(piece.pivot);
        if (from.flag("mirror")) piece.end(static (box, _) => box.localScale = new(-1, 1, 1));
        if (from.flag("hit")) piece.end(static (box, _) => TouchArea.cover(box));
        if (from.read<Motion?>("motion", Art.motion, null) is { } motion)
        {
            // Neighbours with different speeds do not move together.
            float speed = from.length("speed", 1);
            piece.add<Animator>(animator => (animator.motion, animator.speed) = (motion, speed));
        }
        place(piece, from);
    }

    /// <summary>What can be said about any element, and about the copy of a part as a whole.</summary>
    public static void place(Piece piece, Attributes from)
    {
        // Starts from the wish that the piece has, so each absent attribute keeps its value.
        // "size" is read before "width" and "height", which therefore win: size "100 50" with
        // width "80" gives 80 by 50.
        var wish = piece.wish;
        if (from.spot("at") is { } at) wish = wish with { at = at };
        if (from.lengths("size") is [var wide, ..] size) wish = wish with { width = wide, height = size[^1] };
        wish = wish with { width = from.length("width", wish.width), height = from.length("height", wish.height), grow = from.length("grow", wish.grow) };
        wish = wish with { maxWidth = from.length("maxWidth", wish.maxWidth), maxHeight = from.length("maxHeight", wish.maxHeight) };
        // Worked out last, from the final numbers: both have to be above zero. scroll replaces
        // this with a rule of its own.
        piece.wish = wish with { closed = wish is { width: > 0, height: > 0 } };
        piece.shown = from.flag("show", piece.shown);
        float alpha = from.length("alpha", 1);
        // A Fader is added only where something is to be faded.
        if (alpha != 1) piece.end((box, _) => fader(box).alpha = alpha);
    }

    /// <summary>
    /// An element and the copy of a part can both ask for an alpha on one box; they then share a
    /// Fader and the later value replaces the earlier.
    /// </summary>
    static Fader fader(Box box) => box.get<Fader>() ?? box.add<Fader>();

    static void container<T>(Reading e, Action<T>? set = null) where T : Layout, new()
    {
        var (look, from) = (e.piece.look, e.from);
        // The template's own pad goes first, then the look's, then none; gap follows the same
        // order.
        var pad = from.lengths("pad") is { Length: > 0 } own ? Edges.of(own) : look?.pad ?? default;
        float gap = from.length("gap", look?.gap ?? 0);
        // Kept on the piece as well as in the layout, because texts below take their direction
        // across from it, and button changes it.
        var align = e.piece.align = from.align();
        // set runs last, so it sees pad, gap and align already filled in and may change them, as
        // button does with the gap.
        e.piece.add<T>(layout =>
        {
            layout.pad = pad;
            layout.gap = gap;
            layout.align = align;
            set?.Invoke(layout);
        });
    }

    static Piece layer(Reading e)
    {
        dress(e);
        common(e, fillsAll);
        container<Overlay>(e);
        return e.piece;
    }

    static Piece canvas(Reading e)
    {
        // The canvas is otherwise a plain layer, with the same attributes and layout.
        e.piece.add<Canvas>();
        return layer(e);
    }

    static Piece stack(Reading e, bool vertical, bool manual = false)
    {
        dress(e);
        // The two directions differ in their usual wish: a column starts from fillsAll, a row from
        // fillsColumn.
        common(e, vertical ? fillsAll : fillsColumn);
        container<Stack>(e, stack => (stack.vertical, stack.manual) = (vertical, manual));
        return e.piece;
    }

    static Piece grid(Reading e)
    {
        dress(e);
        common(e, fillsAll);
        container(e, cells<Grid>(e.from));
        return e.piece;
    }

    /// <summary>
    /// Reads the attributes at once and returns an action that only copies them. Being generic, it
    /// serves both the grid and the list, whose RowList is a Grid too. One number in "cell" makes
    /// square cells, none leaves the default.
    /// </summary>
    static Action<T> cells<T>(Attributes from) where T : Grid
    {
        var (columns, cell, lead) = ((int)from.length("cols"), from.lengths("cell"), from.flag("lead"));
        return grid => (grid.columns, grid.cell, grid.lead) = (columns, cell.Length > 0 ? new(cell[0], cell[^1]) : default, lead);
    }

    static Piece list(Reading e)
    {
        dress(e);
        common(e, fillsAll);
        var set = cells<RowList>(e.from);
        string row = e.from.text("row") ?? "";
        // An empty row is allowed and not looked up. An unknown name is reported while reading,
        // with a guess at the one that was meant.
        if (row != "" && !e.reader.knows(row)) e.from.mistake($"there is no template '{row}'{Guess.among(row, e.reader.names)}");
        container<RowList>(e, list =>
        {
            set(list);
            // Only the name is stored; the row's template is not read here.
            list.row = row;
        });
        return e.piece;
    }

    /// <summary>Its frame stands still; the content moves behind a window that ends just inside of the frame's edge.</summary>
    static Piece scroll(Reading e)
    {
        const float edge = 2;
        var (piece, from) = (e.piece, e.from);
        dress(e);
        common(e, fillsAll);
        string? direction = from.text("direction");
        // Free scrolling gets no window and no stack, and the children stand directly in the
        // piece.
        if (direction == "all")
        {
            // Its first child is the content, with the size and the place that it says.
            piece.add<Overlay>();
            piece.add<ScrollView>(static view => (view.horizontal, view.ends) = (true, ScrollEnd.free));
            return piece;
        }
        // Any other word, or none, means up and down.
        bool sideways = direction == "horizontal";
        // Without a frame there is no edge to spare, so the window takes the whole piece.
        var inset = piece.look == null ? default : new Edges(edge, edge, edge, edge);
        var pad = from.lengths("pad") is { Length: > 0 } own ? Edges.of(own) : piece.look?.pad ?? default;
        var gap = from.length("gap", piece.look?.gap ?? 0);
        // Replaces what place worked out: a height or a share in growing is enough here, and the
        // width is not asked for.
        piece.wish = piece.wish with { closed = piece.wish.grow > 0 || piece.wish.height > 0 };
        piece.add<Overlay>(layer => layer.pad = inset);
        piece.add<ScrollView>(view => (view.horizontal, view.vertical) = (sideways, !sideways));

        // Builds two levels: the window stays and clips, while the content inside it is what the
        // ScrollView moves.
        var window = e.child("window", piece, fillsAll);
        window.add<Clip>();
        window.add(typeof(ScrollArea), () => new ScrollArea { sideways = sideways });
        var content = e.child("content", window, fillsAll);
        // The pivot is the upper left corner, the same as the anchors set below, so growing
        // content extends to the right and down.
        content.pivot = new(0, 1);
        content.add<Stack>(stack =>
        {
            (stack.vertical, stack.gap) = (!sideways, gap);
            // The window already lies inset from the frame, so that much is taken off: a pad of 10
            // with an inset of 2 leaves 8, and the content still starts 10 from the edge.
            stack.pad = new(pad.left - inset.left, pad.top - inset.top, pad.right - inset.right, pad.bottom - inset.bottom);
        });
        bool dark = from.flag("shade", true);
        // A sibling of the window and not a child of it, so it is neither clipped nor moved with
        // the content.
        var shade = e.child("shade", piece, fillsAll);
        piece.end((box, made) =>
        {
            // View, content and shade are boxes of other pieces and can be joined only when all of
            // them are made.
            var view = box.get<ScrollView>()!;
            (view.view, view.content) = (made[window.place], made[content.place]);
            // Both anchors lie on one point, so the content's size does not follow the window's;
            // the zero offset starts it in the upper left corner.
            view.content.anchorMin = new(0, 1);
            view.content.anchorMax = new(0, 1);
            view.content.anchored = default;
            made[shade.place].add(new ScrollShade { scroll = view, dark = dark });
        });
        // The children of the element belong in the moving part, so this piece is returned instead
        // of the outer one.
        return content;
    }
}
