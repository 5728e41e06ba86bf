using commdef;
using dbc;
using runtime.common;

namespace runtime.rtawatch;

/// <summary>A match that is over. The viewer's side comes first.</summary>
public sealed class RTAReplay
{
    /// <summary>0 if there is nothing to watch.</summary>
    public long replayId;
    public RTA_SEASON_THEME theme;
    public long utc;
    public RTAReplayCamp camp1, camp2;
    public long winnerId, firstPickId;
    public RTA_BATTLE_TYPE type;

    /// <param name="viewerId">0 for whoever picked first.</param>
    public RTAReplay(pb_rtawatch.Replay message, long viewerId)
    {
        theme = message.Theme;
        utc = message.Utc;
        type = message.Type;
        replayId = Replays.available(message.Id, message.Utc);
        (winnerId, firstPickId) = (message.WinnerId, message.FirstPickPlayer);
        // A player bans a monster of the other one.
        camp1 = new(message.Player1, message.Player2.BanSlot);
        camp2 = new(message.Player2, message.Player1.BanSlot);
        if (camp2.id == (viewerId == 0 ? firstPickId : viewerId)) (camp1, camp2) = (camp2, camp1);
    }

    public static int compare(RTAReplay c1, RTAReplay c2) => c2.utc.CompareTo(c1.utc);
}

public sealed class RTAReplayCamp
{
    /// <summary>The player.</summary>
    public long id;
    public string name;
    public int level;
    public TIER tier;
    public int score;
    public RTAReplayMonster[] formation;
    /// <summary>From 1; 0 for none. The opponent chose the banned one.</summary>
    public int banSlot, leaderSlot, reserveSlot;
    public int scoreDelta;

    public RTAReplayCamp(pb_rtawatch.ReplayPlayer message, int bannedSlot)
    {
        id = message.Id;
        name = message.Name;
        level = message.Level;
        score = message.Score;
        tier = message.Tier;
        banSlot = bannedSlot;
        leaderSlot = message.LeaderSlot;
        reserveSlot = message.ReserveSlot;
        scoreDelta = message.ScoreDelta;
        formation = [.. message.MonsterList.Select((monster, i) => new RTAReplayMonster(monster)
        {
            slot = i + 1,
            isBanned = i + 1 == banSlot,
            isLeader = i + 1 == leaderSlot,
            isReserve = i + 1 == reserveSlot
        })];
    }
}

public sealed class RTAReplayMonster(pb_rtawatch.ReplayMonster message)
{
    public int templateId = message.Template;
    public MonsterTemplate template = DBC.monsters[message.Template];
    public int level = message.Level, star = message.Star, talentStar = message.TalentStar;
    public bool isLeader, isBanned, isReserve;
    /// <summary>From 1.</summary>
    public int slot;
}
