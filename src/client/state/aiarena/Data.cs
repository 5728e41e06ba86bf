using pb_aiarena;

namespace runtime.aiarena;

/// <summary>In each war the player attacks every one of some rivals once. Teams fight by themselves.</summary>
public sealed class Data
{
    /// <summary>The player's defence: ids by position, 0 where nobody stands.</summary>
    public int[] defenseFormation = [];
    public readonly AiaHistory current = new(PVP_HISTORY_TYPE.CURRENT), prev = new(PVP_HISTORY_TYPE.PREV);
    public Countdown phaseRemain = new(0);
    public GLOBAL_PHASE phase;
    /// <summary>They pay for rewards.</summary>
    public int point;
    /// <summary>Null without a war.</summary>
    public AiarenaInfo? info;
    public AiarenaRewardData rewardData = new();
    /// <summary>In the order in which they are claimed.</summary>
    public List<AiarenaRewardVO> rewards = [];

    /// <summary>How many rivals are left to attack.</summary>
    public int invitation => info?.users.Count(static user => !user.alreadyAttacked) ?? 0;

    /// <summary>After a change of the counters or the points. Points go to the first reward that costs some, and the rest to the next.</summary>
    public void updateRewards()
    {
        int left = point;
        foreach (var reward in rewards)
        {
            reward.updateProgress(rewardData);
            if (reward.template.costPoint < 1 || reward.isClaimed) continue;
            reward.curValue = Math.Min(left, reward.template.costPoint);
            left = Math.Max(0, left - reward.template.costPoint);
        }
    }
}
