using dbc;
using pb_flashevent;
using server.game;

namespace server.modules.events;

/// <summary>What a short event makes of a player's record as time goes by. It changes nothing, and always finds the same.</summary>
static class FlashDays
{
    /// <param name="week">In which the event runs.</param>
    public static Flashevent at(Flashevent? kept, int week, long player)
    {
        var row = Calendar.flash(week);
        long begin = Calendar.begin(week), end = Calendar.begin(week + 1);
        var flash = kept?.EndUtc == end ? kept
            : Flashevent.CreateBuilder().SetId(row.id).SetAccumulatePoint(0).SetConsumedPoint(0).SetEndUtc(end).SetRewardUtc(end + Calendar.daysForRewards * timeutil.DAY_SECOND)
                .AddRangeQuest(DBC.flasheventQuests.Values.Where(quest => quest.eventId == row.id)
                    .Select(static quest => EventQuestData.CreateBuilder().SetQuestId(quest.id).SetCurrentValue(0).SetCollectTimes(0).Build()))
                .AddRangeBounty((DBC.flasheventBountySlots.GetValueOrDefault(row.id)?.Keys ?? Enumerable.Empty<int>())
                    .Select(slot => BountyData.CreateBuilder().SetSlot(slot).SetNextUtc(begin).Build())).Build();
        if (Now.seconds >= flash.RewardUtc) return close(flash);
        var now = flash.ToBuilder();
        for (int i = 0; i < flash.BountyCount; i++) now.SetBounty(i, next(flash.GetBounty(i), row.id, end, player, now.BountyList));
        return now.Build();
    }

    /// <summary>Nobody can collect anything there any more, so whatever was done counts as collected: quests first, since their points may reach another step.</summary>
    public static Flashevent close(Flashevent flash)
    {
        var (closed, points) = (flash.ToBuilder(), 0);
        for (int i = 0; i < flash.QuestCount; i++)
        {
            var (quest, row) = (flash.GetQuest(i), DBC.flasheventQuests[flash.GetQuest(i).QuestId]);
            // What was collected stays so, even if a part of it was taken back.
            int times = Math.Max(quest.CollectTimes, Math.Min(row.maxCollectCount, quest.CurrentValue / row.condition.count));
            points += (times - quest.CollectTimes) * row.rewardPoint;
            closed.SetQuest(i, quest.ToBuilder().SetCollectTimes(times));
        }
        for (int i = 0; i < flash.BountyCount; i++)
        {
            var bounty = flash.GetBounty(i);
            if (bounty.Collected || !DBC.flasheventBounties.TryGetValue(bounty.QuestId, out var row) || bounty.CurrentValue < row.condition.count) continue;
            points += row.rewardPoint;
            closed.SetBounty(i, bounty.ToBuilder().SetCollected(true));
        }
        gain(closed, points);
        return closed.AddRangeCollectProgressReward(stepsToCollect(closed.Build()).Select(static step => step.point)).Build();
    }

    /// <summary>Beyond the last step points bring nothing.</summary>
    public static void gain(Flashevent.Builder flash, int points) =>
        flash.SetAccumulatePoint(Math.Min(flash.AccumulatePoint + points, Math.Max(flash.AccumulatePoint, DBC.flasheventProgressRewards[flash.Id].Keys.Max())));

    /// <summary>One that is not collected waits, so that nobody loses it.</summary>
    static BountyData next(BountyData bounty, int id, long end, long player, IEnumerable<BountyData> all)
    {
        if (bounty.NextUtc > Math.Min(Now.seconds, end - 1) || bounty is { HasQuestId: true, Collected: false }) return bounty;
        long interval = DBC.flasheventBountySlots[id][bounty.Slot].nextHours * timeutil.HOUR_SECOND, reached = Math.Min(Now.seconds, end - 1);
        long coming = bounty.NextUtc + ((reached - bounty.NextUtc) / interval + 1) * interval;
        return BountyData.CreateBuilder().SetSlot(bounty.Slot).SetQuestId(draw(new Random(seedOf(player, coming, bounty.Slot)), id, all))
            .SetCurrentValue(0).SetRefreshTimes(0).SetCollected(false).SetNextUtc(coming).Build();
    }

    static int seedOf(long player, long moment, int slot) => unchecked((int)(player * 7919 + moment * 31 + slot));

    /// <param name="but">Those that the player has: he wants others.</param>
    public static int draw(Random random, int id, IEnumerable<BountyData> but)
    {
        int[] all = [.. DBC.flasheventBounties.Values.Where(bounty => bounty.eventId == id).Select(static bounty => bounty.id)];
        int[] others = [.. all.Except(but.Select(static bounty => bounty.QuestId))];
        return random.GetItems(others.Length == 0 ? all : others, 1)[0];
    }

    /// <summary>What a player had earned and can take no more.</summary>
    public static (IEnumerable<FlashQuestReward> bounties, IEnumerable<FlasheventProgressReward> steps) lost(Flashevent kept, Flashevent now)
    {
        var last = kept.EndUtc == now.EndUtc ? now : close(kept);
        return (kept.BountyList.Zip(last.BountyList).Where(static pair => !pair.First.Collected && pair.Second.Collected).Select(static pair => DBC.flasheventBounties[pair.First.QuestId].reward),
            last.CollectProgressRewardList.Except(kept.CollectProgressRewardList).Select(point => DBC.flasheventProgressRewards[kept.Id][point]));
    }

    static IEnumerable<FlasheventProgressReward> stepsToCollect(Flashevent flash) =>
        (DBC.flasheventProgressRewards.GetValueOrDefault(flash.Id)?.Values ?? Enumerable.Empty<FlasheventProgressReward>())
            .Where(step => step.point <= flash.AccumulatePoint && !flash.CollectProgressRewardList.Contains(step.point));
}
