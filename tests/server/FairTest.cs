using commdef;
using pb_common;
using pb_loopevent;
using server.game;
using server.modules.events;
using server.modules.gear;

namespace tests.server;

/// <summary>The games of the fair, as its server plays them.</summary>
public sealed class FairTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>Moves the clock to the first day of the next event with this game, and fills the purse.</summary>
    LoopeventDate begin(LOOPEVENT_TYPE kind, int points = 100_000)
    {
        _ = tables;
        while (Calendar.fair(Now.day).row.game != kind || Calendar.fair(Now.day).begin > Now.seconds || Calendar.fair(Now.day - 1) == Calendar.fair(Now.day))
            Now.shift += 86_400_000;
        game.tick();
        game.give(player => player.set(player.get<EventInfo>().ToBuilder().SetAccumulateActivepoint(points).Build()));
        return Calendar.fair(Now.day);
    }

    int points => game.player.get<EventInfo>() is var info ? info.AccumulateActivepoint - info.UsedActivepoint : 0;

    /// <summary>As a login would tell it.</summary>
    S_INIT state => Fair.told(game.player);

    [Fact]
    public void energy_becomes_points_as_far_as_the_day_allows()
    {
        begin(LOOPEVENT_TYPE.LET_PRIZE_WHEEL, 0);
        game.give(static player => Fair.gain(player, 30));
        Assert.Equal((40, 30), (state.Info.TodayActivepoint, state.Info.AccumulateActivepoint));
        game.give(static player => Fair.gain(player, 500));
        Assert.Equal((100, 90), (state.Info.TodayActivepoint, state.Info.AccumulateActivepoint));

        var quest = DBC.loopeventQuests.Values.First(static quest => quest.conditionType == LOOPEVENT_QUEST_CONDITION.LAC_ACTIVEPOINT_GAIN && quest.dailyReset);
        int tokens = game.player.user.Token;
        var heard = game.send(C_GET_QUEST_REWARD.CreateBuilder().SetId(quest.id).Build());
        Assert.True(heard.OfType<S_UPDATE>().Single(static update => update.QuestCount > 0).QuestList[0].IsCollected);
        Assert.Equal(quest.reward.count, game.player.user.Token - tokens);
        Assert.Equal(S_GET_QUEST_REWARD.Types.ERROR_CODE.ALREADY_GETTED, game.ask<S_GET_QUEST_REWARD>(C_GET_QUEST_REWARD.CreateBuilder().SetId(quest.id).Build()).Result);

        Now.shift += 86_400_000;
        Assert.Contains(game.tick().OfType<S_UPDATE>(), static update => update.TodayActivepoint == DBC.loopeventConstants.loginActivepoint);
        Assert.DoesNotContain(state.QuestList, static quest => quest.IsCollected);
    }

    [Fact]
    public void an_ordered_rune_waits_for_its_owner_until_the_next_event_is_over_and_then_comes_home()
    {
        var now = begin(LOOPEVENT_TYPE.LET_CUSTOM_RUNE);
        int type = DBC.runeSchools[now.school].types.First(static type => type != 0), before = points;
        var order = C_RC_CREATE.CreateBuilder().SetType(type).SetPosition(RUNE_SLOT.RS_2).SetMainAttr(RUNE_ATTR.RA_ATTACK_VALUE).Build();
        Assert.Equal(S_RC_CREATE.Types.ERROR_CODE.INVALID_ATTR, game.ask<S_RC_CREATE>(order).Result);
        Assert.Equal(before, points);
        var main = runtime.loopevent.RunecustomSet.attrsOf(RUNE_SLOT.RS_2)[0];
        Assert.Equal(default, game.ask<S_RC_CREATE>(order.ToBuilder().SetMainAttr(main).Build()).Result);
        var rolled = game.ask<S_RC_RANDOM_ATTR>(C_RC_RANDOM_ATTR.DefaultInstance).NewAttrList;
        Assert.Equal(S_RC_RANDOM_ATTR.Types.ERROR_CODE.NEED_CONFIRM, game.ask<S_RC_RANDOM_ATTR>(C_RC_RANDOM_ATTR.DefaultInstance).Result);
        Assert.Equal(DBC.loopeventRuneCustomConstants.createCost + DBC.loopeventRuneCustomConstants.randomSubattrCost, before - points);

        Now.shift += (now.end - Now.seconds) * 1000;
        var ended = game.tick().OfType<S_OPEN>().Single().ExpiredEvent.RuneCustom;
        Assert.Equal(rolled, ended.ExtraAttrNewList);
        Assert.Equal(now.school, ended.ThemeSchool);
        Assert.Equal(S_RC_CREATE.Types.ERROR_CODE.EVENT_EXPIRED, game.ask<S_RC_CREATE>(order).Result);
        Assert.True(game.ask<S_RC_CONFIRM_ATTR>(C_RC_CONFIRM_ATTR.CreateBuilder().SetUseNewAttr(true).Build()).UseNewAttr);

        int owned = game.player.all<Rune>().count;
        Now.shift += (Calendar.fair(Now.day).end - Now.seconds) * 1000;
        game.tick();
        Assert.Equal(owned + 1, game.player.all<Rune>().count);
        var rune = game.player.all<Rune>().Last().Value.Data;
        Assert.Equal((type, main), (rune.Type, rune.MainAttr));
        Assert.Equal(rolled, rune.OriginalAttrList);
    }

    [Fact]
    public void a_rune_in_the_forge_grows_but_for_what_is_held()
    {
        var now = begin(LOOPEVENT_TYPE.LET_POWERUP_RUNE);
        var seed = game.give(player => player.obtain(RuneRules.create(new Random(1), DBC.runeSchools[now.school].types.First(static type => type != 0), 5,
            RUNE_QUALITY.RQ_LEGEND)));
        var held = seed.Data.OriginalAttrList[0];
        Assert.Equal(default, game.ask<S_RP_CHOOSE_SEED>(C_RP_CHOOSE_SEED.CreateBuilder().SetRuneId(seed.Id).AddLockedAttr(held.AttrType).Build()).Result);
        for (int level = 3; level <= DBC.loopeventRunePowerupConstants.powerupMaxLevel; level += 3)
            Assert.Equal(level, game.send(C_RP_POWERUP.DefaultInstance).OfType<S_RP_UPDATE>().Single().Rune.Level);
        Assert.Equal(S_RP_POWERUP.Types.ERROR_CODE.CANT_POWERUP_ANYMORE, game.ask<S_RP_POWERUP>(C_RP_POWERUP.DefaultInstance).Result);
        var grown = state.Info.RunePowerup.Rune;
        Assert.Equal(held.Value, grown.ExtraAttrList[0].Value);
        Assert.True(grown.ExtraAttrList.Sum(static attr => attr.Value) > seed.Data.ExtraAttrList.Sum(static attr => attr.Value));
        game.ask<S_RP_RESET>(C_RP_RESET.DefaultInstance);
        Assert.Equal(seed.Data, state.Info.RunePowerup.Rune);
        game.ask<S_RP_GET>(C_RP_GET.DefaultInstance);
        Assert.Equal(S_RP_GET.Types.ERROR_CODE.ALREADY_RECEIVED, game.ask<S_RP_GET>(C_RP_GET.DefaultInstance).Result);
        Assert.Equal(2, game.player.all<Rune>().Count(rune => rune.Value.Data.Equals(seed.Data)));
    }

    [Fact]
    public void everybody_of_a_school_comes_once_and_one_of_them_stays()
    {
        var now = begin(LOOPEVENT_TYPE.LET_CUSTOM_MONSTER);
        var kinds = new HashSet<int>();
        while (game.ask<S_MC_SUMMON>(C_MC_SUMMON.DefaultInstance) is { Result: default(S_MC_SUMMON.Types.ERROR_CODE) } called)
            Assert.True(kinds.Add(called.Monster.Monster.Template));
        Assert.All(kinds, kind => Assert.Equal(now.school, DBC.monsters[kind].school));
        var again = game.ask<S_MC_SUMMON_REPEAT>(C_MC_SUMMON_REPEAT.CreateBuilder().SetMonsterId(kinds.First()).Build()).Monster;
        Assert.Equal(again.SummonId, game.ask<S_MC_GET>(C_MC_GET.CreateBuilder().SetSummonId(again.SummonId).Build()).GettedId);
        Assert.Contains(game.player.all<pb_monster.RawMonster>(), monster => monster.Value.Base.Equals(again.Monster));
        Assert.Equal(S_MC_GET.Types.ERROR_CODE.ALREADY_RECEIVED, game.ask<S_MC_GET>(C_MC_GET.CreateBuilder().SetSummonId(1).Build()).Result);
    }

    [Fact]
    public void the_wheel_grows_its_prizes_until_they_are_won()
    {
        begin(LOOPEVENT_TYPE.LET_PRIZE_WHEEL);
        var levels = DBC.prizewheels.Keys.ToDictionary(static slot => slot, static _ => 0);
        int raised = 0;
        for (int i = 0; i < 400; i++)
        {
            int gold = game.player.user.Gold;
            var drawn = game.ask<S_PW_DRAW>(C_PW_DRAW.DefaultInstance);
            if (drawn.HasUpgradeSlot) raised = Math.Max(raised, ++levels[drawn.UpgradeSlot]);
            var row = DBC.prizewheels[drawn.Slot];
            if (row.reward1.type == LOOPEVENT_PLAY_REWARD.LEPR_GOLD)
                Assert.Equal(((dbc.LoopeventPlayReward[])[row.reward1, row.reward2, row.reward3])[levels[drawn.Slot]].count, game.player.user.Gold - gold);
            if (!row.isUpgrade) levels[drawn.Slot] = 0;
            Assert.Equal(levels.Where(static slot => slot.Value > 0), state.Info.PrizeWheel.SlotList.ToDictionary(static slot => slot.Slot, static slot => slot.Level));
        }
        Assert.Equal(2, raised);
    }

    [Fact]
    public void bombs_make_the_reels_richer_and_three_bring_turns_that_cost_nothing()
    {
        begin(LOOPEVENT_TYPE.LET_FRUIT_MACHINE);
        var seen = new HashSet<int>();
        int free = 0;
        for (int i = 0; i < 1500; i++)
        {
            var (before, gold) = (points, game.player.user.Gold);
            var drawn = game.ask<S_FM_DRAW>(C_FM_DRAW.DefaultInstance);
            Assert.Equal(free > 0 ? 0 : DBC.loopeventConstants.FMCost, before - points);
            FRUIT_MACHINE_SYMBOL[] symbols = [drawn.Symbol1, drawn.Symbol2, drawn.Symbol3];
            int bombs = symbols.Count(static symbol => symbol == FRUIT_MACHINE_SYMBOL.FMS_BOMB), coins = symbols.Count(static symbol => symbol == FRUIT_MACHINE_SYMBOL.FMS_GOLD);
            free = Math.Max(0, free - 1) + (bombs == 3 ? 3 : 0);
            Assert.Equal(free, drawn.BonusTimeRemain);
            if (coins + bombs == 3 && coins > 0)
            {
                seen.Add(bombs);
                Assert.Equal(DBC.fruitmachines.Single(row => row.symbol == FRUIT_MACHINE_SYMBOL.FMS_GOLD
                    && row.count == coins).reward.count * bombs switch { 0 => 1, 1 => 2, _ => 4 }, game.player.user.Gold - gold);
            }
            else if (bombs == 3) seen.Add(bombs);
        }
        Assert.Equal(4, seen.Count);
    }

    /// <summary>With a perfect memory, and a new login halfway.</summary>
    [Fact]
    public void all_pairs_can_be_found()
    {
        begin(LOOPEVENT_TYPE.LET_CARD_MATCHING);
        var cards = CardTable.deal(game.player);
        Assert.Equal(2 * DBC.loopeventConstants.CMNormalCount + 6, cards.Length);
        int before = points, found = 0;
        S_CM_OPEN open(int place) => game.ask<S_CM_OPEN>(C_CM_OPEN.CreateBuilder().SetSlot(place + 1).Build());
        foreach (var pair in cards.Index().GroupBy(static card => card.Item.id))
        {
            var (first, second) = (pair.First().Index, pair.Last().Index);
            Assert.False(open(first).HasSlotMatched);
            if (found == 4) game.restart();
            Assert.Equal(S_CM_OPEN.Types.ERROR_CODE.ALREADY_OPENED, open(first).Result);
            var matched = open(second);
            Assert.Equal((first + 1, pair.Key), (matched.SlotMatched, matched.Id));
            Assert.Equal(cards[first].type is LOOPEVENT_CARD_TYPE.LECT_NORMAL or LOOPEVENT_CARD_TYPE.LECT_RARE, matched.HasLoot);
            Assert.Equal(++found * 2, state.Info.CardMatching.CardMatchedCount);
        }
        Assert.Equal(cards.Length * DBC.loopeventConstants.CMCost, before - points);
    }

    [Fact]
    public void nobody_gets_another_rune_of_the_day_than_he_has_seen()
    {
        begin(LOOPEVENT_TYPE.LET_CUSTOM_RUNE);
        game.give(static player => player.gain(diamond: 100_000));
        pb_shop.EventshopGoods today() => FairShop.today().EventshopGoodsList.First(static goods => goods.HasRune);
        var (seen, wish) = (today(), pb_shop.C_EVENTSHOP_BUY.CreateBuilder().SetId(today().Id).SetCount(1).Build());
        Now.shift += (Now.tomorrow - Now.seconds) * 1000;
        Assert.NotEqual(seen, today());
        Assert.Equal(pb_shop.S_EVENTSHOP_BUY.Types.ERROR_CODE.INVALID_GOODS, game.ask<pb_shop.S_EVENTSHOP_BUY>(wish, last: false).Result);
        Assert.Equal(default, game.ask<pb_shop.S_EVENTSHOP_BUY>(wish).Result);
        Assert.Contains(game.player.all<Rune>(), held => held.Value.Data.Equals(today().Rune));
    }

    [Fact]
    public void what_was_bought_at_the_fair_is_there_again_with_the_next_event()
    {
        begin(LOOPEVENT_TYPE.LET_FRUIT_MACHINE);
        var goods = DBC.pointGoods.Values.First(static goods => goods.limitCount > 1 && goods.costPoint > 0);
        var wish = pb_shop.C_POINTSHOP_BUY.CreateBuilder().SetId(goods.id).SetCount(goods.limitCount).Build();
        int before = points;
        Assert.Equal(default, game.ask<pb_shop.S_POINTSHOP_BUY>(wish).Result);
        Assert.Equal(goods.costPoint * goods.limitCount, before - points);
        Assert.Equal(pb_shop.S_POINTSHOP_BUY.Types.ERROR_CODE.COUNT_LIMIT, game.ask<pb_shop.S_POINTSHOP_BUY>(wish).Result);
        Now.shift += (Calendar.fair(Now.day).end - Now.seconds) * 1000;
        Assert.Contains(game.tick().OfType<pb_shop.S_POINTSHOP_UPDATE>(), update => update.BuyRecordList.Any(record => record.Id == goods.id && record.BuyCount == 0));
        Assert.Equal(DBC.eventGoods.Values.Count(static row => row.loopeventType == Calendar.fair(Now.day).row.type
            && row.type >= EVENTSHOP_GOODS.ESG_DAILY_RANDOM_THEME_RUNE_5STAR), FairShop.today().EventshopGoodsCount);
    }
}
