namespace tests.engine;

public sealed class ControlsTest
{
    readonly TestClient t = new();

    Box field(string name, float width = 400, float high = 0)
    {
        var box = new Box(name, t.canvas) { sizeDelta = new(width, 60), anchored = new(0, high) };
        box.add<Image>();
        return box;
    }

    ScrollView list(float length, ScrollEnd ends = ScrollEnd.elastic)
    {
        var view = new Box("list", t.canvas) { sizeDelta = new(400, 500) };
        new Box("content", view) { anchorMin = new(0, 1), anchorMax = new(1, 1), pivot = new(0.5f, 1), sizeDelta = new(0, length) };
        var scroll = view.add<ScrollView>();
        scroll.ends = ends;
        return scroll;
    }

    [Fact]
    public void a_list_follows_the_finger_glides_on_and_comes_to_rest()
    {
        var scroll = list(5000);
        Assert.Equal(1, scroll.position.Y);
        t.drag("list", new(0, 200));
        float released = scroll.content.anchored.Y;
        Assert.InRange(released, 180, 210);
        t.run(4);
        float rest = scroll.content.anchored.Y;
        Assert.InRange(rest, released + 200, released + 700);
        t.run(1);
        Assert.Equal(rest, scroll.content.anchored.Y);
    }

    [Theory]
    [InlineData(ScrollEnd.elastic, -100, -50)]
    [InlineData(ScrollEnd.clamped, 0, 0)]
    [InlineData(ScrollEnd.free, -200, -180)]
    public void a_list_that_is_pulled_over_its_end_behaves_as_it_is_told(ScrollEnd ends, float lowest, float highest)
    {
        var scroll = list(5000, ends);
        t.drag("list", new(0, -200), lift: false);
        Assert.InRange(scroll.content.anchored.Y, lowest - 0.01f, highest + 0.01f);
        t.host.events.Enqueue(new(HostEventKind.pointerUp, new(960, 340)));
        t.run(3);
        Assert.Equal(ends == ScrollEnd.free, scroll.position.Y > 1.001f);
    }

    [Fact]
    public void the_wheel_scrolls_a_list_also_over_its_buttons()
    {
        var scroll = list(5000);
        new Box("row", scroll.content).add<Image>().hit = true;
        scroll.position = new(0, 0.5f);
        float before = scroll.content.anchored.Y;
        t.wheel("row", -1);
        t.run(1);
        Assert.Equal(before + 120, scroll.content.anchored.Y, 1);
    }

    [Fact]
    public void a_list_tells_when_it_moves_and_when_its_content_shrinks()
    {
        var scroll = list(5000);
        var told = new List<float>();
        t.run();
        scroll.moved += position => told.Add(position.Y);
        t.run(0.5);
        Assert.Empty(told);
        scroll.position = new(0, 0);
        t.run();
        Assert.Equal(0, Assert.Single(told), 4);
        scroll.content.sizeDelta = new(0, 2000);
        t.run(2);
        Assert.True(told.Count > 1);
        Assert.Equal(0, scroll.position.Y, 3);
        scroll.content.sizeDelta = new(0, 300);
        t.run(2);
        Assert.Equal(default, scroll.position);
        Assert.Equal(0, scroll.content.anchored.Y, 1);
    }

    [Fact]
    public void arrows_point_to_where_the_caret_goes_in_arabic_too()
    {
        var input = field("name").add<TextInput>();
        t.tap("name");
        t.type("ابج");
        t.press(Key.right);
        t.type("د");
        Assert.Equal("ابدج", input.text);
    }

    [Fact]
    public void a_name_is_typed_corrected_and_confirmed()
    {
        var input = field("name").add<TextInput>();
        string? confirmed = null;
        input.entered += text => confirmed = text;
        (input.limit, input.check) = (8, (text, place, letter) => letter == ' ' ? '\0' : letter);
        t.tap("name");
        t.type("Bra m");
        t.type("bux");
        t.press(Key.backspace);
        t.type("ck and more");
        Assert.Equal("Brambuck", input.text);
        t.press(Key.home);
        t.press(Key.right, shift: true);
        t.type("C");
        Assert.Equal("Crambuck", input.text);
        Assert.Null(confirmed);
        t.press(Key.enter);
        Assert.Equal("Crambuck", confirmed);
        Assert.False(t.host.typing);
    }

