/*
 * Tracks how far the player has come towards the rewards of a war. AiarenaRewardData holds the
 * counters, filled by a full message and then by partial updates; each AiarenaRewardVO turns them
 * into its curValue and maxValue in updateProgress. Data.updateRewards calls that for the whole
 * list and shares out the points, so it must run after the counters or the points change.
 */
using commdef;
using dbc;

namespace runtime.aiarena;

/// <summary>What rewards are given for.</summary>
public sealed class AiarenaRewardData
{
    /// <summary>The next reward to claim, from 1.</summary>
    public int number = 1;
    public int attackWinStreak, attackWin, defenseWin;
    /// <summary>The fewest own turns of a won attack; 0 while there is none.</summary>
    public int attackWinMinTurn;
    /// <summary>Attacks won with all monsters alive.</summary>
    public int attackWinWithoutDie;

    public AiarenaRewardData() { }

    public AiarenaRewardData(pb_aiarena.RewardData message)
    {
        // The message carries the last reward claimed, so 3 becomes 4, the next one.
        number = message.Number + 1;
        attackWinStreak = message.AttackWinStreak;
        attackWin = message.AttackWinCount;
        defenseWin = message.DefenseWinCount;
        (attackWinMinTurn, attackWinWithoutDie) = (message.AttackWinMinTurn, message.AttackWithoutDieCount);
    }

    public void reset()
    {
        number = 1;
        attackWinStreak = attackWin = defenseWin = attackWinMinTurn = attackWinWithoutDie = 0;
    }

    /// <summary>
    /// Takes over only the fields that are present; without the checks an absent one would read as
    /// its default and wipe a counter.
    /// </summary>
    public void update(pb_aiarena.S_REWARD_UPDATE message)
    {
        if (message.HasNumber) number = message.Number + 1;
        if (message.HasAttackWinStreak) attackWinStreak = message.AttackWinStreak;
        if (message.HasAttackWinCount) attackWin = message.AttackWinCount;
        if (message.HasDefenseWinCount) defenseWin = message.DefenseWinCount;
        if (message.HasAttackWinMinTurn) attackWinMinTurn = message.AttackWinMinTurn;
        if (message.HasAttackWithoutDieCount) attackWinWithoutDie = message.AttackWithoutDieCount;
    }
}

/// <summary>A reward, either for something done or for points.</summary>
public sealed class AiarenaRewardVO(AiarenaReward row)
{
    public int number = row.number;
    public AiarenaReward template = row;
    public int curValue, maxValue = row.costPoint > 0 ? row.costPoint : row.conditionParam;
    public bool isClaimed;
    string? _description;

    /// <summary>
    /// Does not tell whether the reward can still be claimed. A claimed one that costs points gets
    /// none in Data.updateRewards and stays at 0, so it is not completed; ask isClaimed too.
    /// </summary>
    public bool completed => curValue >= maxValue;
    public string name => DBC.aiarenaConditions.GetValueOrDefault(template.conditionType)?.name ?? "";
    public string description => _description ??= strutil.param(
        DBC.aiarenaConditions.GetValueOrDefault(template.conditionType)?.description, template.costPoint > 0 ? template.costPoint : template.conditionParam);

    /// <summary>For a reward that costs points, these come afterwards: they are shared among all.</summary>
    public void updateProgress(AiarenaRewardData data)
    {
        // With data.number at 4, rewards 1 to 3 are claimed and 4 is not.
        isClaimed = number < data.number;
        (int progress, maxValue) = template.costPoint > 0 ? (0, template.costPoint) : template.conditionType switch
        {
            AIARENA_CONDITION.AACD_ATTACK_WIN_STREAK => (data.attackWinStreak, template.conditionParam),
            AIARENA_CONDITION.AACD_ATTACK_WIN_WITHOUT_DIE_COUNT => (data.attackWinWithoutDie, template.conditionParam),
            AIARENA_CONDITION.AACD_ATTACK_WIN_COUNT => (data.attackWin, template.conditionParam),
            AIARENA_CONDITION.AACD_DEFENSE_WIN_COUNT => (data.defenseWin, template.conditionParam),
            AIARENA_CONDITION.ACCD_ATTACK_WIN_IN_X_MY_TURN =>
                (data.attackWinMinTurn > 0 && data.attackWinMinTurn <= template.conditionParam ? 1 : 0, 1),
            _ => (curValue, template.costPoint)
        };
        // Capped, so 7 wins for a goal of 5 show as 5 of 5. For a win within 10 turns, a best of 8
        // gives 1 of 1, and 0, no win yet, gives 0 of 1. A reward that costs points leaves here
        // with 0.
        curValue = Math.Min(progress, maxValue);
    }
}
