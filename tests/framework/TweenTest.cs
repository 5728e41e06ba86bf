namespace tests.framework;

public sealed class TweenTest
{
    readonly ManualTween tweens = new();
    readonly List<string> said = [];

    void hear(float value) => said.Add(FormattableString.Invariant($"{value:0.##}"));
    void end() => said.Add("end");

    string step(params double[] times)
    {
        foreach (double time in times) tweens.manuallyUpdate(time);
        string all = string.Join(" ", said);
        said.Clear();
        return all;
    }

    [Fact]
    public void a_value_runs_to_its_end_and_is_then_forgotten()
    {
        int id = tweens.run(0, 100, 1, Ease.linear, hear, end);
        Assert.Equal("25 50 100 end", step(0.25, 0.5, 1.1, 1.2));
        tweens.complete(id);
        Assert.Equal("", step(2));
    }

    [Fact]
    public void killing_is_silent_and_completing_brings_the_end()
    {
        int killed = tweens.run(0, 1, 1, Ease.linear, hear, end), completed = tweens.run(0, 2, 1, Ease.linear, hear, end);
        tweens.run(0, 3, 0, null, hear);
        tweens.kill(killed);
        tweens.complete(completed);
        Assert.Equal("2 3 end", step(0.1, 0.2));
    }

    [Fact]
    public void callbacks_may_start_step_and_end_others()
    {
        int other = 0;
        bool within = false;
        tweens.run(0, 1, 0.5, Ease.linear, _ =>
        {
            if (within) return;
            within = true;
            tweens.kill(other);
            tweens.manuallyUpdate(1);
        }, () => tweens.run(0, 5, 0, null, hear, end));
        other = tweens.run(0, 9, 5, Ease.linear, hear, end);
        Assert.Equal("5 end", step(0.1, 1.1, 1.2));
    }

    [Fact]
    public void the_shared_tweens_complete_at_once()
    {
        Assert.Equal(0, Tween.run(0, 1, 1, Ease.linear, hear));
        var loop = new Loop(new TestHost());
        var root = new Node();
        root.add<Tween>();
        int id = Tween.run(0, 1, 1, Ease.linear, hear, end);
        Tween.complete(id);
        Assert.Equal(["1", "end"], said);
        root.destroy();
        loop.frame(0.02);
        Assert.Equal(0, Tween.run(0, 1, 1, Ease.linear, hear));
        Loop.reset();
    }

    [Fact]
    public void curves_begin_and_end_where_they_should()
    {
        foreach (var method in typeof(Ease).GetMethods().Where(m => m.IsStatic && m.GetParameters().Length == 3))
        {
            var ease = method.CreateDelegate<Ease.Method>();
            Assert.Equal(10, ease(10, 20, 0), 0.02f);
            Assert.Equal(20, ease(10, 20, 1), 0.02f);
        }
        Assert.Equal(-5, Ease.clerp(5, 345, 0.5f), 0.01f);
    }
}