    [Fact]
    public void text_is_copied_from_one_field_and_pasted_into_another()
    {
        TextInput from = field("from").add<TextInput>(), to = field("to", high: 100).add<TextInput>();
        from.text = "héllo 🐉";
        t.tap("from");
        t.press(Key.selectAll);
        t.press(Key.cut);
        Assert.Equal("", from.text);
        t.tap("to");
        Assert.False(from.focused);
        t.press(Key.paste);
        t.press(Key.backspace);
        Assert.Equal("héllo ", to.text);
        to.kind = InputKind.password;
        t.press(Key.selectAll);
        t.press(Key.copy);
        Assert.Equal("héllo 🐉", t.host.clipboard);
        Assert.Equal("••••••", to.label.text);
    }

    [Fact]
    public void several_lines_become_one_where_there_is_room_for_one()
    {
        TextInput one = field("one").add<TextInput>(), many = field("many", high: 200).add<TextInput>();
        many.manyLines = true;
        t.host.clipboard = "a dragon\r\nof mine\n";
        t.tap("one");
        t.press(Key.paste);
        Assert.Equal("a dragon of mine", one.text);
        t.tap("many");
        t.press(Key.paste);
        t.type("too");
        t.press(Key.home);
        t.type("mine ");
        t.press(Key.up);
        t.press(Key.end);
        t.type("!");
        Assert.Equal("a dragon\nof mine!\nmine too", many.text);
    }

    [Fact]
    public void letters_that_are_still_composed_are_seen_but_do_not_count()
    {
        var input = field("chat").add<TextInput>();
        t.tap("chat");
        t.host.events.Enqueue(new(HostEventKind.composing, text: "ni"));
        t.run();
        Assert.Equal(("", "ni"), (input.text, input.label.text));
        t.type("你");
        Assert.Equal(("你", "你"), (input.text, input.label.text));
    }

    [Fact]
    public void escape_leaves_the_field_before_it_closes_anything()
    {
        var closed = new List<Key>();
        Input.released += closed.Add;
        var input = field("chat").add<TextInput>();
        t.tap("chat");
        t.press(Key.escape);
        Assert.False(input.focused);
        Assert.Empty(closed);
        t.press(Key.escape);
        Assert.Equal([Key.escape], closed);
    }

    [Fact]
    public void a_window_that_closes_ends_the_edit()
    {
        var input = field("chat").add<TextInput>();
        string? ended = null;
        input.ended += text => ended = text;
        t.tap("chat");
        t.type("Hi");
        input.node.active = false;
        Assert.Equal("Hi", ended);
        Assert.False(t.host.typing);
        Assert.Null(Input.selected);
        // Keys would go to a field that nobody sees.
        input.focus();
        Assert.False(t.host.typing);
    }

    [Fact]
    public void a_long_message_goes_on_in_new_lines()
    {
        var input = field("chat", 300).add<TextInput>();
        input.manyLines = true;
        t.tap("chat");
        t.type("Rain falls on the old harbour");
        t.press(Key.enter);
        t.type("Nobody minds");
        Assert.Equal(3, input.label.lines.lines.Count);
        t.press(Key.up);
        t.press(Key.up);
        t.type("!");
        Assert.Equal("Rain fall".Length, input.text.IndexOf('!'));
    }

    [Fact]
    public void the_caret_stays_in_sight_and_follows_a_tap()
    {
        var input = field("chat").add<TextInput>();
        t.tap("chat");
        t.type("A message that is longer than the field in which it is typed");
        var window = (Box)input.label.node.parent!;
        float caret() => input.label.box.localPosition.X + input.label.lines.caret(input.place).X;
        Assert.InRange(caret(), 150, window.rect.right);
        t.tap("chat");
        Assert.InRange(input.place, 35, 50);
        Assert.InRange(caret(), -10, 10);
    }

    [Fact]
    public void a_slider_follows_the_finger_and_keeps_to_its_range()
    {
        var slider = field("volume").add<Slider>();
        var told = new List<float>();
        slider.changed += told.Add;
        (slider.max, slider.whole) = (10, true);
        t.tap("volume");
        Assert.Equal([5], told);
        t.drag("volume", new(900, 0));
        Assert.Equal([5, 7, 9, 10], told);
    }
}
