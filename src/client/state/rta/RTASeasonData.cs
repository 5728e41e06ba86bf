using commdef;
using pb_rta;
using runtime.common;

namespace runtime.rta;

public sealed class RTASeasonData
{
    public int number;
    public PHASE phase;
    /// <summary>Until the rewards are given, and until the season ends.</summary>
    public Countdown tallyTime, endTime;
    public long beginUTC;
    public RTA_SEASON_THEME theme;

    public void update(Season message)
    {
        number = message.SeasonNum;
        phase = message.Phase;
        theme = message.Theme;
        beginUTC = message.BeginUtc;
        (tallyTime, endTime) = (Runtime.time.until(message.TallyUtc), Runtime.time.until(message.EndUtc));
    }

    /// <summary>Whole days since the beginning.</summary>
    public int seasonDays => (int)((Runtime.time.utc - beginUTC) / timeutil.DAY_SECOND);
}

public sealed class RTAHistory(PVP_HISTORY_TYPE type) : PvpHistory(type)
{
    public int win, lose, draw;

    public void update(History? message)
    {
        if (message == null) return;
        tier = message.Tier;
        rank = message.Rank;
        rankRate10000 = message.RankRate10000;
        score = message.Score;
        win = message.BattleWin;
        lose = message.BattleLose;
        draw = message.BattleDraw;
    }
}

/// <summary>A player in the world ranking.</summary>
public sealed class RankUser(RankInfo message)
{
    public long userId = message.UserId;
    public string name = message.Name;
    public int level = message.Level, score = message.Score, rank = message.Rank;
    public TIER tier = message.Tier;

    public static int comparer(RankUser a, RankUser b) => a.rank.CompareTo(b.rank);
}

/// <summary>Whose replays to show. The player can choose among his favourites.</summary>
public sealed class ReplaySourceUser
{
    public long userId;
    public string name;
}
