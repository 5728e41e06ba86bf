using commdef;
using pb_battle;
using pb_common;
using pb_festival;
using protocol;
using server.game;
using server.modules.events;
using server.modules.monsters;

namespace tests.server;

/// <summary>Festivals from the first evening to the last, as their server holds them.</summary>
public sealed class FestivalsTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    const int tents = 1, snow = 2, day = 86_400_000;

    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>The first noon of a festival, with a team that can win.</summary>
    FestivalDate begin(int festival, int level)
    {
        _ = tables;
        Now.shift += (Now.tomorrow - Now.seconds + 43200) * 1000;
        while (Festivals.dateOf(festival)!.Value.begin < Now.seconds - 86400) Now.shift += day;
        game.give(player =>
        {
            foreach (var row in DBC.monsters.Values.Where(static row => row.canSummon).Skip(4).Take(4))
                player.obtain(MonsterRecords.body(row.id), Math.Min(6, 2 + level / 10), level);
        });
        game.tick();
        return Festivals.dateOf(festival)!.Value;
    }

    FestivalInfo state(int festival) => Festivals.of(game.player, Festivals.dateOf(festival)!.Value);

    C_START_BATTLE enter(int battle, params int[] supports) => C_START_BATTLE.CreateBuilder().SetBattleId(battle).AddRangeLinearSupportIndex(supports)
        .AddRangeMonster(game.player.all<pb_monster.RawMonster>().TakeLast(4)
            .Select(static (monster, i) => FormationMonster.CreateBuilder().SetPosition(i + 1).SetMonsterId(monster.Key).Build())).Build();

    /// <summary>There is always a festival, but the town is only decorated when one begins.</summary>
    [Fact]
    public void the_town_is_decorated_for_the_first_week_of_a_festival()
    {
        _ = tables;
        var halls = new Dictionary<string, List<int>>();
        for (int i = 0; i < 31; i++, Now.shift += day)
        {
            Runtime.time = new();
            Runtime.time.init(Now.milliseconds, 0);
            var town = new runtime.festival.Data();
            foreach (var festival in game.initial.OfType<pb_festival.S_INIT>().Single().FestivalList) town.festivals[festival.Id] = new(festival);
            string hall = town.getSeasonalHall() ?? "";
            if (!halls.TryGetValue(hall, out var days)) halls[hall] = days = [];
            days.Add(Now.today.Day);
        }
        Runtime.time = null!;
        Assert.Equal(Enumerable.Range(1, 7), halls["hall_lanterns"].Order());
        Assert.Equal(Enumerable.Range(16, 7), halls["hall_candles"].Order());
        Assert.Equal(3, halls.Count);
    }

    [Fact]
    public void no_chest_is_empty()
    {
        _ = tables;
        for (int luck = 0; luck < 100; luck++)
            foreach (int chest in DBC.festivalChests.Keys)
                Assert.All(Festivals.open(game.player, chest, new(luck)).ItemList, item =>
                    Assert.NotEqual(default, DBC.festivalChests[chest].items[item.ItemIndex].type));
    }

    /// <summary>Fights to the end, with a line that breaks after some turns.</summary>
    (List<Message> seen, S_BATTLE_RESULT result) fight(C_START_BATTLE start, int breaksAt = 6)
    {
        var seen = game.send(start);
        Assert.Equal(default, seen.OfType<S_START_BATTLE>().Single().Result);
        for (int turn = 0; seen[^1] is not S_INTERRUPT; turn++)
        {
            if (turn == breaksAt)
            {
                var battle = game.player.fight!.battle;
                var (waves, turns, standing) = (battle.waveCount, battle.ownTurnCount, ClientBattle.describe(battle.standing));
                game.restart();
                var again = game.send(C_RECOVER.DefaultInstance);
                battle = game.player.fight!.battle;
                Assert.Equal((waves, turns, standing), (battle.waveCount, battle.ownTurnCount, ClientBattle.describe(battle.standing)));
                Assert.Equal(turns - 1, again.OfType<S_ENTER_BATTLE>().Single().RecoverAllyTurnCount);
            }
            seen.AddRange(game.send(C_AUTO.DefaultInstance));
        }
        var ending = game.send(C_CONTINUE.DefaultInstance);
        seen.AddRange(ending);
        return (seen, Assert.IsType<S_BATTLE_RESULT>(ending[^1]));
    }

    [Fact]
    public void tents_open_each_other_and_support_that_stays_at_home_brings_chests()
    {
        begin(tents, 40);
        Assert.Equal(S_START_BATTLE.Types.ERROR_CODE.REQUIRED_BATTLE_NOT_CLEARED, game.ask<S_START_BATTLE>(enter(2)).Result);
        Assert.Equal(S_START_BATTLE.Types.ERROR_CODE.INVALID_SUPPORT_NUMBER, game.ask<S_START_BATTLE>(enter(1, 2)).Result);

        var (seen, helped) = fight(enter(1, 0, 1));
        Assert.All(seen.OfType<S_STAGE_BEGIN>().SelectMany(static begun => begun.GetStage(0).Camp1.UnitList),
            static unit => Assert.Equal([10, 11], unit.ExternalSpellList.Select(static spell => spell.Number)));
        Assert.InRange(helped.Result.LootList.Count(static loot => loot.HasChest), 1, 2);
        Assert.True(seen.OfType<S_UPDATE>().Single(static update => update.HasLinearBattle).LinearBattle.IsClear);
        Assert.Equal([0, 1], game.ask<pb_walkthr.S_LIST_FESTIVAL_PASS>(pb_walkthr.C_LIST_FESTIVAL_PASS.CreateBuilder().SetBattleId(1)
            .Build()).FestbattleSummaryList.Single().LinearSupportIndexList);
        Assert.InRange(fight(enter(1)).result.Result.LootList.Count(static loot => loot.HasChest), 3, 4);
        Assert.Equal(default, game.ask<S_START_BATTLE>(enter(2), last: false).Result);
        game.send(C_GIVE_UP.DefaultInstance);

        Assert.Equal((20, 20), (state(tents).PointGainToday, state(tents).PointGainAccumulate));
        var answer = game.send(C_POINT_DAILY_REWARD_COLLECT.CreateBuilder().SetId(1).Build());
        Assert.Equal([1], answer.OfType<S_UPDATE>().Single().PointRewardDaily.CollectedList);
        Assert.IsType<S_POINT_DAILY_REWARD_COLLECT>(answer[^1]);
        Assert.Equal(S_POINT_DAILY_REWARD_COLLECT.Types.ERROR_CODE.NOT_COMPLETE,
            game.ask<S_POINT_DAILY_REWARD_COLLECT>(C_POINT_DAILY_REWARD_COLLECT.CreateBuilder().SetId(2).Build()).Result);
        Assert.Equal(S_POINT_PROGRESS_REWARD_COLLECT.Types.ERROR_CODE.TODAY_NOT_COMPLETE,
            game.ask<S_POINT_PROGRESS_REWARD_COLLECT>(C_POINT_PROGRESS_REWARD_COLLECT.CreateBuilder().SetFestivalId(tents).Build()).Result);

        Assert.Equal(default, game.ask<pb_shop.S_FESTIVALSHOP_BUY>(pb_shop.C_FESTIVALSHOP_BUY.CreateBuilder().SetId(1).SetCount(1).Build()).Result);
        Assert.Equal(pb_shop.S_FESTIVALSHOP_BUY.Types.ERROR_CODE.NOT_ENOUGH_POINT,
            game.ask<pb_shop.S_FESTIVALSHOP_BUY>(pb_shop.C_FESTIVALSHOP_BUY.CreateBuilder().SetId(1).SetCount(1).Build()).Result);
    }

    [Fact]
    public void who_holds_the_gate_is_paid_for_each_wave_and_pays_one_key()
    {
        var date = begin(snow, 60);
        int keys = state(snow).Key;
        var (seen, result) = fight(enter(14), 40);
        Assert.Single(seen.OfType<S_STAGE_BEGIN>().DistinctBy(static begun => begun.GetStage(0).Wave), static begun => begun.GetStage(0).Wave == 1);
        Assert.True(result.SurvivalWave >= 5);
        Assert.Equal((keys - 1, result.SurvivalWave, result.SurvivalWave), (state(snow).Key, state(snow).SurvivalBattle.TodayWave, state(snow).SurvivalBattle.AccumulateWave));

        int gold = game.player.user.Gold;
        Assert.Equal(1, game.ask<S_SURVIVAL_REWARD_COLLECT>(C_SURVIVAL_REWARD_COLLECT.CreateBuilder().SetBattleId(14).Build()).RewardNum);
        Assert.True(game.player.user.Gold > gold);

        // What he does not take is his all the same when the gate closes.
        game.give(player => Festivals.change(player, snow, static info => info.SetSurvivalBattle(info.SurvivalBattle.ToBuilder().SetAccumulateWave(36))));
        Now.shift += (date.end - 2 - Now.seconds) * 1000;
        game.tick();
        Now.shift += (date.end - Now.seconds) * 1000;
        Assert.Equal(4, letters().Where(static item => item.Type == MAIL_ITEM_TYPE.MI_SCROLL).Sum(static item => item.Count));
        Assert.Equal(S_SURVIVAL_REWARD_COLLECT.Types.ERROR_CODE.NOT_ENOUGH_WAVE,
            game.ask<S_SURVIVAL_REWARD_COLLECT>(C_SURVIVAL_REWARD_COLLECT.CreateBuilder().SetBattleId(14).Build()).Result);
        Assert.Equal(S_START_BATTLE.Types.ERROR_CODE.FESTIVAL_END, game.ask<S_START_BATTLE>(enter(14)).Result);
    }

    [Fact]
    public void each_team_that_falls_leaves_a_chest_even_if_the_last_one_stands()
    {
        begin(tents, 30);
        var (_, result) = fight(enter(4));
        Assert.InRange(result.TagteamStage, 1, 5);
        Assert.Equal(result.TagteamStage, state(tents).TagteamBattle.ClearStage);
        var collect = C_TAGTEAM_REWARD_COLLECT.CreateBuilder().SetBattleId(4).SetStage(1).Build();
        var answer = game.send(collect);
        int box = answer.OfType<pb_loot.S_PACK>().Single().Loot.PickIdList.Single();
        Assert.Equal(3, game.player.all<Picking>().find(box)!.LootRuneCount);
        Assert.Equal(S_TAGTEAM_REWARD_COLLECT.Types.ERROR_CODE.ALREADY_COLLECTED, game.ask<S_TAGTEAM_REWARD_COLLECT>(collect).Result);
        Now.shift += day;
        Assert.Contains(game.tick().OfType<S_UPDATE>(), static update => update is { HasTagteamBattle: true, TagteamBattle.ClearStage: 0 });
    }

    /// <summary>What comes by mail now.</summary>
    IEnumerable<pb_mail.MailItem> letters() => game.tick().OfType<pb_mail.S_ADD>().SelectMany(static letters => letters.MailDataList).SelectMany(static letter => letter.ItemList);

    [Fact]
    public void what_was_earned_and_not_collected_comes_by_mail()
    {
        var date = begin(tents, 10);
        game.give(static player => Festivals.change(player, tents, static info => info.SetPointGainToday(60)
            .SetQuest(0, info.GetQuest(0).ToBuilder().SetCurValue(3)).SetQuest(2, info.GetQuest(2).ToBuilder().SetCurValue(5))));
        game.ask<S_POINT_DAILY_REWARD_COLLECT>(C_POINT_DAILY_REWARD_COLLECT.CreateBuilder().SetId(1).Build());
        Now.shift += day;
        // For 60 points of the day, and for the day itself.
        Assert.Equal([(MAIL_ITEM_TYPE.MI_DIAMOND, 10), (MAIL_ITEM_TYPE.MI_GOLD, 10000)], letters().Select(static item => (item.Type, item.Count)));
        Assert.Equal(2, state(tents).PointRewardProgress.Day);
        Now.shift += (date.rewards - Now.seconds) * 1000;
        // No letter holds the two keys that come with those of the first day.
        Assert.Contains((MAIL_ITEM_TYPE.MI_GOLD, 10000), letters().Select(static item => (item.Type, item.Count)));
        Assert.Equal(4, state(tents).Key);
    }

    [Fact]
    public void a_day_whose_reward_was_not_earned_waits()
    {
        begin(tents, 10);
        game.give(static player => Festivals.change(player, tents, static info => info.SetPointGainToday(50)));
        Assert.Equal(1, game.ask<S_POINT_PROGRESS_REWARD_COLLECT>(C_POINT_PROGRESS_REWARD_COLLECT.CreateBuilder().SetFestivalId(tents).Build()).RewardDay);
        Now.shift += day;
        game.tick();
        Assert.Equal((2, 0), (state(tents).PointRewardProgress.Day, state(tents).PointGainToday));
        Now.shift += 3 * (long)day;
        game.tick();
        Assert.Equal((2, 5, 10), (state(tents).PointRewardProgress.Day, state(tents).Day, state(tents).Key));
    }
}
