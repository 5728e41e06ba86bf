using commdef;
using dbc;

namespace runtime.flashevent;

/// <summary>Quests and bounties bring points, points bring rewards and can be spent.</summary>
public sealed class FlashEventVO
{
    public int id;
    public FlasheventTemplate template;
    public int accumulatePoint, consumedPoint;
    /// <summary>What the last reward needs. Further points bring nothing.</summary>
    public int maxPoint;
    /// <summary>Until the event ends, and until the time for its rewards does.</summary>
    public Countdown endTime, rewardTime;
    /// <summary>The points whose rewards the player has.</summary>
    public List<int> collectedProgress;
    public readonly Dictionary<int, FlashQuestVO> questDict;
    /// <summary>By slot.</summary>
    public readonly Dictionary<int, FlashBountyVO> bountyDict;

    public int point => accumulatePoint - consumedPoint;

    public FlashEventVO(pb_flashevent.Flashevent message)
    {
        (id, template) = (message.Id, DBC.flashevents[message.Id]);
        accumulatePoint = message.AccumulatePoint;
        consumedPoint = message.ConsumedPoint;
        collectedProgress = [.. message.CollectProgressRewardList];
        (endTime, rewardTime) = (Runtime.time.until(message.EndUtc), Runtime.time.until(message.RewardUtc));
        questDict = DBC.flasheventQuests.Values.Where(row => row.eventId == id).ToDictionary(static row => row.id, static row => new FlashQuestVO(row));
        foreach (var quest in message.QuestList) questDict.GetValueOrDefault(quest.QuestId)?.update(quest);
        bountyDict = [];
        foreach (var bounty in Received.read(message.BountyList, bounty => new FlashBountyVO(id, bounty))) bountyDict[bounty.slot] = bounty;
        maxPoint = progressRewards.Keys.DefaultIfEmpty().Max();
    }

    Dictionary<int, FlasheventProgressReward> progressRewards => DBC.flasheventProgressRewards.GetValueOrDefault(id) ?? [];

    /// <summary>Something can be collected, bought or looked at.</summary>
    public bool hasReward() => hasProgressReward() || hasQuestReward() || hasBountyReward() || !rewardTime.expired && hasShopReward();

    public bool hasProgressReward() =>
        !rewardTime.expired && progressRewards.Keys.Any(needed => needed <= accumulatePoint && !collectedProgress.Contains(needed));

    public bool hasQuestReward() =>
        !rewardTime.expired && accumulatePoint < maxPoint
        && questDict.Values.Any(static quest => quest.canClaim && quest.collectTimes < quest.template.maxCollectCount);

    public bool hasBountyReward() =>
        !rewardTime.expired && bountyDict.Values.Any(static bounty => bounty.questId != 0 && (bounty.isNew || bounty.completed && !bounty.collected));

    /// <summary>After the event only some goods are left.</summary>
    public bool hasShopReward() => DBC.flashGoods.Values.Any(goods =>
        goods.eventId == id && (!endTime.expired || goods.limitType == SHOP_BUY_LIMIT.SBL_ACCUMULATE) && point >= goods.costPoint
        && shop.Data.isLeft(Runtime.shop.flashShopRecords, goods.id, goods.limitCount));

    /// <summary>Events that are over come last.</summary>
    public static int comparer(FlashEventVO a, FlashEventVO b) =>
        a.rewardTime.expired != b.rewardTime.expired ? (a.rewardTime.expired ? 1 : -1)
        : a.endTime.expired != b.endTime.expired ? (a.endTime.expired ? 1 : -1)
        : a.template.sortingOrder != b.template.sortingOrder ? a.template.sortingOrder - b.template.sortingOrder
        : a.id - b.id;
}
