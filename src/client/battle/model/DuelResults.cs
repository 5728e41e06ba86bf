using commdef;
using pb_common;
using runtime.rta;

namespace runtime.battle;

/// <summary>An attack in the arena. The scores are those from before it.</summary>
public sealed class ArenaResult : BattleResultBase
{
    public List<BattleLoot>? battleLoots;
    public int myScore, rivalScore, rivalLevel, scoreDelta, rivalDelta, glory;
    public string? rivalName;
    public TIER rivalTier;
    public bool isNpc;

    public ArenaResult(pb_arena.S_DUEL_RESULT message)
    {
        result = message.Result;
        scoreDelta = message.ScoreDelta;
        glory = message.Glory;
        rivalName = message.RivalName;
        rivalLevel = message.RivalLevel;
        rivalTier = message.RivalTier;
        // What one side wins the other loses, unless he has nothing left to lose.
        rivalDelta = message.HasRivalScoreDelta ? message.RivalScoreDelta : -scoreDelta;
        (myScore, rivalScore) = (message.MyScoreNow - scoreDelta, message.RivalScoreNow - rivalDelta);
    }

    public ArenaResult(pb_arena.S_NPC_RESULT message)
    {
        result = message.Result;
        isNpc = true;
        myScore = Runtime.arena?.current.score ?? 0;
        if (message.LootCount > 0) battleLoots = [.. message.LootList];
        if (!DBC.arenaNpcs.TryGetValue(message.NpcId, out var npc)) return;
        rivalName = npc.name;
        rivalLevel = npc.level;
        rivalScore = npc.score;
        rivalTier = npc.tier;
        glory = result == BATTLE_RESULT.BR_WIN ? npc.rewardGlory : 0;
    }
}

public sealed class AiarenaResult : BattleResultBase
{
    public int rivalLevel, glory;
    public string rivalName;
    public TIER rivalTier;

    public AiarenaResult(pb_aiarena.S_BATTLE_RESULT message)
    {
        result = message.Result;
        rivalName = message.RivalName;
        rivalLevel = message.RivalLevel;
        rivalTier = message.RivalTier;
        glory = message.Point;
    }
}

/// <summary>A live match. Its first player is the one from whose side it was seen.</summary>
public sealed class RTAResult : BattleResultBase
{
    public RTAResultPlayer player1, player2;
    public int rtaPoint;

    public bool has(long userId) => player1.id == userId || player2.id == userId;
    public RTAResultPlayer winner => result == BATTLE_RESULT.BR_WIN ? player1 : player2;

    public RTAResult(pb_rta.S_LADDER_RESULT message, long viewerId) : this(message.Player1, message.Player2, viewerId, message.WinnerUser) => rtaPoint = message.RtaPoint;
    public RTAResult(pb_rta.S_SPECTATE_RESULT message, long viewerId) : this(message.Player1, message.Player2, viewerId, message.WinnerUser) { }

    RTAResult(pb_rta.ResultPlayer first, pb_rta.ResultPlayer second, long viewerId, long winnerId)
    {
        if (viewerId != first.UserId) (first, second) = (second, first);
        (player1, player2) = (new(first), new(second));
        decide(winnerId);
    }

    public RTAResult(RTAMatch match, long winnerId)
    {
        var (own, other) = match.player1.userId == match.viewerId ? (match.player1, match.player2) : (match.player2, match.player1);
        (player1, player2) = (new(own), new(other));
        decide(winnerId);
    }

    void decide(long winnerId) => result = winnerId == player1.id ? BATTLE_RESULT.BR_WIN : winnerId == player2.id ? BATTLE_RESULT.BR_LOSE : BATTLE_RESULT.BR_NONE;
}

public sealed class RTAResultPlayer
{
    public long id;
    public string name;
    public int level, scoreNow, scoreDelta;
    public TIER tier;

    public RTAResultPlayer(pb_rta.ResultPlayer player)
    {
        id = player.UserId;
        name = player.Name;
        level = player.Level;
        tier = player.Tier;
        (scoreNow, scoreDelta) = (player.ScoreNow, player.ScoreDelta);
    }

    public RTAResultPlayer(RTAPlayer player)
    {
        id = player.userId;
        name = player.name;
        tier = player.tier;
        scoreNow = player.score;
    }
}
