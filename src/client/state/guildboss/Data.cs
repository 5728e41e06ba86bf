using pb_guildboss;

namespace runtime.guildboss;

/// <summary>The bosses that the guild fights together in a week.</summary>
public sealed class Data
{
    public GLOBAL_PHASE phase;
    public Countdown? phaseEnd;
    /// <summary>Attacks that the player has bought this week.</summary>
    public int buyCount;
    int _remainChance;
    public readonly Dictionary<int, GuildbossData> bosses = [];
    /// <summary>What the members have done to each boss, as far as it was asked for.</summary>
    public readonly Dictionary<int, GbossSummaryList> records = [];
    /// <summary>Null for a guild that has not fought yet.</summary>
    public LastWarInfo? last;

    /// <summary>Attacks that the player has left. Before the week begins there are none.</summary>
    public int remainChance
    {
        get => phase is GLOBAL_PHASE.GP_WAR or GLOBAL_PHASE.GP_WEEK_TALLY ? _remainChance : 0;
        set => _remainChance = Received.count(value);
    }
}
