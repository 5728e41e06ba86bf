using SkiaSharp;

namespace tests.engine;

public sealed class LooksTest
{
    readonly TestClient t = new();
    float high = 260;

    sealed class Gem : Sprite
    {
        public override Vector4 border => new(20, 20, 20, 20);

        public override void paint(SKCanvas canvas, float width, float height)
        {
            using var paint = new SKPaint { Color = SKColors.Goldenrod, IsAntialias = true };
            canvas.DrawRoundRect(0, 0, width, height, 16, 16, paint);
            paint.Color = SKColors.DarkRed;
            canvas.DrawCircle(width / 2, height / 2, height / 5, paint);
        }
    }

    sealed class Star : ShapeImage
    {
        protected override void form(Shape shape)
        {
            var corners = new Vector2[10];
            for (int i = 0; i < corners.Length; i++)
            {
                var (sine, cosine) = MathF.SinCos(i * MathF.PI / 5);
                corners[i] = new Vector2(sine, cosine) * box.size / (i % 2 == 0 ? 2 : 5);
            }
            shape.polygon(corners);
        }
    }

    Box box(float x, float y, float width, float height) => new("box", t.canvas) { anchored = new(x, y), sizeDelta = new(width, height) };

    Text write(string text, TextStyle style, float height = 50)
    {
        var line = box(-230, high - height / 2, 460, height);
        line.add<Image>().color = new(0.2f, 0.22f, 0.36f);
        var label = new Box("label", line);
        label.stretch();
        var letters = label.add<Text>();
        (letters.text, letters.style) = (text, style);
        high -= height + 10;
        return letters;
    }

    [Fact]
    public void letters_pictures_and_fields_look_as_they_did()
    {
        t.host.size = new(960, 540);
        t.canvas.get<Canvas>()!.reference = new(960, 540);
        var value = new TextStyle { size = 27, foot = new(1, 0.75f, 0.3f), outline = 1.6f, outlineColor = new(0.04f, 0.05f, 0.12f) };
        write("Glimmerfold", value with { face = FontFace.title, size = 60, outline = 4, shadow = new(3, -6), shadowColor = Color.black.withAlpha(0.5f) }, 80);
        write("A line that is too long for its box shrinks and then it ends with dots", value);
        write("Wins <color=#FFC850>500 gold</color>, <size=36>large</size>, <b>bold</b>", new() { face = FontFace.plain });
        write("符文强化 +12", value);
        write("القوة +250 Brambuck", value).align = new(1, 0.5f);
        write("Rain falls on the old harbour, and nobody minds. 雨落在旧港口的石头上。", new() { face = FontFace.plain }, 110).flow = TextFlow.wrap;

        var fills = Enum.GetValues<Fill>();
        for (int i = 0; i < fills.Length; i++)
        {
            var image = box(80 + i % 4 * 110, 210 - i / 4 * 90, 100, 80).add<Image>();
            (image.sprite, image.fill, image.fillAmount) = (new Gem(), fills[i], 0.7f);
        }
        foreach (bool across in new[] { false, true })
            box(across ? 410 : 300, 0, 100, 100).add<Image>().gradient = new(new(1, 0.8f, 0.3f), new(0.3f, 0.4f, 1), across);
        box(80, 0, 100, 100).add<Star>().color = new(1, 0.8f, 0.3f);
        var grey = box(190, 0, 100, 100).add<Star>();
        (grey.sprite, grey.grey) = (new Gem(), true);
        var field = box(245, -100, 430, 50);
        field.add<Image>().color = new(0.2f, 0.22f, 0.36f);
        var input = field.add<TextInput>();
        input.text = "A name that is longer than its field";
        input.focus();
        t.shot("interface");
    }

    [Fact]
    public void a_touch_beside_a_shape_falls_through()
    {
        var star = box(0, 0, 400, 400).add<Star>();
        star.hit = true;
        Assert.Equal([star], Input.hits(new(960, 700)));
        Assert.Empty(Input.hits(new(830, 700)));
    }
}
