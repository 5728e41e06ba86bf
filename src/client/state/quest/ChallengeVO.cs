using dbc;

namespace runtime.quest;

public sealed class ChallengeVO
{
    public int id, battlepassId;
    public ChallengeTemplate template;
    /// <summary>For everybody, and for those who bought the pass.</summary>
    public ChallengeRewardVO freeReward, payReward;
    /// <summary>The server says so; and the same for the few that the client watches itself.</summary>
    public bool isServerComplete, isClientComplete;

    public ChallengeVO(int id)
    {
        (this.id, template) = (id, DBC.challenges[id]);
        (freeReward, payReward) = (new(id, template.rewardFree), new(id, template.rewardBattlepass));
    }

    public bool isComplete => freeReward.claimed || payReward.claimed || (template.isClientCondition ? isClientComplete : isServerComplete);
}

public sealed class ChallengeRewardVO(int challengeId, ChallengeReward template)
{
    public int challengeId = challengeId;
    public ChallengeReward template = template;
    public bool claimed;
}

/// <summary>A group of challenges. The counts follow from them and are set by whoever changes one.</summary>
public sealed class BattlepassVO
{
    public int id;
    /// <summary>The player has bought the pass.</summary>
    public bool paymentActive;
    public BattlepassTemplate template;
    /// <summary>Rewards that wait: those for everybody and those for buyers.</summary>
    public int freeRewardCount, paymentRewardCount;
    public int completeCount, totalCount;
    /// <summary>Some open with a challenge of another pass.</summary>
    public bool isUnlock;

    public bool isAllComplete => completeCount == totalCount;
}
