using System.Diagnostics;

/// <summary>An event on the bus to eight listeners, beside a plain C# event with the same eight.</summary>
static class EventsMeasure
{
    const int rounds = 21, calls = 200_000;

    sealed class Listener
    {
        public long heard;
        public void hear(string value) => heard += value.Length;
    }

    static event Action<string>? plain;

    /// <summary>How many times as long the bus takes.</summary>
    public static double run()
    {
        sys.init();
        Listener[] listeners = [.. Enumerable.Range(0, 8).Select(_ => new Listener())];
        foreach (var listener in listeners)
        {
            sys.listen(RuneEvent.POWERUP, listener.hear);
            plain += listener.hear;
        }
        // What runs for the first time is compiled on the way.
        for (int i = 0; i < 20; i++) (_, _) = (onBus(), onEvent());

        var pairs = Enumerable.Range(0, rounds).Select(_ => (bus: onBus(), plain: onEvent())).ToList();
        double bus = pairs.Select(p => p.bus).Order().ElementAt(rounds / 2), usual = pairs.Select(p => p.plain).Order().ElementAt(rounds / 2);
        if (listeners.Any(l => l.heard != listeners[0].heard || l.heard == 0)) throw new InvalidOperationException("Some listeners heard less than others.");
        Console.WriteLine(FormattableString.Invariant($"8 listeners: {bus:0.0} ns on the bus, {usual:0.0} ns as a C# event"));
        return bus / usual;
    }

    static double onBus()
    {
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < calls; i++) sys.dispatch(RuneEvent.POWERUP, "rune");
        return Stopwatch.GetElapsedTime(start).TotalNanoseconds / calls;
    }

    static double onEvent()
    {
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < calls; i++) plain!("rune");
        return Stopwatch.GetElapsedTime(start).TotalNanoseconds / calls;
    }
}
