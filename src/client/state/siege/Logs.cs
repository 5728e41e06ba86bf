/*
 * Turns the server's siege messages into the battle logs, past wars and ranking rows that the
 * client keeps. SiegeBattleLog and WarSummary copy their message in the constructor, and each has
 * a comparison that puts the newest first. The two classes that hold logs pair them with a
 * Countdown that starts at 0.
 */
using commdef;
using runtime.common;

namespace runtime.siege;

/// <summary>The attacks of a member.</summary>
public sealed class SiegeBattleRecord
{
    public Countdown queryTimeout = new(0);
    public List<SiegeBattleLog> logs = [];
}

/// <summary>The attacks on a defence.</summary>
public sealed class DefLogResult
{
    public long userId;
    public int formationId;
    /// <summary>Null until they have been asked for.</summary>
    public List<SiegeBattleLog>? logs;
    public Countdown cooldown = new(0);
}

public sealed class SiegeBattleLog : GuildBattleLog
{
    public int myCampId, attackerCampId, defenserCampId, keepId;

    public SiegeBattleLog(pb_siege.BattleLog message, bool isDefense)
    {
        keepId = message.KeepId;
        attackerName = message.AttackerName;
        defenserName = message.DefenserName;
        time = message.Time;
        isDefenseLog = isDefense;
        myCampId = message.MyCampId;
        attackerCampId = message.AttackerCamp;
        defenserCampId = message.DefenserCamp;
        attackWin = message.AttackerWin;
        // Reads the time field, so it must stay below the line that sets it.
        replayId = Replays.available(message.ReplayId, time);
        // False for a fight between the other two camps: for a player in camp 1, 2 against 3 is
        // unrelated, 3 against 1 is related.
        myGuildRelated = myCampId == defenserCampId || myCampId == attackerCampId;
        keep(message.AttackFormationList, message.DefenseFormationList);
    }

    public static int compare(SiegeBattleLog a, SiegeBattleLog b) => b.time.CompareTo(a.time);
}

/// <summary>How a past war ended.</summary>
public sealed class WarSummary
{
    /// <summary>The player's guild first.</summary>
    public List<Camp> guilds;
    public long utc;

    public WarSummary(pb_siege.LogSiegeSummary message)
    {
        utc = message.Time;
        guilds = [.. message.GuildList.Select(static guild =>
        {
            // An entry without Camp is read from CampEscape, the form for guilds that left the
            // war.
            var camp = guild.HasCamp ? new Camp(guild.Camp) : new Camp(guild.CampEscape);
            camp.place = guild.Rank;
            return camp;
        })];
        // Stays 0 if the player's guild is not listed; then nobody is blue, camp 1 turns red and
        // camps 2 and 3 yellow. For a player in camp 3, camp 1 is red and camp 2 yellow.
        int myCampId = guilds.FindLast(static camp => camp.guildId == Runtime.guild.id)?.campId ?? 0;
        foreach (var camp in guilds) camp.campType = (SIEGE_CAMP)SiegeHelper.getCampType(myCampId, camp.campId);
        guilds.Sort(Camp.compare);
    }

    public static int comparer(WarSummary a, WarSummary b) => b.utc.CompareTo(a.utc);
}

/// <summary>A guild in the ranking.</summary>
public sealed class SiegeRank(pb_siege.GuildRank message)
{
    public long id = message.Id;
    public int rank = message.Rank;
    public string name = message.GuildName;
    public TIER tier = message.Tier;
    public int score = message.Score;
}
