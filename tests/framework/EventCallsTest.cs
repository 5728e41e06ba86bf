namespace tests.framework;

/// <summary>An event that carries something else than its listener wants is an error only when it is raised; this finds it before.</summary>
public sealed class EventCallsTest
{
    /// <summary>Nobody needs them yet, but who adds a window may want to hear of them.</summary>
    static readonly string[] unheard =
    [
        "AddictionNotification.MONTH_COST_CHANGE", "AddictionNotification.REALINFO_CHANGE", "AutopickEvent.SELECT_RUNE_TYPE", "BattleEvent.TERRAIN_INIT",
        "BattleNotification.START_BATTLE",
        "ChatNotification.GUILD_LEAVED", "ChatNotification.UNREAD_TICKET_UPDATE", "CraftNotification.MAKE_RUNE_RESULT",
        "GameEvent.SERVER_DISCONNECT",
        "GetItemNotification.RTA_SHOP", "GwarNotification.DEFENSE_SETTED", "GwarNotification.HISTORY_UPDATE", "LoopeventNotification.RP_RESETED",
        "MonsterNotification.REMOVE", "RelicNotification.MARKED",
        "ReligeonNotification.PROGRESS_UPDATE", "RuneEvent.DRAG_ATTR", "RuneEvent.DROP_ATTR", "SiegeNotification.MEMBER_REFRESH", "SocialNotification.QUEST_COMPLETE",
    ];

    /// <summary>Nobody asks for this yet, but who adds a button may.</summary>
    static readonly string[] unraised =
    [
        "BattleEvent.BRING_FOREGROUND", "ChatNotification.SYSTEM_NOTIFY", "GetItemNotification.INVITE",
        "GetItemNotification.PICKING", "GetItemNotification.PICKING_LIST",
        "MonsterEvent.CHECK_TEMPLATE", "RTAEvent.PRACTISE_TIMEOUT", "TowerEvent.SELECT_FLOOR",
        "UserEvent.INSUFFICIENT_ACTIVEPOINT", "UserEvent.QUERY_DETAIL", "UserNotification.REPORTED",
    ];

    [Fact]
    public void all_events_fit_those_who_hear_them()
    {
        var calls = new EventCalls(Path.Combine(Project.folder, "src", "client"));
        Assert.True(calls.raised.Count > 500 && calls.heard.Count > 500, $"Only {calls.raised.Count} calls raise events, and {calls.heard.Count} hear them.");
        string[] alone = [.. missing(calls.raised, calls.heard, [.. unheard, .. calls.listed]).Select(static call => $"Nobody hears {call.name} of {call.place}"),
            .. missing(calls.heard, calls.raised, [.. unraised, .. calls.listed, .. calls.handed]).Select(static call => $"Nobody raises {call.name} for {call.place}")];
        Assert.True(alone.Length == 0, string.Join('\n', alone));

        var heard = calls.heard.ToLookup(static call => call.name);
        string[] wrong = [.. from raise in calls.raised
                             from hear in heard[raise.name]
                             where !EventCalls.fits(raise, hear)
                             select $"{raise.name} carries ({string.Join(", ", raise.types!)}) in {raise.place}, but {hear.place} wants ({string.Join(", ", hear.types!)})"];
        Assert.True(wrong.Length == 0, string.Join('\n', wrong));
    }

    static IEnumerable<EventCalls.Call> missing(List<EventCalls.Call> known, List<EventCalls.Call> others, HashSet<string> fine) =>
        known.ExceptBy(others.Select(static call => call.name), static call => call.name).Where(call => !fine.Contains(call.name));
}
