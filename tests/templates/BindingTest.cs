namespace tests.templates;

public sealed class BindingTest
{
    readonly TestClient t = new();

    [Templated]
    public abstract class View : Component;

    public sealed class WindowA : View
    {
        [Part] Text nameLabel = null!;
        [Part] Image picture = null!;
        [Part] Box? hint = null;
        [Part] SampleCell[] cells = null!;
        public int[] levels = [];
        public bool open = true;
        public string seen => $"{nameLabel.text} {picture.node.name} {hint?.name ?? "none"} {string.Join("+", cells.Select(c => c.seen))} {string.Join("/", levels)} {open}";
    }

    public sealed class SampleCell : View
    {
        [Part] Text label = null!;
        public string seen => label.text;
    }

    public BindingTest()
    {
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        TemplateClasses.add(typeof(WindowA));
        TemplateClasses.add(typeof(SampleCell));
    }

    static Template load(string xml)
    {
        Templates.load(new Dictionary<string, string>
        {
            ["window/a"] = xml,
            ["parts/cell"] = "<row class='SampleCell'>\n<text id='label' text='{word|empty}'/> <image art='{icon}' if='{icon}'/> <slot/> </row>",
        });
        Templates.texts = new Dictionary<string, string> { ["mail"] = "Mail" };
        return Templates.find("window/a")!;
    }

    [Fact]
    public void a_view_gets_its_parts_by_their_ids_and_its_fields_by_attributes()
    {
        var template = load("""
            <panel class="WindowA" levels="3 6 9" open="no">
              <text id="nameLabel" text="Cindra"/> <image id="picture" art="coin"/>
              <use part="cell" id="cells[]" repeat="2" word="no. {i}"/> <use part="cell" id="cells[]"> <image art="gem"/> </use>
            </panel>
            """);
        Assert.Empty(template.mistakes);
        Assert.Equal("Cindra picture none no. 1+no. 2+empty 3/6/9 False", Templates.copy(template, t.canvas)!.get<WindowA>()!.seen);
    }

    [Fact]
    public void all_mistakes_are_told_at_once_with_their_lines_and_a_guess()
    {
        var template = load("""
            <panel class="WindowA" levels="3 six">
              <text id="namLabel" colour="gold"/>
              <text id="picture" text="@maill"/>
              <button look="gren" icon="coinn"/>
              <use part="cel"/> <use part="cell" id="cells[]" wrd="x"/>
              <layer width="wide" at="top rigth"/> <buton/>
            </panel>
            """);
        Assert.Equal(
        [
            "window/a.xml(1): levels=\"3 six\": it should be a number",
            "window/a.xml(1): no element has the id 'nameLabel', which WindowA needs as Text; did you mean 'namLabel'?",
            "window/a.xml(2): <text> has no attribute 'colour'",
            "window/a.xml(2): text 'namLabel' has no field in WindowA; did you mean 'nameLabel'?",
            "window/a.xml(3): 'picture' is <text>, but WindowA needs Image",
            "window/a.xml(3): there is no text 'maill'; did you mean 'mail'?",
            "window/a.xml(4): art=\"coinn\": there is no art 'coinn'; did you mean 'coin'?",
            "window/a.xml(4): there is no look 'gren'; did you mean 'green'?",
            "window/a.xml(5): <use> has no attribute 'wrd'; did you mean 'word'?",
            "window/a.xml(5): there is no part 'parts/cel'; did you mean 'parts/cell'?",
            "window/a.xml(6): at=\"top rigth\": 'rigth' is no length; it should be a number or one of xs, s, m, l, xl",
            "window/a.xml(6): there is no element 'buton'; did you mean 'button'?",
            "window/a.xml(6): width=\"wide\": 'wide' is no length; it should be a number or one of xs, s, m, l, xl",
        ], template.mistakes.Select(m => m.Message).Order(StringComparer.Ordinal));
        var told = new List<string>();
        void hear(LogLevel level, string text) => told.Add(text);
        global::engine.Log.written += hear;
        Assert.Null(Templates.copy(template, t.canvas));
        Assert.Null(Templates.copy(template, t.canvas));
        global::engine.Log.written -= hear;
        Assert.Equal(13, told.Count);
    }

    [Templated(on = typeof(Image))]
    public sealed class Stamp : View;

    [Fact]
    public void a_class_stands_only_on_an_element_that_can_do_what_it_needs()
    {
        TemplateClasses.add(typeof(Stamp));
        Assert.Empty(load("<image class='Stamp' art='coin'/>").mistakes);
        Assert.Equal("window/a.xml(1): Stamp has to stand on a <image>, not on <panel>", Assert.Single(load("<panel class='Stamp'/>").mistakes).Message);
    }

    public sealed class WindowB : View
    {
        [Part] public Animator lights = null!;
    }

    [Fact]
    public void an_animation_moves_the_elements_around_it()
    {
        TemplateClasses.add(typeof(WindowB));
        var template = load("""
            <panel class="WindowB">
              <image name="glow"/>
              <anim id="lights"> <state name="rest"/> <state name="grow" length="0.2"> <move node="glow" scale="1 2"/> </state> </anim>
            </panel>
            """);
        var view = Templates.copy(template, t.canvas)!;
        t.run();
        view.get<WindowB>()!.lights.trigger("grow");
        t.run(0.3);
        Assert.Equal(2, t.find("glow").localScale.X);
    }

    public sealed class Broken : View
    {
        public int level { get => 0; set => throw new InvalidOperationException("no"); }
    }

    [Fact]
    public void a_view_that_cannot_be_made_leaves_nothing_behind()
    {
        TemplateClasses.add(typeof(Broken));
        int before = t.canvas.children.Count;
        Assert.Null(Templates.copy(load("<panel> <layer class='Broken' level='3'/> </panel>"), t.canvas));
        Assert.Equal(before, t.canvas.children.Count);
        Assert.True(t.canvas.add<Image>().running);
    }

    /// <summary>A choice whose window keeps count itself would otherwise turn twice.</summary>
    [Theory]
    [InlineData("toggle")]
    [InlineData("radio")]
    public void a_press_is_heard_by_one_button(string element)
    {
        InterfaceClasses.register();
        Assert.Equal(typeof(Button), Assert.Single(Templates.copy(load($"<panel> <{element} id='all' class='Button'/> </panel>"), t.canvas)!.below<Button>()).GetType());
    }
}
