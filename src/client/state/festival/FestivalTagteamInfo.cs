/*
 * Tracks the highest cleared stage and the collected rewards of a tag-team battle. The constructor
 * builds one entry per table row, and each update works out the flags of all entries anew from the
 * message.
 */
using dbc;

namespace runtime.festival;

/// <summary>A ladder of stages, each with a reward.</summary>
public sealed class FestivalTagteamInfo
{
    /// <summary>The highest one.</summary>
    public int clearedStage;
    public List<int> collectedStages;
    public readonly List<TagteamRewardVO> rewards;

    public FestivalTagteamInfo(pb_festival.FestivalTagteamBattle message)
    {
        rewards = [.. (DBC.festivalTagteamRewards.GetValueOrDefault(message.Id) ?? []).Values.Select(static row => new TagteamRewardVO(row))];
        // Ascending by stage, so getRuneType finds the lowest stage that has a rune type.
        rewards.Sort(TagteamRewardVO.compare);
        update(message);
    }

    public void update(pb_festival.FestivalTagteamBattle message)
    {
        (clearedStage, collectedStages) = (message.ClearStage, [.. message.CollctedStageList]);
        // With stage 3 cleared, stages 1 to 3 count as cleared; collected depends on the sent list
        // alone.
        foreach (var reward in rewards)
            (reward.cleared, reward.collected) = (clearedStage >= reward.template.stage, collectedStages.Contains(reward.template.stage));
    }

    /// <summary>The kind of runes to win; 0 for none.</summary>
    public int getRuneType() => rewards.Select(static reward => reward.template.rewardRuneType).FirstOrDefault(static type => type != 0);
}

public sealed class TagteamRewardVO(FestivalTagteamReward row)
{
    public FestivalTagteamReward template = row;
    public bool collected, cleared;

    public static int compare(TagteamRewardVO a, TagteamRewardVO b) => a.template.stage - b.template.stage;
}
