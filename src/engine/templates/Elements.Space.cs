/*
 * Builds the elements that stand in a scene and are placed by position, angles and scale instead
 * of by a layout. Most methods read their attributes into locals, add a component whose action
 * copies them, and finish through space; prop and figure call stand themselves. Either way stand
 * is what reads name, visibility, place and motion. Work on models is not done while reading but
 * collected in the reader's models list.
 */
namespace engine;

/// <summary>What stands in space: places, creatures, effects. Here "at" is a point, "turn" an angle in degrees or three of them.</summary>
static partial class Elements
{
    /// <summary>
    /// Has to name the same elements of space as the table in Elements.all: a kind that is missing
    /// here is not taken as spatial by inSpace.
    /// </summary>
    static readonly HashSet<string> spatial = ["space", "props", "prop", "figure", "picture", "sparks", "motes", "beam", "shadow", "mirror", "label", "camera",
        "air", "lamp", "liquid"];

    /// <summary>An element of space, or a copy of a part that is one.</summary>
    public static bool inSpace(Piece piece) => spatial.Contains(piece.kind);

    /// <summary>
    /// One number counts for all three axes, except for "turn", where it goes round the upright
    /// one: scale "2" gives (2, 2, 2), turn "90" gives (0, 90, 0). No number gives the fallback,
    /// two or more than three are a mistake.
    /// </summary>
    static Vector3 point(Attributes from, string name, Vector3 otherwise = default) => from.lengths(name) switch
    {
        [var one] => name == "turn" ? new(0, one, 0) : new(one),
        [var x, var y, var z] => new(x, y, z),
        [] => otherwise,
        _ => wrong(from, name),
    };

    /// <summary>
    /// Returns a vector only so that it can stand as an arm of the switch; the zero lets reading go
    /// on after the report.
    /// </summary>
    static Vector3 wrong(Attributes from, string name)
    {
        from.mistake($"'{name}' should be one number or three");
        return default;
    }

    public static void stand(Piece piece, Attributes from)
    {
        // The piece's present name and visibility are the fallbacks, so attributes that are absent
        // change nothing.
        piece.name = from.text("name") ?? piece.name;
        piece.shown = from.flag("show", piece.shown);
        var (at, turn, scale) = (point(from, "at"), point(from, "turn"), point(from, "scale", Vector3.One));
        if (from.read<Motion?>("motion", Art.motion, null) is { } motion) piece.add<Animator>(animator => animator.motion = motion);
        piece.end((box, _) =>
        {
            // Only values that differ from the neutral ones are written, so a box keeps what it
            // has when the template is silent.
            if (at != default) box.localPosition = at;
            if (turn != default) box.localAngles = turn;
            if (scale != Vector3.One) box.localScale = scale;
        });
    }

    static Piece space(Reading e)
    {
        stand(e.piece, e.from);
        return e.piece;
    }

    /// <summary>Things that never move, joined into one.</summary>
    static Piece props(Reading e)
    {
        bool still = e.from.flag("still");
        // Shared by the end steps of all copies of this piece: the first copy joins the meshes,
        // later ones take the same mesh.
        Mesh? joined = null;
        e.piece.add<Prop>(prop => (prop.still, prop.plan) = (still, null));
        e.piece.end((box, _) =>
        {
            box.get<Prop>()!.mesh = joined ??= Prop.join(box);
            // The parts are already in the joined mesh and would be drawn twice. Hidden ones are
            // switched off too, and the box's own Prop is spared because it carries the result.
            foreach (var prop in box.below<Prop>(hidden: true))
                if (prop.node != box) prop.enabled = false;
        });
        return space(e);
    }

