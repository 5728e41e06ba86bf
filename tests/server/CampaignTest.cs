using commdef;
using pb_battle;
using pb_common;
using pb_scenario;
using protocol;
using server.game;
using server.modules.monsters;

namespace tests.server;

public sealed class CampaignTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    TestGame game = new();

    public void Dispose() => game.Dispose();

    C_SINGLE_START request(int floor, int size = 3) => C_SINGLE_START.CreateBuilder().SetBattleId(floor)
        .AddRangeMonster(game.player.all<pb_monster.RawMonster>().Take(size)
            .Select(static (m, i) => FormationMonster.CreateBuilder().SetPosition(i + 1).SetMonsterId(m.Key).Build())).Build();

    /// <summary>Strong enough to win for sure.</summary>
    void train() => game.give(static player =>
    {
        foreach (var (id, monster) in player.all<pb_monster.RawMonster>().ToList())
            player.all<pb_monster.RawMonster>().put(id, monster.ToBuilder().SetStar(4).SetLevel(20).Build());
    });

    /// <summary>Lets the battle play by itself until the client is asked to show its end.</summary>
    List<Message> fight()
    {
        var news = new List<Message>();
        while (news.LastOrDefault() is not S_INTERRUPT) news.AddRange(game.send(C_AUTO.DefaultInstance));
        return news;
    }

    [Fact]
    public void a_won_battle_brings_its_spoils_and_opens_the_next_floor()
    {
        _ = tables;
        train();
        var before = game.user;
        Assert.Equal(S_SINGLE_START.Types.ERROR_CODE.PROGRESS_LIMIT, game.ask<S_SINGLE_START>(request(102)).Result);
        var begun = game.send(request(101));
        // The client keeps its loading picture if these come in another order.
        Assert.Equal([typeof(S_SINGLE_START), typeof(S_ENTER_BATTLE), typeof(S_BATTLE_START), typeof(S_STAGE_BEGIN)],
            begun.SkipWhile(static m => m is not S_SINGLE_START).Take(4).Select(static m => m.GetType()));
        Assert.Equal([.. game.player.all<pb_monster.RawMonster>().Take(3).Select(static m => m.Value.Base.Template)], begun.OfType<S_ENTER_BATTLE>().Single().MonsterTemplateList);
        fight();
        Assert.Equal(before.Gold, game.stored.user.Gold);

        var end = game.send(C_CONTINUE.DefaultInstance);
        var result = Assert.IsType<S_SINGLE_RESULT>(end[^1]).Result;
        Assert.IsType<S_BATTLE_END>(end[^2]);
        Assert.Equal((BATTLE_RESULT.BR_WIN, 1), (result.Result, end.OfType<S_UPDATE>().Single().Progress.Floor));
        Assert.Equal((before.Gold + result.LootBase.Gold, true), (game.stored.user.Gold, game.stored.user.Decienergy < before.Decienergy));
        Assert.Equal(default, game.ask<S_SINGLE_START>(request(102), last: false).Result);
    }

    /// <summary>With the monsters, the energy and the experience that the game really gives, and without any help from the workshop.</summary>
    [Fact]
    public void new_players_win_three_floors_and_meet_their_match_in_the_first_chapter()
    {
        const int players = 20;
        int[] won = [.. Enumerable.Range(1, players).Select(seed =>
        {
            game.Dispose();
            game = new(seed);
            int floor = 101;
            while (DBC.scenarioFloors.ContainsKey(floor) && win(floor)) floor++;
            return floor - 101;
        })];
        Assert.True(won.Count(static floors => floors >= 3) >= players * 0.9, string.Join(' ', won));
        Assert.True(won.Count(static floors => floors < 7) >= players * 0.5, string.Join(' ', won));
    }

    bool win(int floor, int size = 3)
    {
        Assert.Equal(default, game.ask<S_SINGLE_START>(request(floor, size), last: false).Result);
        fight();
        return game.send(C_CONTINUE.DefaultInstance).OfType<S_SINGLE_RESULT>().Single().Result.Result == BATTLE_RESULT.BR_WIN;
    }

    /// <summary>
    /// The first evenings without any luck: the friends of the introduction and one more with three stars, who got a Glowmote. They fight by
    /// themselves, and whoever loses feeds each of them once.
    /// </summary>
    [Fact]
    public void the_road_rises_slowly_and_an_early_battle_can_be_lost()
    {
        const int players = 30, brambucks = 201, kinds = 5, glow = 1620, size = 4, orchard = 105;
        int[] floors = [101, 102, 103, 104, orchard, 106, 107, 201, 202, 203, 204], won = new int[floors.Length];
        for (int seed = 1; seed <= players; seed++)
        {
            game.Dispose();
            game = new(seed);
            game.give(player => player.obtain(MonsterRecords.body(brambucks + seed % kinds), 3, 11));
            for (int i = 0; i < floors.Length; i++)
            {
                game.give(static player => player.gainEnergy(100));
                if (win(floors[i], size))
                {
                    won[i]++;
                    continue;
                }
                int meals = 0;
                do
                {
                    Assert.True(++meals < 5, $"{floors[i]} is a wall.");
                    game.give(static player =>
                    {
                        foreach (var (id, monster) in player.all<pb_monster.RawMonster>().ToList())
                            player.all<pb_monster.RawMonster>().put(id, MonsterRules.feed(monster, glow).monster);
                    });
                }
                while (!win(floors[i], size));
            }
        }
        string told = string.Join(", ", floors.Zip(won, static (floor, count) => $"{floor}: {count}"));
        TestContext.Current.TestOutputHelper?.WriteLine(told);
        Assert.True(floors.Zip(won).All(static each => each.First == orchard ? each.Second is > players / 4 and < players * 3 / 4 : each.Second > players * 2 / 3), told);
    }

    [Fact]
    public void a_lost_battle_costs_energy_and_changes_no_progress()
    {
        game.send(request(101));
        Assert.Equal(S_SINGLE_START.Types.ERROR_CODE.ALREADY_IN_BATTLE, game.ask<S_SINGLE_START>(request(101)).Result);
        var end = game.send(C_GIVE_UP.DefaultInstance);
        Assert.Equal([typeof(S_GIVE_UP), typeof(S_GIVE_UP_NOTIFY), typeof(S_BATTLE_END), typeof(S_SINGLE_RESULT)], end.TakeLast(4).Select(static m => m.GetType()));
        Assert.Equal(0, game.stored.get<pb_scenario.S_INIT>().ProgressCount);
    }

    /// <summary>Nothing but the commands is kept, and yet the fighters stand as they stood.</summary>
    [Fact]
    public void a_battle_goes_on_after_a_restart_of_the_server()
    {
        train();
        game.send(request(101));
        Now.shift += 5_000;
        game.send(C_AUTO.DefaultInstance);
        // He is called away, and later closes the game.
        Now.shift += 600_000;
        game.send(C_AUTO.DefaultInstance);
        Now.shift += 3_600_000;
        var before = game.player.fight!.battle.standing.Select(static f => (f.id, f.hp, (int)f.gauge)).ToList();
        game.restart();
        Assert.Equal(BATTLE_TYPE.BTL_SCENARIO, game.initial.OfType<pb_battle.S_INIT>().Single().HasRecovery);
        var again = game.send(C_RECOVER.DefaultInstance);
        Assert.Equal(before, game.player.fight!.battle.standing.Select(static f => (f.id, f.hp, (int)f.gauge)));
        Assert.Equal([typeof(S_RECOVER), typeof(S_ENTER_BATTLE), typeof(S_BATTLE_START), typeof(S_STAGE_BEGIN), typeof(S_WAIT_INSTRACTION)], again.Select(static m => m.GetType()));
        fight();
        var result = Assert.IsType<S_SINGLE_RESULT>(game.send(C_CONTINUE.DefaultInstance)[^1]);
        Assert.InRange(result.Result.ClearMs, 35_000, 95_000);
    }

    [Fact]
    public void a_lent_monster_fights_once_a_day()
    {
        train();
        var team = request(101).ToBuilder().AddMonster(FormationMonster.CreateBuilder().SetPosition(4).SetAidId(1)).Build();
        Assert.Contains(game.send(team).OfType<S_STAGE_BEGIN>().Single().StageList[0].Camp1.UnitList, static unit => unit.Position == 4 && unit.MonsterId == 0);
        game.send(C_GIVE_UP.DefaultInstance);
        Assert.Equal(FORMATION_ERROR.FE_NPC_AID_USED_ALREADY, game.ask<S_SINGLE_START>(team).FormationError);

        // So do those of a guild.
        C_SINGLE_START with(int aid) => request(101).ToBuilder().AddMonster(FormationMonster.CreateBuilder().SetPosition(4).SetAidId(aid)).Build();
        game.send(pb_guild.C_JOIN.CreateBuilder().SetGuildId(DBC.residentGuilds.Values.First(static guild => guild.isAutoJoin).id).Build());
        game.tick();
        int lent = game.player.heard<pb_monster.S_INIT_GUILD_AID>().AidList[0].AidId;
        Assert.Equal(FORMATION_ERROR.FE_AID_NOT_EXISTS, game.ask<S_SINGLE_START>(with(lent + 4000)).FormationError);
        Assert.Contains(game.send(with(lent)).OfType<S_STAGE_BEGIN>().Single().StageList[0].Camp1.UnitList, static unit => unit.Position == 4 && unit.MonsterId == 0);
        game.send(C_GIVE_UP.DefaultInstance);
        Assert.Equal(FORMATION_ERROR.FE_GUILD_AID_USED_ALREADY, game.ask<S_SINGLE_START>(with(lent)).FormationError);

        // And a mentor helps some times more. Those who know everything take a pupil after a while.
        game.send(pb_social.C_MENTEE_REQUEST_SEND.CreateBuilder()
            .SetUserId(DBC.residents.Values.First(static resident => resident.level == DBC.userMaxLevel && resident.daysAway == 0).id).Build());
        Now.shift += 30000;
        game.tick();
        int mentors = game.player.heard<pb_monster.S_INIT_SOCIAL_AID>().AidMentor.AidId;
        for (int i = 0; i < DBC.socialConstants.mentorAidDailyUseCount; i++)
        {
            Assert.NotEmpty(game.send(with(mentors)).OfType<S_STAGE_BEGIN>());
            game.send(C_GIVE_UP.DefaultInstance);
        }
        Assert.Equal(FORMATION_ERROR.FE_INVITE_AID_COUNT_LIMIT, game.ask<S_SINGLE_START>(with(mentors)).FormationError);
    }
}
