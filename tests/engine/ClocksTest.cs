using System.Collections;

namespace tests.engine;

public sealed class ClocksTest
{
    readonly Loop loop = new(new TestHost());

    sealed class Caller : Component
    {
        public int steps;
        public readonly List<string> said = [];
        protected override void onStep() => steps++;
        void a() => said.Add("a");
        void b() => said.Add("b");
        public void plan()
        {
            later(0.3, b);
            later(0.1, a);
            every(0.2, 0.2, a);
        }
        public void stopA() => cancel(a);
        public void walk() => routine(steps_());
        IEnumerator steps_()
        {
            said.Add("one");
            yield return 0.1;
            said.Add("two");
            yield return inner();
            said.Add("four");
        }
        IEnumerator inner() { yield return null; said.Add("three"); }
    }

    void run(double seconds) { for (double t = 0; t < seconds - 1e-9; t += 1 / 60.0) loop.frame(1 / 60.0); }

    [Fact]
    public void steps_keep_the_pace_of_real_time_and_jump_after_a_stall()
    {
        var caller = new Node().add<Caller>();
        run(1);
        Assert.Equal(50, caller.steps);
        loop.frame(10);
        Assert.Equal(55, caller.steps);
        loop.frame(0.02);
        Assert.Equal(56, caller.steps);
        Assert.Equal(Time.real, Time.stepNow, 3);
    }

    [Fact]
    public void delayed_calls_come_in_order_also_on_hidden_nodes_until_cancelled_or_destroyed()
    {
        var caller = new Node { active = false }.add<Caller>();
        caller.plan();
        run(0.35);
        Assert.Equal(["a", "a", "b"], caller.said);
        caller.stopA();
        run(0.5);
        Assert.Equal(3, caller.said.Count);
        caller.plan();
        caller.node.destroy();
        run(0.5);
        Assert.Equal(3, caller.said.Count);
    }

    [Fact]
    public void a_routine_waits_for_time_frames_and_further_steps()
    {
        var caller = new Node().add<Caller>();
        caller.walk();
        Assert.Equal(["one"], caller.said);
        run(0.2);
        Assert.Equal(["one", "two", "three", "four"], caller.said);
    }

    /// <summary>It asks the system for a clock of its own, and must not be wrong about how that answers.</summary>
    [Fact]
    public void a_steady_watch_goes_as_fast_as_others()
    {
        var (outer, steady) = (System.Diagnostics.Stopwatch.StartNew(), new SteadyWatch());
        steady.Restart();
        var inner = System.Diagnostics.Stopwatch.StartNew();
        Thread.Sleep(30);
        long least = inner.ElapsedMilliseconds, measured = steady.ElapsedMilliseconds;
        Assert.InRange(measured, least - 1, outer.ElapsedMilliseconds + 1);
    }
}
