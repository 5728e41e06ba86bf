using System.Reflection;

namespace tests.framework;

public sealed class EventBusTest
{
    readonly List<string> said = [];

    public EventBusTest() => sys.init();

    sealed class Listener(string name, List<string> said)
    {
        public Action? meanwhile;
        public void hear()
        {
            said.Add(name);
            meanwhile?.Invoke();
        }
        public void number(int value) => said.Add($"{name} {value}");
        public void thing(object value) => said.Add($"{name} {value}");
        public void four(int a, string b, object c, bool d) => said.Add($"{name} {a} {b} {c} {d}");
        public void fail() => throw new InvalidOperationException(name);
    }

    string heard()
    {
        string all = string.Join(", ", said);
        said.Clear();
        return all;
    }

    [Fact]
    public void an_event_reaches_those_who_listened_when_it_was_raised()
    {
        Listener a = new("a", said), b = new("b", said), c = new("c", said);
        sys.listen("E", a.hear);
        sys.listen("E", b.hear);
        a.meanwhile = () =>
        {
            a.meanwhile = null;
            sys.unlistenOf(b);
            sys.listen("E", c.hear);
            sys.dispatch("E");
        };
        sys.dispatch("E");
        Assert.Equal("a, a, c, b", heard());
    }

    [Fact]
    public void each_subscription_counts_and_ends_by_method_or_by_object()
    {
        Listener a = new("a", said), b = new("b", said);
        sys.listen("E", a.hear);
        sys.listen("E", b.hear);
        sys.listen("E", (Callback)a.hear);
        sys.dispatch("E");
        Assert.Equal("a, b, a", heard());
        sys.unlisten("E", a.hear);
        sys.dispatch("E");
        Assert.Equal("b, a", heard());
        sys.listen("F", a.hear);
        sys.unlistenOf(a);
        sys.dispatch("E");
        sys.dispatch("F");
        Assert.Equal("b", heard());
    }

    [Fact]
    public void a_blocked_object_hears_nothing_until_it_is_unblocked()
    {
        Listener a = new("a", said), b = new("b", said);
        sys.listen("E", a.hear);
        sys.listen("E", b.hear);
        a.meanwhile = () => sys.block(b);
        sys.dispatch("E");
        sys.dispatch("E");
        sys.unblock(b);
        a.meanwhile = null;
        sys.dispatch("E");
        Assert.Equal("a, b, a, a, b", heard());
    }

    [Fact]
    public void values_fit_by_what_they_are_and_others_are_refused()
    {
        var a = new Listener("a", said);
        sys.listen("one", a.number);
        sys.listen("one", a.thing);
        sys.dispatch("one", 5);
        sys.dispatch<object>("one", 6);
        sys.dispatch("one", SCENE.BATTLE);
        sys.listen("four", a.four);
        sys.dispatch("four", 1, "x", "y", true);
        Assert.Equal("a 5, a 5, a 6, a 6, a 2, a BATTLE, a 1 x y True", heard());
        Assert.Throws<ArgumentException>(() => sys.dispatch("one", "text"));
        Assert.Throws<ArgumentException>(() => sys.dispatch("four", 1, "x"));
    }

    [Fact]
    public void an_error_comes_back_to_whoever_raised_the_event_and_harms_no_later_one()
    {
        Listener a = new("a", said), b = new("b", said);
        sys.listen("E", a.hear);
        sys.listen("E", a.fail);
        sys.listen("E", b.hear);
        Assert.Throws<InvalidOperationException>(() => sys.dispatch("E"));
        sys.unlisten("E", a.fail);
        sys.dispatch("E");
        Assert.Equal("a, a, b", heard());
    }

#if DEBUG
    [Fact]
    public void a_lambda_is_reported_because_it_would_outlive_its_subscriber()
    {
        var errors = new List<string>();
        void remember(LogLevel level, string text) => errors.Add(text);
        global::engine.Log.written += remember;
        sys.listen("E", () => said.Add("lambda"));
        global::engine.Log.written -= remember;
        Assert.Contains("is a lambda", Assert.Single(errors));
    }
#endif

    [Fact]
    public void ten_thousand_subscriptions_cost_no_memory_when_events_are_raised()
    {
        for (int i = 0; i < 10000; i++) sys.listen("quiet " + i % 100, new Listener("", said).number);
        sys.listen("E", Silent.hear);
        raise();
        long before = GC.GetAllocatedBytesForCurrentThread();
        raise();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        static void raise()
        {
            for (int i = 0; i < 100; i++) sys.dispatch("E", i);
            sys.dispatch("nobody");
        }
    }

    static class Silent { public static void hear(int value) { } }

    [Fact]
    public void every_event_has_a_name_of_its_own()
    {
        var names = typeof(sys).Assembly.GetTypes()
            .Where(t => t.Namespace == null && (t.Name.EndsWith("Event") || t.Name.EndsWith("Notification")))
            .SelectMany(t => t.GetFields(BindingFlags.Public | BindingFlags.Static)).Where(f => f.IsLiteral)
            .Select(f => (string)f.GetRawConstantValue()!).ToList();
        Assert.True(names.Count > 1000);
        Assert.Equal(names.Count, names.Distinct().Count());
    }
}