    /// <summary>All its other attributes are values for the plan.</summary>
    static Piece prop(Reading e)
    {
        string model = e.from.text("model") ?? "";
        if (!Figures.content.knows(model)) e.from.mistake($"there is no plan '{model}'{Guess.among(model, Figures.content.names)}");
        float cell = e.from.length("cell", Figures.crowd);
        bool still = e.from.flag("still");
        // Has to come before left is asked, or "at", "turn" and the like would be passed to the
        // plan as its values.
        stand(e.piece, e.from);
        // The remaining attributes become one string of pairs, such as "height=2 legs=4".
        var plan = Figures.prop(model, cell, string.Join(' ', e.from.left.Select(name => $"{name}={e.from.text(name)}")));
        // The plan's Value is not touched while reading; the reader gets an action that asks for
        // it later.
        e.reader.models.Add(() => _ = plan.Value);
        e.piece.add<Prop>(prop => (prop.still, prop.plan) = (still, plan));
        return e.piece;
    }

    static Piece figure(Reading e)
    {
        string model = e.from.text("model") ?? "";
        // Checks only what follows the first slash, "wolf" in "grey/wolf". Without a slash IndexOf
        // gives -1, so the range starts at 0 and takes the whole name.
        if (Figures.school(model[(model.IndexOf('/') + 1)..]) == null) e.from.mistake($"there is no creature '{model}'");
        float cell = e.from.length("cell", Figures.portrait);
        // Asks for the same model, cell and motion as the component actions below, so that this
        // work can be started before a copy is made.
        e.reader.models.Add(() =>
        {
            Figures.find(model, cell);
            Figures.motion(model);
        });
        e.piece.add<Figure>(figure => figure.model = Figures.find(model, cell));
        string? state = e.from.text("state");
        e.piece.add<Animator>(animator =>
        {
            // The motion goes in first, then the state to play is named.
            animator.motion = Figures.motion(model);
            if (state != null) animator.play(state);
        });
        stand(e.piece, e.from);
        return e.piece;
    }

    static Piece picture(Reading e)
    {
        var from = e.from;
        var (art, tint, light, still, order) = (from.art("art"), from.color("tint"), from.flag("add"), from.flag("still"), (int)from.length("order"));
        bool endless = from.flag("endless");
        // "2" gives 2 by 2, "2 3" gives 2 by 3, and no size gives 1 by 1.
        var size = from.lengths("size") is [var wide, ..] lengths ? new Vector2(wide, lengths[^1]) : Vector2.One;
        var facing = from.read("facing", static word => Enum.TryParse(word, out Facing found) ? found
            : throw new FormatException($"it should be one of {string.Join(", ", Enum.GetNames<Facing>())}"), Facing.camera);
        // The reader collects the art in use; a picture without art adds nothing.
        if (art != null) e.reader.pictures.Add(art);
        e.piece.add<SpaceImage>(image => (image.sprite, image.color, image.light, image.still, image.order, image.size, image.facing, image.endless) =
            (art, tint, light, still, order, size, facing, endless));
        return space(e);
    }

    /// <summary>A line of text. "size" is its height and width in hundredths.</summary>
    static Piece label(Reading e)
    {
        // The fallback "name" is a style in the theme, which is why the result is taken as not
        // null.
        var style = e.from.named("look", Theme.current.texts, "name")!;
        string shown = e.from.text("text") ?? "";
        // Takes exactly two numbers, width first; any other count gives 400 by 80, which is 4 by
        // 0.8 in space.
        var size = e.from.lengths("size") is [var wide, var high] ? new Vector2(wide, high) : new(400, 80);
        e.piece.add(typeof(Text), static () => new Text(), (component, _) =>
        {
            var text = (Text)component;
            text.style = style;
            text.flow = TextFlow.fit;
            text.align = new(0.5f);
            text.text = shown;
            text.box.sizeDelta = size;
        });
        e.piece.add<SpaceText>();
        return space(e);
    }

    static Piece sparks(Reading e)
    {
        var style = e.from.read<ParticleStyle?>("style", Art.particles, null);
        // Read as for a picture: a single number serves for both directions.
        var size = e.from.lengths("size") is [var wide, ..] lengths ? new Vector2(wide, lengths[^1]) : Vector2.One;
        int order = (int)e.from.length("order");
        e.piece.add<SpaceSparkle>(sparkle => (sparkle.style, sparkle.size, sparkle.order) = (style, size, order));
        return space(e);
    }

