using commdef;
using pb_flashevent;
using server.game;
using server.modules.events;
using server.modules.gear;
using server.modules.quests;
using Fault = pb_shop.S_FLASHSHOP_BUY.Types.ERROR_CODE;

namespace tests.server;

/// <summary>A week of its own, and the one after it.</summary>
public sealed class FlashEventsTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    Flashevent state(int id) => FlashEvents.find(game.player, id)!;

    [Fact]
    public void work_brings_points_and_points_bring_whom_the_player_chooses()
    {
        _ = tables;
        Now.shift += (Now.nextWeek + 36000 - Now.seconds) * 1000;
        game.tick();
        while (!DBC.flasheventProgressRewards[Calendar.flash(Now.week).id].Values.Any(static step => FlashEvents.choice(step).Length > 0)) Now.shift += 7 * 86_400_000L;
        game.tick();
        int id = Calendar.flash(Now.week).id;
        var quest = DBC.flasheventQuests.Values.First(row => row.eventId == id && row.condition.type == FLASHEVENT_CONDITION.FEC_SELL_RUNE_GAIN_N_GOLD);
        var collect = C_QUEST_COLLECT.CreateBuilder().SetQuestId(quest.id).Build();
        Assert.Equal(S_QUEST_COLLECT.Types.ERROR_CODE.NOT_COMPLETE, game.ask<S_QUEST_COLLECT>(collect).Result);
        // What is bought back has not been sold.
        int place = state(id).QuestList.ToList().FindIndex(one => one.QuestId == quest.id);
        game.give(static player => player.obtain(RuneRules.create(new(3), 1, 3, RUNE_QUALITY.RQ_RARE, RUNE_SLOT.RS_1)));
        int rune = game.player.all<pb_common.Rune>().Max(static one => one.Key);
        game.send(pb_rune.C_SELL.CreateBuilder().SetRuneId(rune).Build());
        Assert.True(state(id).GetQuest(place).CurrentValue > 0);
        game.send(pb_rune.C_BUYBACK_RUNE.CreateBuilder().SetRuneId(rune).Build());
        Assert.Equal(0, state(id).GetQuest(place).CurrentValue);
        game.give(player => FlashEvents.count(player, quest.condition.type, quest.condition.count * 2));
        for (int i = 1; i <= 2; i++) Assert.Equal(i * quest.rewardPoint, game.send(collect).OfType<S_UPDATE>().Single().AccumulatePoint);
        Assert.Equal(S_QUEST_COLLECT.Types.ERROR_CODE.NOT_COMPLETE, game.ask<S_QUEST_COLLECT>(collect).Result);

        game.give(player => FlashEvents.gain(player, id, 100_000));
        game.tick();
        var step = DBC.flasheventProgressRewards[id].Values.First(static step => FlashEvents.choice(step).Length > 0);
        var take = C_PROGRESS_COLLECT.CreateBuilder().SetEventId(id).SetPoint(step.point);
        Assert.Equal(S_PROGRESS_COLLECT.Types.ERROR_CODE.INVALID_PARAM, game.ask<S_PROGRESS_COLLECT>(take.SetParam(101).Build()).Result);
        int wanted = FlashEvents.choice(step)[1];
        Assert.Equal(wanted, game.ask<S_PROGRESS_COLLECT>(take.SetParam(wanted).Build()).Monster.Template);
        Assert.Contains(game.player.all<pb_monster.RawMonster>(), monster => monster.Value.Base.Template == wanted);

        // Whatever else was reached comes by itself when the time for rewards is over.
        Now.shift += (state(id).RewardUtc + 1 - Now.seconds) * 1000;
        Assert.Contains(game.tick().OfType<pb_mail.S_ADD>(), static letters => letters.MailDataList.Any(static letter => letter.ItemList.Any(static item => item is { Type: MAIL_ITEM_TYPE.MI_GOLD, Count: 20000 })));
        Assert.Null(FlashEvents.find(game.player, id));
    }

    [Fact]
    public void what_was_done_and_not_collected_comes_by_mail()
    {
        _ = tables;
        game.tick();
        int id = Calendar.flash(Now.week).id;
        var quests = DBC.flasheventQuests.Values.Where(row => row.eventId == id).ToList();
        var bounty = DBC.flasheventBounties.Values.First(row => row.eventId == id && row.reward.type == FLASHEVENT_QUEST_REWARD_TYPE.FQRT_DIAMOND);
        game.give(player => FlashEvents.change(player, id, flash =>
        {
            for (int i = 0; i < quests.Count; i++) flash.SetQuest(i, flash.GetQuest(i).ToBuilder().SetCurrentValue(quests[i].condition.count * quests[i].maxCollectCount));
            flash.SetBounty(0, flash.GetBounty(0).ToBuilder().SetQuestId(bounty.id).SetCurrentValue(bounty.condition.count));
        }));
        var items = sentAfter(id);
        Assert.Contains(items, item => item.Type == MAIL_ITEM_TYPE.MI_DIAMOND && item.Count == bounty.reward.count);
        // The points of the quests reach the first step.
        Assert.Contains(items, static item => item is { Type: MAIL_ITEM_TYPE.MI_GOLD, Count: 20000 });
        Assert.Empty(game.tick().OfType<pb_mail.S_ADD>());
    }

    /// <summary>Whoever buys back what he has sold has done less than he was rewarded for.</summary>
    [Fact]
    public void what_was_collected_still_counts_when_it_is_undone()
    {
        game.tick();
        int id = Calendar.flash(Now.week).id;
        game.give(player => FlashEvents.change(player, id, flash =>
            flash.SetAccumulatePoint(DBC.flasheventProgressRewards[id].Keys.Min()).SetQuest(0, flash.GetQuest(0).ToBuilder().SetCollectTimes(1))));
        Assert.Contains(sentAfter(id), static item => item is { Type: MAIL_ITEM_TYPE.MI_GOLD, Count: 20000 });
    }

    /// <summary>When the time for rewards is over.</summary>
    List<pb_mail.MailItem> sentAfter(int id)
    {
        Now.shift += (state(id).RewardUtc - Now.seconds) * 1000;
        return [.. game.tick().OfType<pb_mail.S_ADD>().SelectMany(static letters => letters.MailDataList).SelectMany(static letter => letter.ItemList)];
    }

    [Fact]
    public void what_no_letter_can_hold_is_shown_in_the_chest()
    {
        var reward = DBC.flasheventProgressRewards.Values.SelectMany(static steps => steps.Values).Select(static step => step.reward)
            .First(static reward => reward.type == FLASHEVENT_PROGRESS_REWARD_TYPE.FPRT_SOULMON);
        game.give(player => Prizes.forward(player, reward));
        Assert.Equal(1, game.initial.OfType<pb_loot.S_PACK>().Single().Loot.Soulmon);
    }

    [Fact]
    public void the_market_sells_gear_for_the_marks_that_the_player_wants()
    {
        _ = tables;
        var left = DBC.flashGoods.Values.Where(static goods => goods.type is FLASHSHOP_GOODS.FSG_SPECIFIED_5STAR_RUNE or FLASHSHOP_GOODS.FSG_SPECIFIED_STONE).ToList();
        var (wanted, almighty) = (DBC.runes.Values.Last(static rune => !rune.isAlmighty).type, DBC.runes.Values.First(static rune => rune.isAlmighty).type);
        for (; left.Count > 0; Now.shift += 7 * 86_400_000L)
        {
            game.tick();
            int id = Calendar.flash(Now.week).id;
            game.give(player => FlashEvents.gain(player, id, 1000));
            foreach (var goods in left.FindAll(goods => goods.eventId == id))
            {
                left.Remove(goods);
                int before = owned();
                var buying = pb_shop.C_FLASHSHOP_BUY.CreateBuilder().SetId(goods.id);
                Assert.Equal([Fault.INVALID_RUNE_TYPE, Fault.INVALID_RUNE_TYPE, Fault.INVALID_RUNE_TYPE, Fault.OK], [.. ((int[])[0, almighty, 999, wanted])
                    .Select(type => game.ask<pb_shop.S_FLASHSHOP_BUY>(buying.SetRuneType(type).Build(), last: false).Result)]);
                Assert.Equal(before + 1, owned());
            }
        }

        int owned() => game.player.all<pb_common.Rune>().Count(rune => rune.Value.Data.Type == wanted) + game.player.all<pb_common.Stone>().Count(stone => stone.Value.RuneType == wanted);
    }

    [Fact]
    public void a_bounty_waits_until_it_is_done_and_another_one_has_its_price()
    {
        _ = tables;
        Now.shift += (Now.nextWeek + 36000 - Now.seconds) * 1000;
        game.tick();
        int id = Calendar.flash(Now.week).id;
        game.give(static player => player.gain(gold: 100_000));
        var exchange = C_BOUNTY_REFRESH.CreateBuilder().SetEventId(id).SetSlot(1).Build();
        var (first, prices) = (state(id).GetBounty(0), new List<int>());
        for (int i = 0; i < 2; i++)
        {
            int gold = game.player.user.Gold;
            Assert.True(game.send(exchange).OfType<S_BOUNTY_UPDATE>().Single().HasQuestId);
            prices.Add(gold - game.player.user.Gold);
        }
        Assert.Equal([5000, 10000], prices);

        Now.shift += (first.NextUtc + 60 - Now.seconds) * 1000;
        game.tick();
        var bounty = state(id).GetBounty(0);
        Assert.Equal(first.NextUtc, bounty.NextUtc);
        var row = DBC.flasheventBounties[bounty.QuestId];
        game.give(player => FlashEvents.reach(player, row.condition.type, 0, 99));
        game.give(player => FlashEvents.reach(player, row.condition.type, 0, 99));
        for (int i = 0; i < row.condition.count; i++) game.give(player => FlashEvents.reach(player, row.condition.type, 0, 99));
        var heard = game.send(C_BOUNTY_COLLECT.CreateBuilder().SetEventId(id).SetSlot(1).Build());
        Assert.Equal(row.id, heard.OfType<S_BOUNTY_COLLECT>().Single().QuestId);
        Assert.True(heard.FindIndex(static message => message is S_BOUNTY_UPDATE) < heard.FindIndex(static message => message is S_BOUNTY_COLLECT));
        heard.AddRange(game.tick());
        Assert.True(heard.FindIndex(static message => message is S_UPDATE) > heard.FindIndex(static message => message is S_BOUNTY_COLLECT));
        Assert.True(state(id).GetBounty(0).NextUtc > Now.seconds);
    }
}
