using commdef;
using pb_rtawatch;

namespace runtime.rtawatch;

/// <summary>A room in which a player shows his matches.</summary>
public sealed class RTALive
{
    public long id;
    public LIVE_STATUS status;
    public bool isClosed;
    /// <summary>The player who shows.</summary>
    public string name, title;
    public int level, score;
    public TIER tier;
    public int favoriteCount, spectatorCount;
    /// <summary>The server does not tell them yet.</summary>
    public int winCount, drawCount, loseCount;
    /// <summary>Null outside of a battle.</summary>
    public RTALiveRival? rival;

    public RTALive(LiveInfo message)
    {
        id = message.Id;
        name = message.Name;
        title = message.Title;
        level = message.Level;
        tier = message.Tier;
        score = message.Score;
        isClosed = message.Closed;
        favoriteCount = message.FavoriteCount;
        spectatorCount = message.SpectatorCount;
        update(message.Status);
    }

    public void update(LiveStatus message)
    {
        status = message.Type switch
        {
            LIVE_STATUS_TYPE.LS_IDLE => LIVE_STATUS.IDLE,
            LIVE_STATUS_TYPE.LS_MATCHING => LIVE_STATUS.MATCHING,
            LIVE_STATUS_TYPE.LS_BATTLE => LIVE_STATUS.BATTLE,
            _ => LIVE_STATUS.NONE
        };
        rival = status == LIVE_STATUS.BATTLE ? new(message.BattleRival) : null;
    }

    public static int compare(RTALive a, RTALive b) => b.score.CompareTo(a.score);
}

public sealed class RTALiveRival(LiveBattleRival message)
{
    public string name = message.Name;
    public int level = message.Level, score = message.Score;
    public TIER tier = message.Tier;
}

public sealed class RTAFavoratePlayer(FavoritePlayer message)
{
    public long id = message.Id;
    public string name = message.Name;
    public int level = message.Level;
    public TIER tier = message.Tier;
    public int score = message.Score;
    /// <summary>No favourite any more, but still in the list, so that the player can change his mind.</summary>
    public bool unfavorated;
    public long recentTime = message.RecentBattleTime;
}
