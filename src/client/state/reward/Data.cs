namespace runtime.reward;

/// <summary>Rewards that come again and again, and how the last seasons have ended.</summary>
public sealed class Data
{
    /// <summary>Null until the server has sent it.</summary>
    public PunchinInfo? punchin;
    /// <summary>Null for a season without a result.</summary>
    public GwarTally? gwar;
    public ArenaTally? arena;
    public SiegeTally? siege;
    public GbossTally? guildboss;
    public RtaTally? rta;
    /// <summary>Events stay after their end, until the next login.</summary>
    public readonly OrderedDictionary<int, CheckinInfo> checkins = [];
    public bool accountLinkClaimed;
    /// <summary>Rewards for visiting a page: those received, and those whose page was opened since the start.</summary>
    public readonly List<int> claimedUrlRewards = [], viewedUrlRewards = [];

    public CheckinInfo? getCheckin(int id) => checkins.GetValueOrDefault(id);
    public bool hasCheckinReward() => checkins.Values.Any(static checkin => checkin.hasUnclaimed());
    public CheckinInfo? getUnwatchedCheckin() => checkins.Values.FirstOrDefault(static checkin => !checkin.watched && checkin.hasUnclaimed());

    public int getUnclaimedURLCount() =>
        DBC.urlRewards.Values.Count(row => row.server == Config.server?.region && !claimedUrlRewards.Contains(row.id));
}

/// <summary>The calendar of logins.</summary>
public sealed class PunchinInfo(pb_reward.Punchin message)
{
    /// <summary>The day reached.</summary>
    public int date = message.Day;
    public Countdown resetTime = Runtime.time.until(message.ResetUtc);
    /// <summary>This login has brought the day, and its reward is to be shown.</summary>
    public bool firstLogin = message.PunchinNow;
}

/// <summary>An event that rewards each day of presence.</summary>
public sealed class CheckinInfo(pb_reward.Checkin message)
{
    public int id = message.Id;
    public dbc.CheckinTemplate template = DBC.checkins[message.Id];
    /// <summary>The day reached.</summary>
    public int day = message.Day;
    public Countdown endTime = Runtime.time.until(message.EndUtc);
    readonly bool ends = message.HasEndUtc;
    public readonly HashSet<int> collectedDays = [.. message.CollectedDayList];
    /// <summary>Its window was open since the start.</summary>
    public bool watched;

    public bool dayClaimed(int day) => collectedDays.Contains(day);

    /// <summary>After the end, what is left comes by mail.</summary>
    public bool hasUnclaimed()
    {
        if (ends && endTime.expired) return false;
        for (int i = 1; i <= day; i++)
            if (!dayClaimed(i)) return true;
        return false;
    }

    /// <summary>The place of the first reward to collect, or of the last one reached.</summary>
    public int getFirstIndex()
    {
        if (template.rewards is not { } rewards) return 0;
        int reached = rewards.TakeWhile(reward => reward.day <= day).Count();
        int open = rewards.FindIndex(0, reached, reward => !dayClaimed(reward.day));
        return open >= 0 ? open : Math.Max(0, reached - 1);
    }
}
