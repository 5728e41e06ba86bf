using commdef;
using pb_common;
using pb_kept;
using protocol;
using server.game;
using server.modules;
using server.modules.battles;
using server.modules.monsters;
using Battle = server.battle.Battle;
using Choice = server.battle.Choice;
using Round = server.battle.Round;

namespace tests.server;

/// <summary>Fighting anywhere but in the campaign.</summary>
public sealed class VenuesTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>Monsters of all schools, too strong for anything on the first floors.</summary>
    IEnumerable<FormationMonster> team(SCHOOL school = SCHOOL.SCH_WATER)
    {
        var body = MonsterRecords.body(DBC.monsters.Values.First(monster => monster.school == school && monster.canSummon).id);
        return game.give(player => Enumerable.Range(1, 4).Select(position =>
            FormationMonster.CreateBuilder().SetPosition(position).SetMonsterId(player.obtain(body, 6, 60).Id).Build()).ToList());
    }

    List<Message> fight(Message start)
    {
        var news = game.send(start);
        while (news[^1] is not pb_battle.S_INTERRUPT)
        {
            Assert.NotNull(game.player.fight);
            news.AddRange(game.send(pb_battle.C_AUTO.DefaultInstance));
        }
        return [.. news, .. game.send(pb_battle.C_CONTINUE.DefaultInstance)];
    }

    [Fact]
    public void a_dungeon_has_four_stages_and_gives_a_better_rune_the_first_time()
    {
        _ = tables;
        pb_dungeon.C_SINGLE_START request(int floor) => pb_dungeon.C_SINGLE_START.CreateBuilder().SetType(DUNGEON_TYPE.DUNG_GIANT).SetFloor(floor).AddRangeMonster(team()).Build();
        Assert.Equal(pb_dungeon.S_SINGLE_START.Types.ErrorCode.PROGRESS_LIMIT, game.ask<pb_dungeon.S_SINGLE_START>(request(2)).Result);

        var news = fight(request(1));
        Assert.Equal((DUNGEON_TYPE.DUNG_GIANT, 1), (news.OfType<pb_dungeon.S_ENTER_BATTLE>().Single().Type, news.OfType<pb_dungeon.S_ENTER_BATTLE>().Single().Floor));
        Assert.Equal([1, 2, 3, 4], news.OfType<pb_battle.S_STAGE_BEGIN>().Select(static stage => stage.StageList[0].Wave));
        Assert.Equal((1, 1), (news.OfType<pb_dungeon.S_UPDATE>().Single().Progress.Floor, news.OfType<pb_dungeon.S_UPDATE>().Single().ClearReward.Floor));
        var result = Assert.IsType<pb_dungeon.S_SINGLE_RESULT>(news[^1]);
        Assert.Equal((BATTLE_RESULT.BR_WIN, 4, 2), (result.Result.Result, result.MonsterCount, result.Result.LootCount));
        Assert.All(result.Result.LootList, loot => Assert.NotNull(game.stored.all<Rune>().find(loot.RuneId)));
        Assert.Equal(1, game.initial.OfType<pb_dungeon.S_INIT>().Single().ProgressList.Single().Floor);
        Assert.Equal(1, ((pb_dungeon.S_SINGLE_RESULT)fight(request(1))[^1]).Result.LootCount);
    }

    /// <summary>So far has he come in the first dungeon.</summary>
    void reach(int floor) => know(pb_religeon.S_INIT.CreateBuilder().AddProgress(pb_religeon.Progress.CreateBuilder().SetId((int)DUNGEON_TYPE.DUNG_GIANT).SetFloor(floor)));
    void know(pb_religeon.S_INIT.Builder dungeons) => game.give(player => player.all<pb_religeon.S_INIT>().put((int)BATTLE_TYPE.BTL_DUNGEON, dungeons.Build()));

    [Fact]
    public void the_first_dungeon_leads_to_the_others()
    {
        var request = pb_dungeon.C_SINGLE_START.CreateBuilder().SetType(DUNGEON_TYPE.DUNG_DRAGON).SetFloor(1).AddRangeMonster(team()).Build();
        reach(DungeonHelper.openingFloor - 1);
        Assert.Equal(pb_dungeon.S_SINGLE_START.Types.ErrorCode.PROGRESS_LIMIT, game.ask<pb_dungeon.S_SINGLE_START>(request).Result);
        reach(DungeonHelper.openingFloor);
        Assert.Equal(default, game.ask<pb_dungeon.S_SINGLE_START>(request, last: false).Result);
    }

    /// <summary>What may be ordered has changed, and nobody could take back what he doesn't see.</summary>
    [Fact]
    public void orders_that_are_not_offered_any_more_are_forgotten()
    {
        know(pb_religeon.S_INIT.CreateBuilder().AddEnemyFocus(pb_religeon.EnemyFocus.CreateBuilder().SetId((int)DUNGEON_TYPE.DUNG_GIANT)
            .AddRangeMidbossFocus([FOCUS_TARGET_TYPE.FTT_BOSS, FOCUS_TARGET_TYPE.FTT_MID_BOSS]).AddRangeBossFocus([FOCUS_TARGET_TYPE.FTT_CREEP, FOCUS_TARGET_TYPE.FTT_WARD_LEFT])));
        var told = game.initial.OfType<pb_dungeon.S_INIT>().Single().EnemyFocusList.Single();
        Assert.Equal([FOCUS_TARGET_TYPE.FTT_MID_BOSS, FOCUS_TARGET_TYPE.FTT_WARD_LEFT], told.MidbossFocusList.Concat(told.BossFocusList));
    }

    [Fact]
    public void a_clover_is_used_up_and_multiplies_what_is_found()
    {
        var request = pb_dungeon.C_SINGLE_START.CreateBuilder().SetType(DUNGEON_TYPE.DUNG_GIANT).SetFloor(1).SetUseLuckycharm(true).AddRangeMonster(team()).Build();
        Assert.Equal(pb_dungeon.S_SINGLE_START.Types.ErrorCode.NO_LUCKYCHARM, game.ask<pb_dungeon.S_SINGLE_START>(request).Result);
        game.give(static player => { player.user = player.user.ToBuilder().SetLuckycharm(1).Build(); });
        int finds = ((pb_dungeon.S_SINGLE_RESULT)fight(request)[^1]).Result.LootCount - 1;
        Assert.True(finds >= DBC.constants.luckycharmDropTimes && finds % DBC.constants.luckycharmDropTimes == 0);
        Assert.Equal(0, game.stored.user.Luckycharm);
    }

    [Fact]
    public void cards_last_for_their_time_or_for_the_battles_that_profit_and_then_the_client_forgets_them()
    {
        static pb_user.C_USE_CARD use(int card) => pb_user.C_USE_CARD.CreateBuilder().SetId(card).Build();
        static pb_dungeon.C_SINGLE_START enter(DUNGEON_TYPE type) => pb_dungeon.C_SINGLE_START.CreateBuilder().SetType(type).SetFloor(1).Build();
        const int candle = 1, clover = 10, times = 10;
        game.give(static player => Goods.give(player, FLASHSHOP_GOODS.FSG_USERBUFF_CARD, clover, 1));
        game.send(use(candle));
        game.send(use(clover));
        game.give(static player => player.gainEnergy(500));
        // It is for the wood, and this one is wet.
        reach(DungeonHelper.openingFloor);
        Assert.DoesNotContain(fight(enter(DUNGEON_TYPE.DUNG_DRAGON).ToBuilder().AddRangeMonster(team(SCHOOL.SCH_WOOD)).Build()), static news => news is pb_user.S_USERBUFF_UPDATE);
        for (int left = times - 1; left > 0; left--)
            Assert.Equal((clover, left), fight(wood()).OfType<pb_user.S_USERBUFF_UPDATE>().Select(static news => (news.Userbuff.Id, news.Userbuff.EndCount)).Single());
        Assert.Equal(clover, fight(wood()).OfType<pb_user.S_USERBUFF_REMOVE>().Single().Id);

        Assert.Equal(candle, game.initial.OfType<pb_user.S_INIT>().Single().UserbuffList.Single().Id);
        Now.shift += 25 * 3600_000;
        Assert.Equal(candle, game.tick().OfType<pb_user.S_USERBUFF_REMOVE>().Single().Id);
        Assert.Empty(game.initial.OfType<pb_user.S_INIT>().Single().UserbuffList);

        Message wood() => enter(DUNGEON_TYPE.DUNG_GIANT).ToBuilder().AddRangeMonster(team(SCHOOL.SCH_FIRE)).Build();
    }

    [Fact]
    public void energy_is_spared_as_the_window_shows_it()
    {
        var start = pb_kept.Start.CreateBuilder().AddLineup(Formation.lineup(team())).Build();
        int usual = Terms.energy(game.player, start, BATTLE_TYPE.BTL_DUNGEON);
        int tech = DBC.clientConstants.scenarioEnergyTechId, level = DBC.techLevelGlory[DBC.gloryTeches[tech].effect].First(static row => row.Value.param == 10).Key;
        game.give(player => player.set(pb_shop.S_INIT.CreateBuilder().AddArenatech(Tech.CreateBuilder().SetId(tech).SetLevel(level)).Build()));
        Assert.Equal((usual, usual * 90 / 100), (Terms.energy(game.player, start, BATTLE_TYPE.BTL_DUNGEON), Terms.energy(game.player, start, BATTLE_TYPE.BTL_SCENARIO)));
    }

    [Fact]
    public void each_dungeon_gives_runes_that_exist()
    {
        var spoils = new Spoils(game.player, new(1));
        foreach (var dungeon in DBC.dungeons.Values)
            Assert.All(Enumerable.Range(0, 50), _ => Assert.Contains(spoils.rune(dungeon.lootRuneType, 1, 6, RUNE_QUALITY.RQ_EPIC).Type, DBC.runes.Keys));
    }

    [Fact]
    public void a_shrine_gives_relics_and_remembers_whom_to_attack()
    {
        var result = (pb_religeon.S_SINGLE_RESULT)fight(pb_religeon.C_SINGLE_START.CreateBuilder().SetId(1).SetFloor(1).AddRangeMonster(team()).Build())[^1];
        Assert.NotNull(game.stored.all<Relic>().find(result.Result.LootList.Single().RelicId));
        var focus = pb_religeon.EnemyFocus.CreateBuilder().SetId(1).AddBossFocus(FOCUS_TARGET_TYPE.FTT_WARD_LEFT).Build();
        Assert.Equal(focus, game.send(pb_religeon.C_SET_ENEMY_FOCUS.CreateBuilder().SetEnemyFocus(focus).Build()).OfType<pb_religeon.S_UPDATE>().Single().EnemyFocus);
        Assert.Equal(focus, game.initial.OfType<pb_religeon.S_INIT>().Single().EnemyFocusList.Single());
    }

    /// <summary>On the screen, behind it, and when a battle is taken up again after the order has changed.</summary>
    [Theory]
    [InlineData(FOCUS_TARGET_TYPE.FTT_BOSS, 1)]
    [InlineData(FOCUS_TARGET_TYPE.FTT_WARD_LEFT, 2)]
    [InlineData(FOCUS_TARGET_TYPE.FTT_WARD_RIGHT, 3)]
    public void monsters_attack_whom_the_player_wants(FOCUS_TARGET_TYPE wanted, int place)
    {
        void order(FOCUS_TARGET_TYPE first) => game.send(pb_dungeon.C_SET_ENEMY_FOCUS.CreateBuilder().SetEnemyFocus(pb_dungeon.EnemyFocus.CreateBuilder()
            .SetType(DUNGEON_TYPE.DUNG_GIANT).AddMidbossFocus(FOCUS_TARGET_TYPE.FTT_MID_BOSS).AddBossFocus(first)).Build());
        static IEnumerable<(UNIT_TYPE, int)> firstVictims(IEnumerable<Message> messages)
        {
            var enemies = new List<pb_battle.Unit>();
            foreach (var message in messages)
                if (message is pb_battle.S_STAGE_BEGIN begun) enemies = [.. begun.StageList[0].Camp2.UnitList];
                else if (message is pb_battle.S_ACTION { HasCast: true } action && enemies.Find(unit => unit.UnitId == action.Cast.CastInfoList[0].ManualTarget) is { } victim)
                {
                    yield return (victim.Type, victim.Position);
                    enemies = [];
                }
        }
        order(wanted);
        var news = game.send(pb_dungeon.C_SINGLE_START.CreateBuilder().SetType(DUNGEON_TYPE.DUNG_GIANT).SetFloor(1).AddRangeMonster(team()).Build());
        var unseen = new Fight(game.player.fight!.venue, game.player.fight.met);
        unseen.playOut(game.player);
        while (!firstVictims(news).Skip(3).Any()) news.AddRange(game.send(pb_battle.C_AUTO.DefaultInstance));
        string before = ClientBattle.describe(game.player.fight.battle.standing);
        order(FOCUS_TARGET_TYPE.FTT_NONE);
        game.restart();
        _ = game.initial;
        Assert.Equal(before, ClientBattle.describe(game.player.fight!.battle.standing));
        foreach (var told in new[] { news, unseen.record() })
            Assert.Equal([(UNIT_TYPE.UNIT_BOSS, 1), (place == 1 ? UNIT_TYPE.UNIT_BOSS : UNIT_TYPE.UNIT_WARD, place)], firstVictims(told).Where(static (_, stage) => stage % 2 == 1));
    }

    [Fact]
    public void monsters_help_whom_the_player_wants_behind_the_screen_too()
    {
        var monsters = kinds(6, 3, 20);
        int boss = DBC.rifts.Keys.First(), weak = monsters[4];
        game.send(pb_rift.C_SET_ALLY_FOCUS.CreateBuilder().SetAllyFocus(pb_rift.AllyFocus.CreateBuilder().SetBossTemplate(boss).SetMonsterId(weak)).Build());
        game.send(pb_raid.C_SET_ALLY_FOCUS.CreateBuilder().SetAllyFocus(pb_raid.AllyFocus.CreateBuilder().SetSchool(SCHOOL.SCH_WOOD).SetMonsterId(weak)).Build());
        List<FormationMonster> places = [.. monsters.Select(static (id, i) => at(i % 3 + 1, id))];
        foreach (var request in new Message[]
        {
            pb_rift.C_SINGLE_START.CreateBuilder().SetBossTemplate(boss).SetLeaderPosition(1).AddRangeMonster(monsters.Select(static (id, i) => at(i + 1, id))).Build(),
            pb_raid.C_SINGLE_START.CreateBuilder().SetSchool(SCHOOL.SCH_WOOD).SetLeaderPosition1(1).SetLeaderPosition2(1).AddRangeMonster1(places[..3]).AddRangeMonster2(places[3..]).Build(),
        })
        {
            game.send(request);
            var fight = game.player.fight!;
            Assert.Equal(weak, fight.battle.standing.Single(fighter => fighter.id == fight.venue.preferred(game.player, fight.battle, fight.met.Start).ally).monsterId);
            game.send(pb_battle.C_GIVE_UP.DefaultInstance);
        }
    }

    /// <summary>Grottoes borrow the keepers of dungeons, and each kind of place teaches them something else. It never keeps them from what they know themselves.</summary>
    [Fact]
    public void keepers_fight_with_all_the_skills_that_are_shown()
    {
        static Round last(Expedition place, int id, int floor) => place.rounds(Encounter.CreateBuilder().SetId(1).SetStart(place.start(id, floor))
            .AddOwn(Team.CreateBuilder().AddRangeMember(Enumerable.Range(1, 4).Select(static at => Formation.member(at, AnyBattle.monster(201, 6, 60)).Build()))).Build())[^1];
        var saltworks = DBC.monsters[DBC.dungeons[DUNGEON_TYPE.DUNG_DRAGON].bossId].skills.Where(static skill => skill != 0).Append(DBC.dungeonConstants.bossExtraSpell);
        foreach (int floor in new[] { 3, 10 })
            Assert.Equal(saltworks, last(new DungeonModule(new(1)), (int)DUNGEON_TYPE.DUNG_DRAGON, floor).others[0].moves.Select(static move => move.template));
        var shrine = last(new ReligeonModule(new(1)), 1, 1);
        Assert.All(shrine.others[0].moves, static move => Assert.Equal(move.row.maxLevel, move.level));
        Assert.NotEqual(DBC.religeonConstants.bossExtraSpell, Choice.move(shrine.others[0], [.. shrine.own, shrine.others[0]]).template);
    }

    [Fact]
    public void a_grotto_lets_only_its_own_school_in_and_only_on_its_days()
    {
        var today = game.initial.OfType<pb_attrgeon.S_INIT>().Single().ScheduleList.ToLookup(static schedule => schedule.HasCloseUtc, static schedule => schedule.School);
        pb_attrgeon.C_SINGLE_START request(SCHOOL school, SCHOOL monsters) =>
            pb_attrgeon.C_SINGLE_START.CreateBuilder().SetSchool(school).SetFloor(1).AddRangeMonster(team(monsters)).Build();
        foreach (var closed in today[false])
            Assert.Equal(pb_attrgeon.S_SINGLE_START.Types.ErrorCode.WRONG_DAY, game.ask<pb_attrgeon.S_SINGLE_START>(request(closed, closed)).Result);

        var open = today[true].First();
        var other = open == SCHOOL.SCH_WATER ? SCHOOL.SCH_FIRE : SCHOOL.SCH_WATER;
        Assert.Equal(pb_attrgeon.S_SINGLE_START.Types.ErrorCode.WRONG_MONSTER_SCHOOL, game.ask<pb_attrgeon.S_SINGLE_START>(request(open, other)).Result);
        // The same holds for what a friend lends: his monster as it is seen now.
        var friend = game.join("Friend");
        friend.send(pb_social.C_FRIEND_REQUEST_SEND.CreateBuilder().SetUserId(game.player.id).Build());
        game.send(pb_social.C_FRIEND_REQUEST_SEND.CreateBuilder().SetUserId(friend.player.id).Build());
        foreach (var (school, result) in new[] { (other, pb_attrgeon.S_SINGLE_START.Types.ErrorCode.WRONG_MONSTER_SCHOOL), (open, default) })
        {
            var shown = MonsterRecords.body(DBC.monsters.Values.First(monster => monster.school == school && monster.canSummon).id);
            friend.send(pb_monster.C_SET_REP_MONSTER.CreateBuilder().SetMonsterId(friend.give(player => player.obtain(shown, 6, 60).Id)).Build());
            game.tick();
            int aid = game.player.heard<pb_monster.S_INIT_SOCIAL_AID>().AidFriendList.Single().AidId;
            var helped = pb_attrgeon.C_SINGLE_START.CreateBuilder().SetSchool(open).SetFloor(1).AddRangeMonster(team(open).Take(1))
                .AddMonster(FormationMonster.CreateBuilder().SetPosition(2).SetAidId(aid)).Build();
            Assert.Equal(result, game.ask<pb_attrgeon.S_SINGLE_START>(helped, last: false).Result);
        }
        game.send(pb_battle.C_GIVE_UP.DefaultInstance);
        var before = game.stored.all<Essence>();
        var essence = ((pb_attrgeon.S_SINGLE_RESULT)fight(request(open, open))[^1]).Result.LootList.Single().Essence;
        Assert.Equal(before.find(essence.Id)!.Count + essence.Count, game.stored.all<Essence>().find(essence.Id)!.Count);
    }

    [Theory]
    [InlineData("2026-12-21", SCHOOL.SCH_WATER, "2026-12-21", "2026-12-22")]
    [InlineData("2026-12-22", SCHOOL.SCH_WATER, "2026-12-26", "2026-12-29")]
    [InlineData("2026-12-25", SCHOOL.SCH_DARK, "2026-12-25", "2026-12-28")]
    [InlineData("2026-12-27", SCHOOL.SCH_WOOD, "2026-12-27", "2026-12-28")]
    public void days_in_a_row_are_one(string today, SCHOOL school, string opens, string closes) =>
        Assert.Equal((DateTime.Parse(opens, Invariant), DateTime.Parse(closes, Invariant)), AttrgeonModule.opening(school, DateTime.Parse(today, Invariant)));

    static readonly IFormatProvider Invariant = System.Globalization.CultureInfo.InvariantCulture;

    [Fact]
    public void the_tower_is_climbed_floor_by_floor_even_over_a_restart()
    {
        pb_tower.C_FIGHT request(int floor) => pb_tower.C_FIGHT.CreateBuilder().SetDifficulty(TOWER_DIFFICULTY.TD_HARD).SetFloor(floor).AddRangeMonster(team()).Build();
        _ = game.initial.ToList();
        Assert.Equal(1, fight(request(1)).OfType<pb_tower.S_PROGRESS_UPDATE>().Single().HardProgress);
        var before = game.user;
        // A floor that is cleared is free, and gives nothing.
        Assert.Equal(0, ((pb_tower.S_BATTLE_RESULT)fight(request(1))[^1]).Result.LootBase.Gold);
        Assert.Equal(before, game.user);
        game.send(request(2));
        game.restart();
        var initial = game.initial.ToList();
        Assert.Equal(BATTLE_TYPE.BTL_TOWER, initial.OfType<pb_battle.S_INIT>().Single().HasRecovery);
        Assert.Equal((0, 1, 1, 10), initial.OfType<pb_tower.S_INIT>()
            .Select(static tower => (tower.NormalProgress, tower.HardProgress, tower.HardProgressHistory, tower.HardThemeCount)).Single());
        Assert.Equal(pb_tower.S_FIGHT.Types.ERROR_CODE.ALREADY_IN_BATTLE, game.ask<pb_tower.S_FIGHT>(request(2)).Result);
    }

    [Fact]
    public void the_tower_begins_anew_each_month_but_not_its_first_prizes()
    {
        var request = pb_tower.C_FIGHT.CreateBuilder().SetDifficulty(TOWER_DIFFICULTY.TD_NORMAL).SetFloor(1).AddRangeMonster(team()).Build();
        int prize()
        {
            int before = game.user.Diamond;
            fight(request);
            return game.user.Diamond - before;
        }
        _ = game.initial.ToList();
        Assert.Equal(DBC.towerDrops[1].firstReward.count, prize());
        Now.shift += 31 * 86_400_000L;
        game.tick();
        Assert.Equal(0, prize());
        Assert.Equal(1, game.player.get<pb_tower.S_INIT>().NormalProgress);
    }

    /// <summary>The window names the first one's skill before the duel.</summary>
    [Fact]
    public void the_regulars_of_the_arena_have_a_leader_too()
    {
        foreach (var npc in DBC.arenaNpcs.Values)
        {
            var enemies = npc.getEnemies(1);
            var meeting = Encounter.CreateBuilder().SetId(1).SetStart(Start.CreateBuilder().SetId(npc.id).SetFloor(1)).AddOwn(Formation.team(enemies)).Build();
            var last = new ArenaModule(new(1)).rounds(meeting)[^1].others[^1];
            var alone = Muster.enemies(enemies)[^1];
            Assert.Equal(MonsterHelper.getLeader(enemies[0].template, enemies[0].star) != 0,
                (last.maxHp, last.attack, last.defense, last.speed, last.critRate) != (alone.maxHp, alone.attack, alone.defense, alone.speed, alone.critRate));
        }
    }

    [Fact]
    public void a_regular_of_the_arena_is_beaten_once_a_day_for_glory_to_spend()
    {
        pb_arena.C_ENTER_NPC request() => pb_arena.C_ENTER_NPC.CreateBuilder().SetId(1).AddRangeMonster(team()).Build();
        _ = game.initial.ToList();
        int invitations = game.user.Invitation;
        var news = fight(request());
        Assert.Equal(1, news.OfType<pb_arena.S_NPC_DEFEATED>().Single().NpcId);
        Assert.Equal((BATTLE_RESULT.BR_WIN, DBC.arenaNpcs[1].firstGlory),
            news.OfType<pb_arena.S_NPC_RESULT>().Select(static end => (end.Result, end.LootList.Single().Glory)).Single());
        Assert.Equal((invitations - 1, DBC.arenaNpcs[1].firstGlory + DBC.arenaNpcs[1].rewardGlory), (game.stored.user.Invitation, game.stored.user.Glory));
        Assert.Equal(pb_arena.S_ENTER_NPC.Types.ERROR_CODE.ALREADY_VICTORY, game.ask<pb_arena.S_ENTER_NPC>(request()).Result);

        static pb_shop.C_ARENASHOP_BUY buy(int id) => pb_shop.C_ARENASHOP_BUY.CreateBuilder().SetId(id).Build();
        Assert.Equal(default, game.ask<pb_shop.S_ARENASHOP_BUY>(buy(1)).Result);
        Assert.Equal(pb_shop.S_ARENASHOP_BUY.Types.ERROR_CODE.NOT_ENOUGH_GLORY, game.ask<pb_shop.S_ARENASHOP_BUY>(buy(2)).Result);
    }

    [Fact]
    public void the_last_floor_is_as_hard_as_the_player_wants()
    {
        static pb_dungeon.C_SET_HEROIC_OPTION choice(params int[] options) =>
            pb_dungeon.C_SET_HEROIC_OPTION.CreateBuilder().SetType(DUNGEON_TYPE.DUNG_GIANT).AddRangeOption(options).Build();
        Assert.Equal(pb_dungeon.S_SET_HEROIC_OPTION.Types.ErrorCode.PROGRESS_LIMIT, game.ask<pb_dungeon.S_SET_HEROIC_OPTION>(choice(1)).Result);
        reach(10);
        Assert.Equal(pb_dungeon.S_SET_HEROIC_OPTION.Types.ErrorCode.INVALID_OPTION, game.ask<pb_dungeon.S_SET_HEROIC_OPTION>(choice(9)).Result);
        Assert.Equal(default, game.ask<pb_dungeon.S_SET_HEROIC_OPTION>(choice(1, 2)).Result);
        Assert.Equal([1, 2], game.initial.OfType<pb_dungeon.S_INIT>().Single().HeroicInfoList.Single(static info => info.Enable).OptionList);
        // A fifth of the finds goes missing: somebody without any luck has none to lose.
        var start = pb_dungeon.C_SINGLE_START.CreateBuilder().SetType(DUNGEON_TYPE.DUNG_GIANT).SetFloor(11).AddRangeMonster(team());
        Assert.Equal(pb_dungeon.S_SINGLE_START.Types.ErrorCode.MF_LOWER_ZERO, game.ask<pb_dungeon.S_SINGLE_START>(start.Build()).Result);
        game.give(static player => player.user = player.user.ToBuilder().SetLuckycharm(1).Build());
        var news = fight(start.SetUseLuckycharm(true).Build());
        Assert.Equal(11, news.OfType<pb_dungeon.S_ENTER_BATTLE>().Single().Floor);
    }

    [Fact]
    public void whoever_dares_more_meets_thistles_on_the_whole_way_and_finds_what_they_are_worth()
    {
        var thistles = DBC.dungeonHeroicOptions[DUNGEON_TYPE.DUNG_GIANT].Values.Single(static option => option.optionType == DUNGEON_HEROIC_OPTION.DHO_ALL_ENEMY_ADD_SPELL);
        var met = Encounter.CreateBuilder().SetId(1).SetStart(Start.CreateBuilder().SetId((int)DUNGEON_TYPE.DUNG_GIANT).SetFloor(1).AddOption(thistles.number))
            .AddOwn(Team.CreateBuilder().AddRangeMember(Enumerable.Range(1, 4).Select(static place => Formation.member(place, AnyBattle.monster(201, 6, 60)).Build()))).Build();
        var rounds = new DungeonModule(new(1)).rounds(met);
        var others = rounds.SelectMany(static round => round.others).ToList();
        Assert.All(others, enemy => Assert.Contains(enemy.moves, move => move.row.id == thistles.optionParam1));
        var chance = new Random(1);
        Assert.InRange(Enumerable.Range(0, 1000).Count(_ => Heroics.marks(met.Start, [1], chance)[0] == thistles.benefitParam1), 400, 600);

        var battle = new Battle(new(1), rounds, new() { scrollRate = 10000 });
        battle.playOut();
        Assert.Equal((1, others.Count(static enemy => enemy.type == UNIT_TYPE.UNIT_NORMAL)), (battle.winner, battle.scrolls));
    }

    [Fact]
    public void a_rift_counts_damage_and_brings_something_after_a_loss_too()
    {
        int boss = DBC.rifts.Keys.First();
        var monsters = kinds(6, 3, 20);
        // Eight places for six monsters: the last one is free to choose.
        var request = pb_rift.C_SINGLE_START.CreateBuilder().SetBossTemplate(boss).SetLeaderPosition(1)
            .AddRangeMonster(monsters.Select(static (id, i) => at(i < 5 ? i + 1 : 8, id)));
        Assert.Equal(FORMATION_ERROR.FE_SAME_MONSTER, game.ask<pb_rift.S_SINGLE_START>(request.Clone().ClearMonster().AddRangeMonster(team()).Build()).FormationError);
        var news = fight(request.Build());
        var result = ((pb_rift.S_SINGLE_RESULT)news[^1]).Result;
        Assert.Equal(BATTLE_RESULT.BR_LOSE, result.Result);
        Assert.Equal((DBC.getRiftRank(result.RiftScore, false), STONE_TYPE.STONE_CONVERTER), (result.RiftRank, result.LootList[0].Stone.Type));
        var record = game.initial.OfType<pb_rift.S_INIT>().Single().RecordList.Single();
        Assert.Equal((boss, result.RiftRank, result.RiftScore, 0), (record.BossTemplate, record.Rank, record.Score, record.ClearMs));
    }

    [Fact]
    public void a_raid_is_fought_on_two_stages_and_opens_the_next_difficulty()
    {
        var monsters = kinds(6, 6, 60);
        pb_raid.C_SINGLE_START request(DIFFICULTY difficulty) => pb_raid.C_SINGLE_START.CreateBuilder().SetSchool(SCHOOL.SCH_WOOD).SetDifficulty(difficulty)
            .SetLeaderPosition1(1).SetLeaderPosition2(1)
            .AddRangeMonster1(monsters.Take(3).Select(static (id, i) => at(i + 1, id))).AddRangeMonster2(monsters.Skip(3).Select(static (id, i) => at(i + 1, id))).Build();
        Assert.Equal(pb_raid.S_SINGLE_START.Types.ERROR_CODE.PROGRESS_LIMIT, game.ask<pb_raid.S_SINGLE_START>(request(DIFFICULTY.DIFF_HARD)).Result);
        var news = fight(request(DIFFICULTY.DIFF_NORMAL));
        Assert.Equal([1, 2], news.OfType<pb_battle.S_STAGE_BEGIN>().Single().StageList.Select(static stage => stage.StageId));
        Assert.Equal(DIFFICULTY.DIFF_NORMAL, news.OfType<pb_raid.S_UPDATE>().Single().Progress.Difficulty);
        Assert.Equal(STONE_TYPE.STONE_AMPLIFIER, ((pb_raid.S_SINGLE_RESULT)news[^1]).Result.LootList[0].Stone.Type);
        Assert.Equal(default, game.ask<pb_raid.S_SINGLE_START>(request(DIFFICULTY.DIFF_HARD), last: false).Result);
    }

    static FormationMonster at(int position, int id) => FormationMonster.CreateBuilder().SetPosition(position).SetMonsterId(id).Build();

    /// <summary>No two of them are alike.</summary>
    List<int> kinds(int count, int star, int level) =>
        game.give(player => DBC.monsters.Values.Where(static monster => monster.canSummon).Take(count)
            .Select(monster => player.obtain(MonsterRecords.body(monster.id), star, level).Id).ToList());

    /// <summary>The map shows the floors behind a lesson only to those who have passed it.</summary>
    [Fact]
    public void a_lesson_is_passed_with_the_fighters_that_it_brings()
    {
        static pb_train.C_START request(params int[] units) => pb_train.C_START.CreateBuilder().SetTrainId(2)
            .AddRangeMonster(units.Select(static (unit, i) => pb_train.FormationMonster.CreateBuilder().SetPosition(i + 1).SetUnitId(unit).Build())).Build();
        Assert.Equal(pb_train.S_START.Types.ERROR_CODE.PROGRESS_LIMIT, game.ask<pb_train.S_START>(request(1, 2)).Result);
        var lesson = DBC.trains[2];
        game.give(player => player.set(pb_scenario.S_INIT.CreateBuilder()
            .AddProgress(pb_scenario.Progress.CreateBuilder().SetScenarioId(lesson.scenarioId).SetFloor(lesson.insertFloor - 1)).Build()));
        Assert.Equal(pb_train.S_START.Types.ERROR_CODE.INVALID_UNIT_ID, game.ask<pb_train.S_START>(request(9)).Result);

        var news = fight(request(1, 2));
        Assert.Equal((2, lesson.rewardCount), (news.OfType<pb_train.S_UPDATE>().Single().ClearedTrain, ((pb_train.S_RESULT)news[^1]).Result.LootList.Single().Scroll.Count));
        Assert.Contains(2, game.initial.OfType<pb_train.S_INIT>().Single().ClearedTrainList);
    }

    [Fact]
    public void who_leaves_the_battle_of_the_story_finds_it_again_and_not_the_story()
    {
        using var game = new TestGame(modules: static (store, players) => Modules.create(store, players, new Random(1), tellsStory: true));
        int lesson = DBC.clientConstants.beginnerTrain;
        var request = pb_train.C_START.CreateBuilder().SetTrainId(lesson)
            .AddRangeMonster(DBC.trainAllies[lesson].Select(static (ally, i) => pb_train.FormationMonster.CreateBuilder().SetPosition(i + 1).SetUnitId(ally.unitId).Build()))
            .Build();
        Assert.Empty(game.initial.OfType<pb_train.S_INIT>().Single().ClearedTrainList);
        Assert.Equal(default, game.ask<pb_train.S_START>(request, last: false).Result);
        game.restart();
        Assert.Equal([lesson], game.initial.OfType<pb_train.S_INIT>().Single().ClearedTrainList);
        Assert.Equal(BATTLE_TYPE.BTL_TRAIN, game.initial.OfType<pb_battle.S_INIT>().Single().HasRecovery);
        var before = game.user;
        game.send(pb_battle.C_GIVE_UP.DefaultInstance);
        Assert.Equal(pb_train.S_START.Types.ERROR_CODE.INVALID_TRAIN_ID, game.ask<pb_train.S_START>(request).Result);
        Assert.Equal(before.Diamond, game.user.Diamond);
    }

    [Fact]
    public void whoever_is_tried_out_need_not_belong_to_the_player()
    {
        static pb_demo.C_START request(int kind) => pb_demo.C_START.CreateBuilder().SetTemplateId(kind).Build();
        Assert.Equal(pb_demo.S_START.Types.ERROR_CODE.INVALID_MONSTER_ID, game.ask<pb_demo.S_START>(request(911)).Result);
        var before = game.user;
        Assert.Equal(BATTLE_RESULT.BR_WIN, Assert.IsType<pb_demo.S_RESULT>(fight(request(941))[^1]).Result);
        Assert.Equal(before, game.user);
    }
}
