using commdef;
using dbc;
using pb_flashevent;
using protocol;
using server.game;
using server.modules.monsters;
using server.modules.quests;
using server.modules.shop;

namespace server.modules.events;

/// <summary>How a player stands in the short events: that of this week, and the one before, which may still have rewards.</summary>
static class FlashEvents
{
    static IEnumerable<int> weeks => [Now.week - 1, Now.week];

    static Flashevent at(Player player, int week) => FlashDays.at(player.all<Flashevent>().find(Calendar.flash(week).id), week, player.id);

    /// <summary>Null for one that has no rewards any more.</summary>
    public static Flashevent? find(Player player, int id) =>
        weeks.Select(week => at(player, week)).FirstOrDefault(flash => flash.Id == id && Now.seconds < flash.RewardUtc);

    /// <summary>Clients keep what they were told until something newer takes its place, so others hear of what is over as well.</summary>
    public static S_INIT told(Player player)
    {
        int week = Now.week;
        return S_INIT.CreateBuilder().AddRangeEvent(weeks.Select(one => at(player, one))).AddPreview(announce(week))
            .AddPreview(announce(Now.day % Now.daysInWeek >= Calendar.announcedOn ? week + 1 : week - 1)).Build();
    }

    static FlasheventPreview announce(int week) => FlasheventPreview.CreateBuilder().SetId(Calendar.flash(week).id).SetStartUtc(Calendar.begin(week)).Build();

    public static void tell(Player player) => player.follow(told(player), changes);

    /// <summary>Writes down what time has brought. What was earned and not taken is the player's all the same.</summary>
    public static void renew(Player player)
    {
        foreach (int week in weeks)
        {
            var (kept, now) = (player.all<Flashevent>().find(Calendar.flash(week).id), at(player, week));
            if (now.Equals(kept)) continue;
            player.all<Flashevent>().put(now.Id, now);
            if (kept == null) continue;
            if (kept.EndUtc != now.EndUtc) Shelf.flash.forget(player, id => DBC.flashGoods.GetValueOrDefault(id)?.eventId == now.Id);
            var (bounties, steps) = FlashDays.lost(kept, now);
            Prizes.forward(player, bounties);
            foreach (var step in steps)
            {
                if (choice(step) is not { Length: > 0 } monsters) Prizes.forward(player, reward(player, step));
                else Leavings.take(player, MonsterRecords.body(monsters[player.random.Next(monsters.Length)]));
            }
        }
    }

    public static FlashProgressReward reward(Player player, FlasheventProgressReward step) => step.rewardFor(player.get<pb_chat.S_INIT>().EmojiPackageList);

    /// <summary>Among whom the player chooses; nobody for most steps.</summary>
    public static int[] choice(FlasheventProgressReward step)
    {
        var (star, isOfLight) = step.reward.type switch
        {
            FLASHEVENT_PROGRESS_REWARD_TYPE.FPRT_SPECIFIED_LD_NAT3 => (3, true),
            FLASHEVENT_PROGRESS_REWARD_TYPE.FPRT_SPECIFIED_S3_NAT4 => (4, false),
            _ => (0, false)
        };
        return [.. DBC.monsters.Values.Where(monster => monster.canSummon && monster.defaultStar == star && monster.school >= SCHOOL.SCH_LIGHT == isOfLight)
            .Select(static monster => monster.id)];
    }

    public static void change(Player player, int id, Action<Flashevent.Builder> change)
    {
        renew(player);
        var flash = player.all<Flashevent>().find(id)!.ToBuilder();
        change(flash);
        player.all<Flashevent>().put(id, flash.Build());
    }

    public static void gain(Player player, int id, int points) => change(player, id, flash => FlashDays.gain(flash, points));

    /// <summary>Whoever lets players bring something to a level or a star says so here.</summary>
    public static void reach(Player player, FLASHEVENT_CONDITION done, int before, int now) =>
        count(player, condition => condition.type == done && before < condition.param1 && now >= condition.param1, 1);

    /// <param name="times">Below 0 if the player takes back what he has done.</param>
    public static void count(Player player, FLASHEVENT_CONDITION done, int times) => count(player, condition => condition.type == done, times);

    static void count(Player player, Func<FlasheventCondition, bool> isDone, int times)
    {
        if (times == 0) return;
        int id = Calendar.flash(Now.week).id;
        if (!DBC.flasheventQuests.Values.Any(row => row.eventId == id && isDone(row.condition))
            && !DBC.flasheventBounties.Values.Any(row => row.eventId == id && isDone(row.condition))) return;
        change(player, id, flash =>
        {
            for (int i = 0; i < flash.QuestCount; i++)
                if (DBC.flasheventQuests[flash.GetQuest(i).QuestId] is var row && isDone(row.condition))
                    flash.SetQuest(i, flash.GetQuest(i).ToBuilder().SetCurrentValue(FairQuests.add(flash.GetQuest(i).CurrentValue, times)));
            for (int i = 0; i < flash.BountyCount; i++)
                if (flash.GetBounty(i) is { Collected: false } bounty && DBC.flasheventBounties.TryGetValue(bounty.QuestId, out var row) && isDone(row.condition))
                    flash.SetBounty(i, bounty.ToBuilder().SetCurrentValue(FairQuests.add(bounty.CurrentValue, times)));
        });
        tell(player);
    }

    static IEnumerable<Message> changes(S_INIT before, S_INIT now)
    {
        // There is always one. Who knows of none has not logged in.
        if (before.EventCount == 0) yield break;
        foreach (var flash in now.EventList)
        {
            if (before.EventList.FirstOrDefault(other => other.Id == flash.Id) is not { } old || old.EndUtc != flash.EndUtc)
                yield return S_OPEN.CreateBuilder().SetEvent(flash).Build();
            else
                foreach (var message in changes(old, flash)) yield return message;
        }
        foreach (var coming in now.PreviewList.Except(before.PreviewList)) yield return S_NEW_PREVIEW.CreateBuilder().SetPreview(coming).Build();
    }

    static IEnumerable<Message> changes(Flashevent before, Flashevent now)
    {
        var points = Difference.fill(S_UPDATE.CreateBuilder().SetId(now.Id), before, now).Build();
        if (points.HasAccumulatePoint || points.HasConsumedPoint) yield return points;
        foreach (int step in now.CollectProgressRewardList.Except(before.CollectProgressRewardList))
            yield return S_UPDATE.CreateBuilder().SetId(now.Id).SetCollectProgressReward(step).Build();
        foreach (var quest in now.QuestList.Except(before.QuestList))
            yield return S_QUEST_UPDATE.CreateBuilder().SetQuestId(quest.QuestId).SetCurrentValue(quest.CurrentValue).SetCollectTimes(quest.CollectTimes)
                .Build();
        foreach (var (old, bounty) in before.BountyList.Zip(now.BountyList).Where(static pair => !pair.First.Equals(pair.Second)))
        {
            var update = S_BOUNTY_UPDATE.CreateBuilder().SetEventId(now.Id).SetSlot(bounty.Slot).SetCurrentValue(bounty.CurrentValue)
                .SetRefreshTimes(bounty.RefreshTimes).SetCollected(bounty.Collected).SetNextUtc(bounty.NextUtc);
            // The same one may come again.
            if (bounty.QuestId != old.QuestId || bounty.NextUtc != old.NextUtc || bounty.RefreshTimes != old.RefreshTimes) update.SetQuestId(bounty.QuestId);
            yield return update.Build();
        }
    }
}
