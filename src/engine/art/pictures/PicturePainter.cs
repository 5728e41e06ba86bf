/*
 * Walks the XML elements of a picture and draws each on a Skia canvas in file order, so later ones
 * cover earlier ones. The public paint clips the corners and hands each top element to the private
 * paint, which saves the canvas, calls paintOne and restores it. paintOne applies move and scale,
 * then goes by the element's name; group, pick and copy lead back into paint, so elements nest.
 * Drawing methods may therefore leave the canvas moved, turned or clipped. Coordinates are in
 * picture units, and PictureSprite sets the scale beforehand.
 */
using System.Xml.Linq;
using SkiaSharp;

namespace engine;

/// <summary>
/// Paints pictures from their shapes. <c>solid</c> has outline, gradient and light like an icon; <c>flat</c> only its
/// colours; <c>line</c> is drawn with a round pen; <c>fade</c> lets what was painted before show only as far as its own
/// colours are opaque. In colours "$" is the palette that was asked for.
/// </summary>
sealed class PicturePainter(Colors colors, IconPainter icons, IReadOnlyDictionary<string, Picture> pictures)
{
    /// <summary>
    /// One list serves every kind of element, so an attribute that is new to one kind has to be
    /// added here.
    /// </summary>
    static readonly string[] attributes =
        [.. PictureShape.attributes, "fill", "round", "blur", "width", "edge", "turn", "times", "start", "move", "scale", "is", "picture", "area", "count", "size", "tall", "seed", "of", "portrait", "shadow", "blink", "wide"];

    public void paint(SKCanvas canvas, Picture picture, Choice choice)
    {
        // No Save precedes this clip, so it stays on the caller's canvas afterwards. A picture
        // drawn through "copy" does not pass here, and its own corner has no effect.
        if (picture.shapes.Attribute("corner") != null)
        {
            using var shape = new SKRoundRect(new SKRect(0, 0, picture.size.X, picture.size.Y), picture.shapes.number("corner", 0));
            canvas.ClipRoundRect(shape, antialias: true);
        }
        foreach (var e in picture.shapes.Elements()) paint(canvas, picture, e, choice);
    }

    void paint(SKCanvas canvas, Picture picture, XElement e, Choice choice)
    {
        // Whatever the element does to the canvas ends with it, so its neighbours start from the
        // same matrix and clip.
        int saved = canvas.Save();
        try
        {
            paintOne(canvas, picture, e, choice);
        }
        catch (FormatException wrong) when (wrong is not ContentException)
        {
            // Here a plain message gains its file and element. ContentException, itself a
            // FormatException, passes the filter untouched, so the groups around an element do not
            // wrap its error again.
            throw FileLine.of(picture.file, e).error(wrong.Message);
        }
        canvas.RestoreToCount(saved);
    }

    void paintOne(SKCanvas canvas, Picture picture, XElement e, Choice choice)
    {
        // With the palette "fire", "Leaf.$" becomes "Leaf.fire".
        string word(string name) => e.Attribute(name)?.Value.Replace("$", choice.palette) ?? throw new FormatException($"<{e.Name}> needs '{name}'");
        e.only(attributes);
        // Moving comes before scaling, so the move itself is not scaled: with move 10 and scale 2,
        // a point at 5 lands at 20. A single number moves both ways.
        if (e.numbers("move") is { } move) canvas.Translate(move[0], move[^1]);
        if (e.Attribute("scale") != null) canvas.Scale(e.number("scale", 1));
        switch (e.Name.LocalName)
        {
            case "group":
                foreach (var part in e.Elements()) paint(canvas, picture, part, choice);
                break;
            case "pick":
                var forms = e.Elements().ToList();
                if (forms.Count == 0) throw new FormatException("<pick> has nothing to choose from");
                // The number wraps round: of three forms, 0 takes the first and 4 the second.
                paint(canvas, picture, forms[choice.number % forms.Count], choice);
                break;
            case "copy":
                if (!pictures.TryGetValue(word("picture"), out var other))
                    throw new FormatException($"there is no picture '{word("picture")}'{Guess.among(word("picture"), pictures.Keys)}");
                // The other picture goes along as well, so "all", the middle for turning and the
                // file named in errors are its own, while number and palette stay those of the
                // caller.
                foreach (var part in other.shapes.Elements()) paint(canvas, other, part, choice);
                break;
            case "icon": icons.paint(canvas, Icon.parse(word("is"))); break;
            case "figure": figure(canvas, e, choice); break;
            case "thing": thing(canvas, e); break;
            case "scatter": scatter(canvas, e, colors.gradient(word("fill"))[0]); break;
            case "solid":
            case "flat":
            case "line":
            case "fade":
                using (var path = PictureShape.read(e, picture.size)) shape(canvas, picture, e, path, colors.gradient(word("fill")));
                break;
            default: throw new FormatException($"there is no shape '{e.Name}'{Guess.among(e.Name.LocalName, ["group", "pick", "copy", "icon", "figure", "thing", "scatter", "solid", "flat", "line", "fade"])}");
        }
    }

    /// <summary>The photograph of a creature, in a box with its feet near the foot, or its face alone.</summary>
    void figure(SKCanvas canvas, XElement e, Choice choice)
    {
        if (e.numbers("box") is not { Length: 4 } box || e.Attribute("of")?.Value.Split(' ') is not { } families)
            throw new FormatException("<figure> needs 'of', which names families, and 'box' as left, top, width and height");
        // A model in the choice wins. Otherwise number and palette make the name: "wolf bear" with
        // number 3 and palette "fire" gives "bear_fire".
        string model = choice.model ?? $"{families[choice.number % families.Length]}_{choice.palette}";
        photo(canvas, e, box, new(model, e.Attribute("portrait") != null, e.number("blink", 0), 0, 0, state: choice.state));
    }

