using pb_flashevent;
using protocol;
using server.game;
using server.modules.monsters;
using server.modules.quests;
using Bounty = pb_flashevent.S_BOUNTY_COLLECT.Types.ERROR_CODE;
using Exchange = pb_flashevent.S_BOUNTY_REFRESH.Types.ERROR_CODE;
using Quest = pb_flashevent.S_QUEST_COLLECT.Types.ERROR_CODE;
using Step = pb_flashevent.S_PROGRESS_COLLECT.Types.ERROR_CODE;

namespace server.modules.events;

/// <summary>The events of a week. The one before may still have rewards, and the next one is announced before it begins.</summary>
sealed class FlasheventModule(Random random) : IServerModule
{
    public void register(Router router)
    {
        router.on<C_QUEST_COLLECT>(collectQuest);
        router.on<C_PROGRESS_COLLECT>(collectStep);
        router.on<C_BOUNTY_COLLECT>(collectBounty);
        router.on<C_BOUNTY_REFRESH>(exchange);
        FlashShop.register(router);
    }

    public IEnumerable<Message> initial(Player player)
    {
        yield return FlashEvents.told(player);
    }

    public void arrive(Player player) => FlashEvents.renew(player);
    public void tick(Player player) => FlashEvents.renew(player);
    public void follow(Player player) => FlashEvents.tell(player);

    static S_QUEST_COLLECT collectQuest(Player player, C_QUEST_COLLECT request)
    {
        if (!DBC.flasheventQuests.TryGetValue(request.QuestId, out var row)) throw new Refused(Quest.QUEST_NOT_EXISTS);
        var flash = FlashEvents.find(player, row.eventId) ?? throw new Refused(Quest.WRONG_TIME);
        int place = flash.QuestList.ToList().FindIndex(quest => quest.QuestId == row.id);
        var quest = flash.GetQuest(place);
        if (quest.CollectTimes >= row.maxCollectCount) throw new Refused(Quest.MAX_COUNT_LIMIT);
        if (quest.CurrentValue < row.condition.count * (quest.CollectTimes + 1)) throw new Refused(Quest.NOT_COMPLETE);
        FlashEvents.change(player, flash.Id, state => state.SetQuest(place, quest.ToBuilder().SetCollectTimes(quest.CollectTimes + 1)));
        FlashEvents.gain(player, flash.Id, row.rewardPoint);
        FlashEvents.tell(player);
        return S_QUEST_COLLECT.CreateBuilder().SetQuestId(row.id).Build();
    }

    static S_PROGRESS_COLLECT collectStep(Player player, C_PROGRESS_COLLECT request)
    {
        var flash = FlashEvents.find(player, request.EventId) ?? throw new Refused(Step.NO_EVENT);
        if (DBC.flasheventProgressRewards.GetValueOrDefault(flash.Id)?.GetValueOrDefault(request.Point) is not { } step)
            throw new Refused(Step.PROGRESS_REWARD_NOT_EXISTS);
        if (flash.AccumulatePoint < step.point) throw new Refused(Step.NOT_COMPLETE);
        if (flash.CollectProgressRewardList.Contains(step.point)) throw new Refused(Step.ALREADY_COLLECTED);
        var answer = S_PROGRESS_COLLECT.CreateBuilder().SetEventId(flash.Id).SetPoint(step.point);
        if (FlashEvents.choice(step) is { Length: > 0 } monsters)
        {
            if (!monsters.Contains(request.Param)) throw new Refused(Step.INVALID_PARAM);
            var body = MonsterRecords.body(request.Param);
            Leavings.take(player, body);
            answer.SetMonster(body);
        }
        else Prizes.give(player, FlashEvents.reward(player, step));
        FlashEvents.change(player, flash.Id, state => state.AddCollectProgressReward(step.point));
        FlashEvents.tell(player);
        return answer.Build();
    }

    /// <summary>Its points come after the answer: the client leaves them out as soon as it knows that the way is complete.</summary>
    static S_BOUNTY_COLLECT collectBounty(Player player, C_BOUNTY_COLLECT request)
    {
        var flash = FlashEvents.find(player, request.EventId) ?? throw new Refused(Bounty.NO_EVENT);
        int place = flash.BountyList.ToList().FindIndex(bounty => bounty.Slot == request.Slot);
        if (place < 0) throw new Refused(Bounty.INVALID_SLOT);
        var bounty = flash.GetBounty(place);
        if (!DBC.flasheventBounties.TryGetValue(bounty.QuestId, out var row)) throw new Refused(Bounty.QUEST_NOT_EXISTS);
        if (bounty.Collected) throw new Refused(Bounty.ALREADY_COLLECTED);
        if (bounty.CurrentValue < row.condition.count) throw new Refused(Bounty.NOT_COMPLETE);
        Prizes.give(player, row.reward);
        FlashEvents.change(player, flash.Id, state => state.SetBounty(place, bounty.ToBuilder().SetCollected(true)));
        FlashEvents.tell(player);
        FlashEvents.gain(player, flash.Id, row.rewardPoint);
        return S_BOUNTY_COLLECT.CreateBuilder().SetQuestId(row.id).Build();
    }

    S_BOUNTY_REFRESH exchange(Player player, C_BOUNTY_REFRESH request)
    {
        var flash = FlashEvents.find(player, request.EventId) ?? throw new Refused(Exchange.NO_EVENT);
        if (Now.seconds >= flash.EndUtc) throw new Refused(Exchange.WRONG_TIME);
        int place = flash.BountyList.ToList().FindIndex(bounty => bounty.Slot == request.Slot);
        if (place < 0) throw new Refused(Exchange.INVALID_SLOT);
        var bounty = flash.GetBounty(place);
        // Who has just completed it wants his reward.
        if (bounty.Collected || bounty.CurrentValue >= DBC.flasheventBounties.GetValueOrDefault(bounty.QuestId)?.condition.count)
            throw new Refused(Exchange.ALREADY_COLLECTED);
        var row = DBC.flasheventBountySlots[flash.Id][bounty.Slot];
        int price(int first, int more) => first == 0 ? 0 : first + more * bounty.RefreshTimes;
        int gold = price(row.refreshGoldBase, row.refreshGoldIncrement);
        if (!player.pay(gold: gold)) throw new Refused(Exchange.NOT_ENOUGH_GOLD);
        if (gold == 0 && !player.pay(diamond: price(row.refreshDiamondBase, row.refreshDiamondIncrement))) throw new Refused(Exchange.NOT_ENOUGH_DIAMOND);
        FlashEvents.change(player, flash.Id, state => state.SetBounty(place,
            bounty.ToBuilder().SetQuestId(FlashDays.draw(random, flash.Id, flash.BountyList)).SetCurrentValue(0).SetRefreshTimes(bounty.RefreshTimes + 1)));
        FlashEvents.tell(player);
        return S_BOUNTY_REFRESH.DefaultInstance;
    }
}
