namespace tests.framework;

/// <summary>An event that carries something else than its listener wants is an error only when it is raised; this finds it before.</summary>
public sealed class EventCallsTest
{
    [Fact]
    public void all_events_fit_those_who_hear_them()
    {
        var calls = new EventCalls(Path.Combine(Project.folder, "src", "client"));
        Assert.True(calls.raised.Count > 500 && calls.heard.Count > 500, $"Only {calls.raised.Count} calls raise events, and {calls.heard.Count} hear them.");
        tell("Nobody hears", calls.raised, calls.heard, calls.listed);
        tell("Nobody raises", calls.heard, calls.raised, calls.listed);

        var heard = calls.heard.ToLookup(static call => call.name);
        string[] wrong = [.. from raise in calls.raised
                             from hear in heard[raise.name]
                             where !EventCalls.fits(raise, hear)
                             select $"{raise.name} carries ({string.Join(", ", raise.types!)}) in {raise.place}, but {hear.place} wants ({string.Join(", ", hear.types!)})"];
        Assert.True(wrong.Length == 0, string.Join('\n', wrong));
    }

    /// <summary>While features are missing, one side of their events is missing too.</summary>
    static void tell(string what, List<EventCalls.Call> known, List<EventCalls.Call> others, HashSet<string> listed)
    {
        var missing = known.ExceptBy(others.Select(static call => call.name), static call => call.name).Where(call => !listed.Contains(call.name)).OrderBy(static call => call.name, StringComparer.Ordinal);
        TestContext.Current.TestOutputHelper!.WriteLine(string.Join("\n  ", missing.Select(static call => $"{call.name}: {call.place}").Prepend(what)));
    }
}
