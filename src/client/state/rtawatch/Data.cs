using pb_rtawatch;

namespace runtime.rtawatch;

/// <summary>Live rooms and replays of the real-time arena.</summary>
public sealed class Data
{
    /// <summary>The player shows his own matches.</summary>
    public bool inBroadcast;
    /// <summary>The player's own room, or the one that he is in.</summary>
    public RTALive? room;
    public RTALivesCache? livesGuild, livesFavorate, livesRecommend;
    /// <summary>By template.</summary>
    public readonly Dictionary<int, RTAReplaysCache> replaysByMonster = [];
    public readonly Dictionary<long, RTAReplaysCache> replaysByUser = [];
    public RTAReplaysCache? replaysGuild, replaysFavorate, replaysRecommend;
    /// <summary>Null until they have been asked for.</summary>
    public List<RTAFavoratePlayer>? favoratePlayers;

    public RTALivesCache? getLives(LIVE_SOURCE source) => source switch
    {
        LIVE_SOURCE.LS_RECOMMEND => livesRecommend ??= new(source),
        LIVE_SOURCE.LS_FAVORATE => livesFavorate ??= new(source),
        LIVE_SOURCE.LS_GUILD => livesGuild ??= new(source),
        _ => null
    };

    public RTAReplaysCache? getReplay(REPLAY_SOURCE source, long userId, int monsterTemplateId) => source switch
    {
        REPLAY_SOURCE.RS_RECOMMEND => replaysRecommend ??= new(source),
        REPLAY_SOURCE.RS_FAVORATE => replaysFavorate ??= new(source),
        REPLAY_SOURCE.RS_GUILD => replaysGuild ??= new(source),
        REPLAY_SOURCE.RS_USER => replaysByUser.GetValueOrDefault(userId) ?? (replaysByUser[userId] = new(source) { userId = userId }),
        REPLAY_SOURCE.RS_MONSTER => replaysByMonster.GetValueOrDefault(monsterTemplateId)
            ?? (replaysByMonster[monsterTemplateId] = new(source) { monsterTemplateId = monsterTemplateId }),
        _ => null
    };

    public bool isFav(long userId) => favoratePlayers?.Exists(player => player.id == userId && !player.unfavorated) == true;
}

/// <summary>What was asked for lately is shown again.</summary>
public sealed class RTALivesCache(LIVE_SOURCE source)
{
    public readonly LIVE_SOURCE source = source;
    public readonly Countdown cooldown = new(0);
    public readonly List<RTALive> list = [];
}

public sealed class RTAReplaysCache(REPLAY_SOURCE source)
{
    public readonly REPLAY_SOURCE source = source;
    /// <summary>Only for the replays of a player, and only for those of a monster.</summary>
    public long userId;
    public int monsterTemplateId;
    public readonly Countdown cooldown = new(0);
    public readonly List<RTAReplay> list = [];
}
