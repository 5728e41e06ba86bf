using commdef;

namespace tests.texts;

public sealed class LabelsTest
{
    readonly TestClient player = new();
    readonly Box box;

    public LabelsTest()
    {
        box = new("label", player.canvas) { sizeDelta = new(200, 40) };
        speak(LANGUAGE_TYPE.LANG_EN);
    }

    static void speak(LANGUAGE_TYPE language) => Setting.device = new() { lang = language };

    static string[] linesOf(Text label) => [.. label.lines.lines.Select(line => label.text[line.first..line.end])];

    [Fact]
    public void a_text_field_grows_with_its_text_and_keeps_its_lines_when_the_layout_changes()
    {
        var field = box.add<TextField>();
        (field.flow, field.resizeType) = (TextFlow.wrap, AUTO_RESIZE.VERTICAL);
        field.text = "Rain falls on the old harbour";
        Assert.Equal((200, MathF.Ceiling(field.preferred.Y + 1)), (box.size.X, box.size.Y));
        float high = box.size.Y;
        box.sizeDelta = box.sizeDelta with { X = 120 };
        player.run();
        Assert.True(box.size.Y > high);
    }

    [Fact]
    public void a_wide_text_field_has_room_for_shadows()
    {
        var field = box.add<TextField>();
        field.resizeType = AUTO_RESIZE.HORIZONAL;
        field.text = "Rain falls on the old harbour";
        Assert.Equal(MathF.Ceiling(field.preferred.X) + 2 * MathF.Ceiling(field.preferred.X / 100), box.size.X);
    }

    [Fact]
    public void arabic_begins_on_the_right_and_breaks_between_words()
    {
        speak(LANGUAGE_TYPE.LANG_AR);
        var field = new TextField { multiLine = true, flow = TextFlow.wrap };
        box.add(field);
        field.text = "وحش قوي يحرس الغابة القديمة";
        player.run();
        Assert.Equal(1, field.align.X);
        Assert.True(field.arranged);
        Assert.All(linesOf(field), line => Assert.False(line.StartsWith(' ') && line.EndsWith(' ')));
        // Read from the right, the first line holds the first words.
        string first = string.Concat(linesOf(field)[0].Trim().Reverse());
        Assert.StartsWith(ArabicTool.ArabicFixer.Fix("وحش قوي"), first);
        field.text = "Brambuck";
        Assert.False(field.arranged);
        Assert.Equal(TextFlow.wrap, field.flow);
    }

    [Fact]
    public void a_chinese_text_field_does_not_break_at_spaces()
    {
        speak(LANGUAGE_TYPE.LANG_CHS);
        var field = box.add<TextField>();
        field.text = "7 级";
        Assert.Equal("7\u00A0级", field.text);
    }

    [Theory]
    [InlineData(200)]
    [InlineData(1)]
    public void no_line_begins_with_a_closing_mark_and_a_narrow_label_ends_all_the_same(float width)
    {
        box.sizeDelta = new(width, 40);
        var label = box.add<TextVertical>();
        label.flow = TextFlow.wrap;
        label.text = "雨落在旧港口的石，头上";
        string[] lines = linesOf(label);
        if (width > 1) Assert.Equal(["雨落在旧港口的", "石，头上"], lines);
        Assert.Equal(label.text, string.Concat(lines));
        Assert.True(box.size.Y >= lines.Length * 24);
    }

    [Fact]
    public void emoji_and_links_lie_on_their_words()
    {
        string? pressed = null;
        RichText.registerEmoji("^3", Art.find("coin") ?? new Art0());
        RichText.setEmojiSize(32);
        RichText.registerLink(href => pressed = href);
        var rich = box.add<RichText>();
        box.sizeDelta = new(500, 40);
        rich.setText("Gold ^3x5 ^99 <href=guild:7>Join</href> now");
        player.run();
        Assert.Equal("Gold <size=32>　</size>x5 ^99 Join now", rich.text);
        Assert.Equal(new(32), player.find("emoji_0").size);
        Assert.Equal(rich.lines.characters[rich.text.IndexOf('　')].x, player.find("emoji_0").localPosition.X, 1f);
        player.tap("linker_0");
        Assert.Equal("guild:7", pressed);

        // As long as the first one, with the link elsewhere.
        float before = player.find("linker_0").localPosition.X;
        rich.setText("<href=guild:8>Join</href> now Gold ^3x5 ^99 ");
        player.run();
        player.tap("linker_0");
        Assert.Equal("guild:8", pressed);
        Assert.True(player.find("linker_0").localPosition.X < before);
        Assert.Equal(2, box.children.Count);
    }

    [Fact]
    public void a_link_on_two_lines_has_two_areas()
    {
        var rich = box.add<RichText>();
        rich.flow = TextFlow.wrap;
        rich.setText("Come and <href=x>join our old guild</href>");
        player.run();
        Assert.Equal(["linker_0", "linker_0"], box.children.Select(child => child.name));
    }

    sealed class Art0 : Sprite
    {
        public override void paint(SkiaSharp.SKCanvas canvas, float width, float height) { }
    }
}
