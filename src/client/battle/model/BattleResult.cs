using commdef;
using runtime.loot;

namespace runtime.battle;

/// <summary>How a battle has ended. None of both is a draw, or a split in two rounds.</summary>
public abstract class BattleResultBase { public BATTLE_RESULT result; }

/// <summary>The end of a battle against the game.</summary>
public sealed class BattleResult : BattleResultBase
{
    public pb_common.LootBase lootBase;
    public List<LootItem> loots;
    /// <summary>There is something that the player has not been shown yet.</summary>
    public bool hasLoot;
    public int clearMs;
    /// <summary>Which one it was when several battles follow each other.</summary>
    public int number;
    /// <summary>The damage to the boss of a rift, and what it is worth.</summary>
    public int score;
    public RIFT_RANK rank;

    public BattleResult(pb_common.BattleResult message)
    {
        result = message.Result;
        lootBase = message.LootBase;
        clearMs = message.ClearMs;
        number = message.Number;
        (score, rank) = (message.RiftScore, message.RiftRank);
        loots = Received.read(message.LootList, static loot => new LootItem(loot));
        hasLoot = loots.Count > 0;
    }

}

public sealed class GuildbossResult : BattleResultBase
{
    /// <summary>0 if all went well.</summary>
    public int error;
    public int damage;
    public bool isTest;

    public GuildbossResult() => result = BATTLE_RESULT.BR_WIN;
}

/// <summary>A battle that counts for nothing.</summary>
public sealed class TestResult : BattleResultBase
{
    public TestResult(bool win) => result = win ? BATTLE_RESULT.BR_WIN : BATTLE_RESULT.BR_LOSE;
}

public sealed class SpectateResult : BattleResultBase
{
    public SpectateResult(BATTLE_RESULT result) => this.result = result;
}

public sealed class FriendlyResult : BattleResultBase
{
    public FriendlyResult(BATTLE_RESULT result) => this.result = result;
}

/// <summary>A stored battle has come to its end.</summary>
public sealed class ReplayResult;

/// <summary>A line of the summary after several battles.</summary>
public sealed class RepeatedRecord
{
    public int clearMs, number;
    public bool isWin;
}

public sealed class RepeatedRiftRecord
{
    public int damage, number, clearMs;
    public RIFT_RANK rank;
    public bool isWin;
}
