namespace tests.framework;

public sealed class TimerTest
{
    readonly Timer timer = new(0);
    readonly List<string> said = [];
    double now = 10;

    public TimerTest() => timer.tick(now);

    Callback say(string what) => () => said.Add(what);

    /// <summary>Steps of one second; what was called, and when.</summary>
    string run(int steps)
    {
        for (; steps > 0; steps--)
        {
            int before = said.Count;
            timer.tick(++now);
            for (int i = before; i < said.Count; i++) said[i] += $" {now - 10}";
        }
        string all = string.Join(", ", said);
        said.Clear();
        return all;
    }

    [Fact]
    public void calls_come_by_time_then_by_order_and_repeat_from_the_step_that_ran_them()
    {
        timer.setTimeout(5, 0, 1, say("b"));
        timer.setTimeout(5, 0, 1, say("c"));
        timer.setTimeout(4.5, 0, 1, say("a"));
        timer.setFrameout(1, 1, say("frame"));
        timer.setTimeout(0, 2.5, 3, say("r"));
        Assert.Equal(0, timer.setTimeout(0, 0, 0, say("never")));
        Assert.Equal("r 1, frame 1, r 4, a 5, b 5, c 5, r 7", run(20));
    }

    [Fact]
    public void clearing_holds_from_the_next_step_and_may_call_once_more()
    {
        int endless = timer.setTimeout(2, 2, -1, say("endless"));
        int cancelled = timer.setTimeout(2, 0, 1, say("cancelled"));
        timer.clearTimeout(cancelled);
        Assert.Equal("endless 2, endless 4", run(4));
        timer.clearTimeout(endless, invokeCallback: true);
        timer.clearTimeout(endless, invokeCallback: true);
        timer.clearTimeout(cancelled, invokeCallback: true);
        Assert.Equal("endless 5", run(20));
    }

    [Fact]
    public void a_callback_may_set_and_clear_without_changing_the_step_under_way()
    {
        int second = 0;
        timer.setTimeout(0, 0, 1, () =>
        {
            said.Add("first");
            timer.clearTimeout(second);
            timer.setTimeout(0, 0, 1, say("new"));
        });
        second = timer.setTimeout(0, 1, -1, say("second"));
        Assert.Equal("first 1, second 1, new 2", run(5));
    }

    [Fact]
    public void one_failing_callback_takes_no_other_with_it()
    {
        timer.setTimeout(0, 1, 2, () => throw new InvalidOperationException("broken"));
        timer.setTimeout(0, 1, 2, say("a"));
        timer.setFrameout(1, 1, () => throw new InvalidOperationException("broken"));
        timer.setFrameout(1, 1, say("frame"));
        Assert.Equal("a 1, frame 1, a 2", run(5));
    }

    [Fact]
    public void ten_thousand_waiting_calls_cost_no_memory()
    {
        for (int i = 0; i < 10000; i++) timer.setTimeout(1000 + i, 0, 1, say("late"));
        timer.setFrameout(1000, 1, say("late"));
        timer.tick(now += 0.02);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++) timer.tick(now += 0.02);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <summary>After a restart the old clock ends when the new one already runs.</summary>
    [Fact]
    public void the_interface_clock_of_a_new_root_outlives_the_old_one()
    {
        var loop = new Loop(new TestHost());
        try
        {
            Assert.Equal(0, UIClock.invoke(0, say("too early")));
            var old = new Node("old");
            old.add<UIClock>();
            loop.frame(0.02);
            UIClock.invoke(0, say("dropped"));
            old.destroy();
            new Node("new").add<UIClock>();
            loop.frame(0.02);
            Assert.Equal(1, UIClock.invoke(0.1, said.Add, "bound"));
            UIClock.callLater(said.Add, "later");
            for (int i = 0; i < 10; i++) loop.frame(0.02);
            Assert.Equal(["later", "bound"], said);
        }
        finally
        {
            Loop.reset();
        }
    }
}