    static Piece beam(Reading e)
    {
        // Unlike a picture, a beam has "add" switched on unless the template says no.
        var (art, tint, light) = (e.from.art("art"), e.from.color("tint"), e.from.flag("add", true));
        // "0.3 0.1" runs from 0.3 at the start to 0.1 at the end; one number keeps the width even,
        // and none gives 0.2.
        var width = e.from.lengths("width") is [var first, ..] lengths ? new Vector2(first, lengths[^1]) : new(0.2f);
        e.piece.add<SpaceLine>(line => (line.sprite, line.color, line.light, line.startWidth, line.endWidth) = (art, tint, light, width.X, width.Y));
        return space(e);
    }

    static Piece motes(Reading e)
    {
        // "room" goes through point, so a single number makes a cube.
        var (art, tint, count, size, room) = (e.from.art("art"), e.from.color("tint"), (int)e.from.length("count", 60), e.from.length("size", 0.1f),
            point(e.from, "room", new(12, 4, 9)));
        e.piece.add<Motes>(motes => (motes.sprite, motes.color, motes.count, motes.size, motes.room) = (art, tint, count, size, room));
        return space(e);
    }

    static Piece shadow(Reading e)
    {
        float size = e.from.length("size", 1);
        e.piece.add<Shadow>(shadow => shadow.size = size);
        return space(e);
    }

    static Piece mirror(Reading e)
    {
        float strength = e.from.length("strength", 0.25f), ripple = e.from.length("ripple");
        e.piece.add<Mirror>(mirror => (mirror.strength, mirror.ripple) = (strength, ripple));
        return space(e);
    }

    static Piece lamp(Reading e)
    {
        var (tint, range, strength) = (e.from.color("tint"), e.from.length("range", 3), e.from.length("strength", 1));
        e.piece.add<Lamp>(lamp => (lamp.color, lamp.range, lamp.strength) = (tint, range, strength));
        return space(e);
    }

    static Piece liquid(Reading e)
    {
        var from = e.from;
        // "opaque" is handed to the liquid as its alpha and is 1 when left out.
        var (tint, deep, shine, alpha) = (from.color("tint"), from.color("deep"), from.length("shine"), from.length("opaque", 1));
        e.piece.add<Liquid>(liquid => liquid.fill(tint, deep, shine, alpha));
        return space(e);
    }

    static Piece camera(Reading e)
    {
        var (fov, order) = (e.from.length("fov", 33), (int)e.from.length("order"));
        // Without the attribute the camera gets an empty list, not null.
        string[] layers = e.from.text("layers")?.Split(' ') ?? [];
        // The near and far distances, 0.5 and 120, are the same for every camera from a template.
        e.piece.add<Camera>(camera => (camera.fov, camera.order, camera.layers, camera.near, camera.far) = (fov, order, layers, 0.5f, 120));
        return space(e);
    }

    /// <summary>Colours may be brighter than white: "sun" and "shade" have a strength each.</summary>
    static Piece air(Reading e)
    {
        var from = e.from;
        // Multiplies the three channels without a limit: (1, 0.5, 0) with strength 2 becomes (2,
        // 1, 0). The colour's own alpha is not carried over.
        Color strong(string name, string strength)
        {
            var color = from.color(name);
            float by = from.length(strength, 1);
            return new(color.r * by, color.g * by, color.b * by);
        }
        // Lends only the direction of its sun, for air that has no "from".
        var day = Light.day;
        var light = new Light(point(from, "from", day.sun), strong("sun", "sunlight"), strong("shade", "shadelight"), from.color("rim"), from.color("fog"),
            from.length("density"));
        e.piece.add<Air>(air => air.light = light);
        return space(e);
    }
}
