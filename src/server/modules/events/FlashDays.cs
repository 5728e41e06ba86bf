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
        var now = flash.ToBuilder();
        for (int i = 0; i < flash.BountyCount; i++) now.SetBounty(i, next(flash.GetBounty(i), row.id, end, player, now.BountyList));
        if (Now.seconds >= flash.RewardUtc) now.AddRangeCollectProgressReward(stepsToCollect(flash).Select(static step => step.point));
        return now.Build();
    }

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

    public static IEnumerable<FlasheventProgressReward> stepsToCollect(Flashevent flash) =>
        (DBC.flasheventProgressRewards.GetValueOrDefault(flash.Id)?.Values ?? Enumerable.Empty<FlasheventProgressReward>())
            .Where(step => step.point <= flash.AccumulatePoint && !flash.CollectProgressRewardList.Contains(step.point));
}
