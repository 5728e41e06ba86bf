using commdef;

namespace runtime.rta;

/// <summary>Matches between players who both are there. Before the battle they pick and ban monsters.</summary>
public sealed class Data
{
    /// <summary>Null between seasons.</summary>
    public RTASeasonData? season;
    /// <summary>The player looks for an opponent.</summary>
    public bool isFinding;
    /// <summary>Matches that bring rewards, and those that don't.</summary>
    public int invitation, invitationLesser;
    public readonly RTAHistory current = new(PVP_HISTORY_TYPE.CURRENT), best = new(PVP_HISTORY_TYPE.BEST), prev = new(PVP_HISTORY_TYPE.PREV);
    /// <summary>Who asks the player for a friendly match.</summary>
    public FriendlyInviter? friendlyInviter;
    /// <summary>Until these lists may be asked for again.</summary>
    public Countdown? monsterQueryCooldown, worldRankQueryCooldown;
    /// <summary>The monsters that the player has used this season.</summary>
    public List<RTAMonsterData> monsterList = [];
    public List<RankUser> worldRanks = [];
    /// <summary>Other players by id, as they were last asked for.</summary>
    public readonly Dictionary<long, PlayerSeasonalProfile> profiles = [];
    /// <summary>The match that is played or watched.</summary>
    public RTAMatch? match;
    /// <summary>How a duel has ended that he had left, until he reads it.</summary>
    public string? news;
    /// <summary>The rules of the match that is shown; those of the season without one.</summary>
    public RTA_SEASON_THEME theme => match?.theme ?? season?.theme ?? default;
    /// <summary>The player's own duel has begun, be it with the choice of the monsters.</summary>
    public bool isInDuel => match is { isSpectate: false, replayId: 0 };

    public int getMatchCount() => current.win + current.draw + current.lose;
}

public sealed class FriendlyInviter
{
    public long id;
    public string name;
    public Countdown endTime;
}
