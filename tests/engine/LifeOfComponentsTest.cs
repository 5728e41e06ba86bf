namespace tests.engine;

public sealed class LifeOfComponentsTest
{
    static readonly List<string> said = [];
    readonly Loop loop = new(new TestHost());

    public LifeOfComponentsTest() => said.Clear();

    sealed class Witness : Component
    {
        public Action? atEnable, atLate;
        void say(string what) => said.Add($"{node.name} {what}");
        protected override void onAwake() => say("awake");
        protected override void onEnable() { say("enable"); atEnable?.Invoke(); }
        protected override void onStart() => say("start");
        protected override void onStep() => say("step");
        protected override void onFrame() => say("frame");
        protected override void onLate() { say("late"); atLate?.Invoke(); }
        protected override void onDisable() => say("disable");
        protected override void onRemoved() => say("removed");
    }

    static (Node parent, Node child) family(bool active = true)
    {
        var parent = new Node("parent") { active = active };
        Life.beginBuilding();
        parent.add<Witness>();
        Node child = new("child", parent);
        child.add<Witness>();
        Life.endBuilding(parent);
        return (parent, child);
    }

    static void expect(string lines)
    {
        Assert.Equal(lines.Split(", "), said);
        said.Clear();
    }

    [Fact]
    public void children_come_first_on_the_way_in_and_last_on_the_way_out()
    {
        var (parent, _) = family();
        expect("child awake, parent awake, child enable, parent enable");
        loop.frame(0.02);
        expect("child start, parent start, child step, parent step, child frame, parent frame, child late, parent late");
        parent.destroy();
        Assert.True(parent.alive);
        loop.frame(0);
        expect("parent disable, child disable, parent removed, child removed");
        Assert.False(parent.alive);
    }

    [Fact]
    public void a_hidden_branch_awakes_but_starts_only_when_it_is_first_shown()
    {
        var (parent, child) = family(active: false);
        loop.frame(0.02);
        expect("child awake, parent awake");
        parent.active = true;
        expect("child enable, parent enable");
        parent.active = false;
        parent.active = true;
        said.Clear();
        loop.frame(0);
        Assert.Equal(["child start", "parent start"], said.Take(2));
        child.destroy();
        said.Clear();
        loop.frame(0);
        Assert.Equal(["child disable", "child removed"], said.Where(s => s.StartsWith("child")).TakeLast(2));
    }

    [Fact]
    public void a_component_that_a_hook_switches_off_meanwhile_is_not_switched_on()
    {
        var (parent, child) = family(active: false);
        child.get<Witness>()!.atEnable = () => parent.get<Witness>()!.enabled = false;
        said.Clear();
        parent.active = true;
        expect("child enable");
    }

    /// <summary>Otherwise he would be painted as nobody has meant him.</summary>
    [Fact]
    public void who_comes_at_the_end_of_a_frame_still_has_his_own()
    {
        var (parent, child) = family();
        loop.frame(0);
        said.Clear();
        parent.get<Witness>()!.atLate = () =>
        {
            parent.get<Witness>()!.atLate = null;
            child.active = false;
            parent.active = false;
            new Node("guest").add<Witness>();
        };
        loop.frame(0);
        expect("child frame, parent frame, child late, parent late, child disable, parent disable, guest awake, guest enable, guest start, guest frame, guest late");
    }

    /// <summary>A view that is closed and opened again in one step must be gone before the new one starts.</summary>
    [Fact]
    public void the_old_branch_is_removed_before_the_new_one_starts()
    {
        var (old, _) = family();
        loop.frame(0);
        said.Clear();
        Loop.post(() =>
        {
            old.destroy();
            new Node("next").add<Witness>();
        });
        loop.frame(0);
        Assert.True(said.IndexOf("parent removed") < said.IndexOf("next start"));
    }

    [Fact]
    public void an_error_in_one_hook_does_not_stop_the_others()
    {
        var (parent, child) = family(active: false);
        var errors = new List<string>();
        void listen(LogLevel level, string text) => errors.Add(text);
        global::engine.Log.written += listen;
        child.get<Witness>()!.atEnable = () => throw new InvalidOperationException("broken");
        parent.active = true;
        global::engine.Log.written -= listen;
        Assert.Contains("parent enable", said);
        Assert.Contains("parent/child", Assert.Single(errors));
    }
}