    /// <summary>The photograph of a thing that stands in content/figures, so many metres wide.</summary>
    void thing(SKCanvas canvas, XElement e)
    {
        if (e.numbers("box") is not { Length: 4 } box || e.Attribute("of")?.Value is not { } plan || !Figures.content.knows(plan))
            throw new FormatException("<thing> needs 'of', which names a plan, and 'box' as left, top, width and height");
        photo(canvas, e, box, new(plan, false, 0, 0, 0, e.number("wide", 1)));
    }

    void photo(SKCanvas canvas, XElement e, float[] box, Studio.Order order)
    {
        var scale = canvas.TotalMatrix;
        // The photograph is ordered in pixels of the canvas, rounded up: a box 40 wide at scale
        // 1.51 asks for 61. ScaleX and ScaleY give the true scale only while the canvas is not
        // turned.
        order = order with { width = (int)MathF.Ceiling(box[2] * scale.ScaleX), height = (int)MathF.Ceiling(box[3] * scale.ScaleY) };
        // Without a photograph the box stays empty, and no error is raised.
        if (Studio.find(order) is not { } photograph) return;
        using var paint = new SKPaint();
        // Offset and blur follow the height of the box: at 560 units the shadow lies 7 lower and
        // is blurred by 20.
        if (e.Attribute("shadow") is { } shadow)
            paint.ImageFilter = SKImageFilter.CreateDropShadow(0, box[3] / 80, box[3] / 28, box[3] / 28, Brush.skia(colors.get(shadow.Value)));
        canvas.DrawImage(photograph, new SKRect(box[0], box[1], box[0] + box[2], box[1] + box[3]), new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    void shape(SKCanvas canvas, Picture picture, XElement e, SKPath path, Color[] fill)
    {
        // The other attributes of style, such as blur, round and turn, are not read for a solid.
        if (e.Name == "solid")
        {
            solid(canvas, path, e.number("edge", 3), fill);
            return;
        }
        using var paint = e.numbers("round") is { Length: 3 } r ? Brush.round(r[0], r[1], r[2], fill) : Brush.down(path.Bounds.Top, path.Bounds.Bottom, fill);
        if (e.Attribute("blur") != null) Brush.blurred(paint, e.number("blur", 0));
        if (e.Name == "line") Brush.pen(paint, e.number("width", 2));
        // Inside the path, what is already on the canvas is multiplied by the alpha of this paint:
        // opaque keeps it, clear wipes it out. Save opens no layer, so this reaches everything
        // painted there before.
        if (e.Name == "fade") paint.BlendMode = SKBlendMode.DstIn;
        float turn = e.number("turn", 0), times = e.number("times", 1);
        // With a turn, copies go round the middle of the picture: turn 45 and times 8 make a full
        // ring. Without one, "start" rotates about the origin, which "move" may have shifted.
        var middle = turn == 0 ? default : picture.size / 2;
        canvas.RotateDegrees(e.number("start", 0), middle.X, middle.Y);
        for (int i = 0; i < times; i++)
        {
            canvas.DrawPath(path, paint);
            canvas.RotateDegrees(turn, middle.X, middle.Y);
        }
    }

    /// <summary>Dark outline, gradient, and a thin light along the upper edge.</summary>
    void solid(SKCanvas canvas, SKPath path, float outline, Color[] fill)
    {
        // The pen is centred on the path and the body then covers its inner half, so a pen of
        // twice the width leaves just the outline showing.
        var box = path.Bounds;
        using SKPaint edge = Brush.line(colors.get("bark"), outline * 2), body = Brush.down(box.Top, box.Bottom, fill);
        using var light = Brush.line(Color.white.withAlpha(0.43f), outline * 0.55f);
        canvas.DrawPath(path, edge);
        canvas.DrawPath(path, body);
        // The clip must precede the shift, or it would move along. Shifted right and down, the
        // light falls inside the upper left edges, while at the lower right it leaves the path and
        // is cut off.
        canvas.ClipPath(path, antialias: true);
        canvas.Translate(outline * 0.3f, outline * 0.6f);
        canvas.DrawPath(path, light);
    }

    /// <summary>Dots at random places, always the same ones: stars, clouds, fireflies.</summary>
    static void scatter(SKCanvas canvas, XElement e, Color fill)
    {
        if (e.numbers("area") is not { Length: 4 } area || e.numbers("size") is not { } size)
            throw new FormatException("<scatter> needs 'area' as left, top, width and height, and 'size' as smallest and largest");
        // The seed fixes the sequence, and each dot draws radius, opacity, x and y in that order.
        // Another draw in between, or another order, would rearrange all the dots.
        var random = new Random((int)e.number("seed", 3));
        float tall = e.number("tall", 1);
        using var paint = Brush.fill(fill);
        if (e.Attribute("blur") != null) Brush.blurred(paint, e.number("blur", 0));
        for (int i = (int)e.number("count", 1); i > 0; i--)
        {
            float radius = float.Lerp(size[0], size[^1], random.NextSingle());
            paint.Color = Brush.skia(fill.withAlpha(fill.a * random.NextSingle()));
            // The area bounds the middles, so a dot may reach beyond it by its radius.
            canvas.DrawOval(area[0] + random.NextSingle() * area[2], area[1] + random.NextSingle() * area[3], radius, radius * tall, paint);
        }
    }
}
