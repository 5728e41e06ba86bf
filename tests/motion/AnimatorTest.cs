using System.Xml.Linq;

namespace tests.motion;

public sealed class AnimatorTest
{
    readonly TestClient client = new();
    readonly Box view, glow;
    readonly Listener listener;
    readonly Animator animator;
    readonly List<string> errors = [];

    sealed class Listener : Component
    {
        public readonly List<string> heard = [];
        public Func<string> look = () => "";
        [KeyFrame] void onFrameEvent(string key) => heard.Add($"{key} {look()}");
        [KeyFrame] void hit(string series, float interval) => heard.Add($"{series} {interval}");
        void secret() => heard.Add("secret");
    }

    public AnimatorTest()
    {
        view = new("view", client.canvas);
        glow = new("glow", view);
        listener = view.add<Listener>();
        animator = view.add<Animator>();
        global::engine.Log.written += hear;
    }

    void hear(LogLevel level, string text)
    {
        if (level == LogLevel.error) errors.Add(text);
    }

    void play(string states) => animator.motion = MotionReader.read("a.xml", XElement.Parse($"<anim>{states}</anim>"));

    /// <summary>A power-up asks for "grow" and "success" in one breath, expects to see both, and stays blocked until the key frame has come.</summary>
    [Fact]
    public void a_trigger_waits_for_the_state_that_names_it_and_calls_come_after_the_last_key()
    {
        play("""
            <state name="rest"/>
            <state name="grow" length="0.5" then="success fail"><move node="glow" scale="0.6 1.1"/><call key="grown"/></state>
            <state name="success" length="0.3"><move node="glow" scale="1.1 1.6" alpha="1 0"/><call at="0.1" method="hit" value="2x3 0.5"/><call key="complete"/><call method="secret"/></state>
            <state name="fail"/>
            """);
        listener.look = () => $"{animator.state} {glow.localScale.X}";
        animator.trigger("grow");
        animator.trigger("success");
        Assert.Empty(errors);
        animator.trigger("nothing");
        Assert.Contains("'nothing', only rest, grow", Assert.Single(errors));
        client.run(0.4);
        Assert.Equal("grow", animator.state);
        client.run(0.6);
        Assert.Equal(["grown grow 1.1", "2x3 0.5", "complete success 1.6"], listener.heard);
        Assert.Equal(0, glow.get<Fader>()!.alpha);

        animator.trigger("success");
        animator.trigger("success");
        Assert.Equal(0, animator.phase);
        animator.trigger("rest");
        Assert.Equal((1, 1), (glow.localScale.X, glow.get<Fader>()!.alpha));
    }

    [Theory]
    [InlineData("replaced")]
    [InlineData("hidden")]
    [InlineData("exchanged")]
    public void a_call_that_somebody_waits_for_comes_once_also_when_the_motion_is_cut_short(string how)
    {
        play("""<state name="rest"/><state name="brew" length="1"><call at="0.8" method="hit" value="late 1"/><call key="brewed" sure="yes"/></state>""");
        listener.look = () => how;
        animator.trigger("brew");
        client.run(0.5);
        if (how == "replaced") animator.trigger("rest");
        else if (how == "hidden") view.active = false;
        else animator.motion = null;
        Assert.Empty(listener.heard);
        client.run(0.1);
        view.active = true;
        client.run(2);
        Assert.Equal([$"brewed {how}"], listener.heard);
    }

    [Fact]
    public void places_follow_the_layout_and_come_back()
    {
        play("""<state name="rest"/><state name="shake" length="1" next="rest"><move node="glow" x="0 100 0" pace="linear"/></state>""");
        glow.anchored = new(10, 0);
        animator.trigger("shake");
        client.run(0.5);
        Assert.Equal(110, glow.anchored.X, 0.01);
        glow.anchored = new(50, 5);
        client.run(0.25);
        Assert.Equal(100, glow.anchored.X, 0.01);
        client.run(1);
        Assert.Equal(("rest", new Vector2(50, 5)), (animator.state, glow.anchored));
    }

    [Fact]
    public void flags_choose_the_state_and_hiding_begins_anew_while_switching_off_only_holds()
    {
        play("""
            <state name="normal" length="0.1"><move scale="1"/></state>
            <state name="pressed" length="0.1" when="pressed"><move scale="0.9"/></state>
            <state name="big" when="stance=2"><move scale="2"/></state>
            <state name="wave" length="1" loop="yes" speed="pace"><move turn="0 90" pace="linear"/></state>
            """);
        animator.setBool(Animator.id("pressed"), true);
        client.run(0.05);
        Assert.InRange(view.localScale.X, 0.91f, 0.99f);
        client.run(0.1);
        Assert.Equal(0.9f, view.localScale.X);
        animator.setInt(Animator.id("stance"), 2);
        Assert.Equal("big", animator.state);

        animator.trigger("wave");
        client.run(0.25);
        animator.enabled = false;
        client.run(0.2);
        animator.enabled = true;
        animator.setFloat(Animator.id("pace"), 0);
        client.run(0.2);
        Assert.Equal(("wave", 0.25f), (animator.state, MathF.Round(animator.phase, 2)));

        view.active = false;
        animator.trigger("wave");
        view.active = true;
        Assert.Equal("big", animator.state);
    }

    [Fact]
    public void windows_open_to_a_scale_of_exactly_one_and_nothing_is_allocated_on_the_way()
    {
        Art.load(Path.Combine(Project.folder, "content"));
        animator.motion = Art.motion("window");
        var sparks = new Box("sparks", view).add<Sparkle>();
        sparks.style = Art.particles("fireflies");
        animator.trigger("popup");
        client.run(0.1);
        long before = GC.GetAllocatedBytesForCurrentThread();
        client.run(0.1);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        client.run(0.1);
        Assert.Equal(Vector3.One, view.localScale);
        Assert.True(sparks.busy);
    }

    [Theory]
    [InlineData("<state name='a' lenght='1'/>", "a.xml(1): <state> has no attribute 'lenght'; did you mean 'length'?")]
    [InlineData("<state name='a'><move\nscael='1 2'/></state>", "a.xml(1): <move> has no attribute 'scael'; did you mean 'scale'?")]
    [InlineData("<state name='grow' then='sucess'/>\n<state name='success'/>", "a.xml(1): there is no state 'sucess'; did you mean 'success'?")]
    [InlineData("<state name='a' length='1'>\n<call at='2' key='x'/></state>", "a.xml(2): the call at 2 comes after the end of the state")]
    public void mistakes_name_their_line(string states, string expected) =>
        Assert.Equal(expected, Assert.Throws<ContentException>(() => MotionReader.read("a.xml", FileLine.parse("a.xml", $"<anim>{states}</anim>"))).Message);
}
