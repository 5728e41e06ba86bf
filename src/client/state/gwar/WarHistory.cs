/*
 * Turns the server's guild war messages into client state. WarHistory lives on and is overwritten
 * in place by update, whereas the other classes copy their message once, while they are
 * constructed. LastWarInfo passes the members' contributions through MemberContri.ranked together
 * with the guild's total, and WarLog brings its own order for sorting.
 */
using commdef;
using pb_guildwar;
using runtime.common;
using runtime.guild;

namespace runtime.gwar;

public sealed class WarHistory(PVP_HISTORY_TYPE type) : PvpHistory(type)
{
    /// <summary>Wars.</summary>
    public int win, lose, draw;

    public void update(History? message)
    {
        // Without a message the earlier values stay; nothing is set back to 0.
        if (message == null) return;
        tier = message.Tier;
        rank = message.Rank;
        rankRate10000 = message.RankRate10000;
        score = message.Score;
        win = message.WarWin;
        lose = message.WarLose;
        draw = message.WarDraw;
    }
}

/// <summary>What the members did in the guild's last war.</summary>
public sealed class LastWarInfo(LastContribution message)
{
    public int totalPoint = message.TotalPoint;
    public List<MemberContri> contris = MemberContri.ranked(message.ContributionList.Select(static member => new MemberContri(member)), message.TotalPoint);
}

/// <summary>A guild in the ranking.</summary>
public sealed class GwarRank(GuildRank message)
{
    public int rank = message.Rank;
    public string name = message.GuildName;
    public TIER tier = message.Tier;
    public int score = message.Score;
    public long id = message.Id;
}

/// <summary>A past war.</summary>
public sealed class WarLog(LogWarSummary message)
{
    public string opponentName = message.OpponentGuildName;
    public WAR_RESULT result = message.Result;
    public long utc = message.Time;
    public int scoreDelta = message.ScoreDelta;
    public TIER opponentTier = message.OpponentGuildTier, guildTier = message.GuildTier;
    /// <summary>What was left of the keeps.</summary>
    public int myHpRate = message.MyHpRate, opponentHpRate = message.OpponentHpRate;

    /// <summary>
    /// The operands are swapped to put the newest war first: utc 200 comes before 100. CompareTo
    /// also avoids squeezing a difference of two longs into an int.
    /// </summary>
    public static int comparer(WarLog a, WarLog b) => b.utc.CompareTo(a.utc);
}
