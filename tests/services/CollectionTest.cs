using module;
using module.service;
using op;
using protocol;
using runtime.common;

namespace tests.services;

/// <summary>The client's services and the rules of the local game, with a real line between them.</summary>
public sealed class CollectionTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    readonly GameLine line = new GameLine().logIn();

    public void Dispose() => line.Dispose();

    [Fact]
    public void the_first_login_brings_a_player_with_monsters_and_runes()
    {
        _ = tables;
        Assert.Equal("Somebody", Runtime.user.name);
        Assert.Same(Runtime.monster.rep, Runtime.monster.get(Runtime.user.repMonsterId));
        Assert.All(Runtime.monster.bag, static monster => Assert.True(monster.baseAttr.hp > 0));
        Assert.NotEqual(0, Runtime.rune.all.count);
    }

    [Fact]
    public void a_rune_goes_from_the_bag_to_a_monster_and_back()
    {
        var rune = Runtime.rune.bag.dict.Values.First();
        var monster = Runtime.monster.bag.First(monster => monster.runes[rune.slot] == null);
        int before = monster.baseAttr.hp + monster.extraAttr!.hp + monster.extraAttr.attack + monster.extraAttr.defense + monster.speed;
        line.hear(RuneNotification.EQUIPED);
        line.hear(RuneNotification.UNEQUIPED);
        sys.dispatch(RuneEvent.EQUIP, rune, monster.id);
        line.answer<pb_rune.C_EQUIP>();
        Assert.Equal((rune, monster.id, null), (monster.runes[rune.slot], rune.equipMonster, Runtime.rune.bag.get(rune.id)));
        Assert.NotEqual(before, monster.baseAttr.hp + monster.extraAttr.hp + monster.extraAttr.attack + monster.extraAttr.defense + monster.speed);

        // Taking it off costs gold, so the player is asked.
        line.game.give(static player => player.gain(gold: 100000));
        Runtime.user.gold = 100000;
        sys.dispatch(RuneEvent.UNEQUIP, rune);
        line.asked<ConfirmData>().onYes!.invoke();
        line.answer<pb_rune.C_UNEQUIP>();
        Assert.Equal((null, 0, rune), (monster.runes[rune.slot], rune.equipMonster, Runtime.rune.bag.get(rune.id)));
        Assert.Equal([RuneNotification.EQUIPED, RuneNotification.UNEQUIPED], line.heard());
    }

    /// <summary>The window lets the player choose exactly what can be sold.</summary>
    [Fact]
    public void what_the_bag_locks_the_server_refuses()
    {
        var (worn, marked, free) = (Runtime.rune.bag.dict.Values.ElementAt(0), Runtime.rune.bag.dict.Values.ElementAt(1), Runtime.rune.bag.dict.Values.ElementAt(2));
        sys.dispatch(RuneEvent.EQUIP, worn, Runtime.monster.bag.First(monster => monster.runes[worn.slot] == null).id);
        line.answer<pb_rune.C_EQUIP>();
        sys.dispatch(RuneEvent.MARK, marked.id, 3);
        line.answer<pb_rune.C_MARK>();
        foreach (var rune in new[] { worn, marked, free })
        {
            bool offered = AutoSell.refusal(rune) == null;
            Assert.Equal(offered, line.game.ask<pb_rune.S_BATCH_SELL>(pb_rune.C_BATCH_SELL.CreateBuilder().AddRuneId(rune.id).Build(), last: false).Result == default);
        }
    }

    [Fact]
    public void a_rune_that_another_monster_took_over_stays_there()
    {
        var rune = Runtime.rune.bag.dict.Values.First();
        var (first, second) = (Runtime.monster.bag[0], Runtime.monster.bag[1]);
        line.push(wear(first, rune.id), wear(second, rune.id), wear(first));
        Assert.Equal((second.id, null, rune, null), (rune.equipMonster, first.runes[rune.slot], second.runes[rune.slot], Runtime.rune.bag.get(rune.id)));
    }

    [Fact]
    public void the_gear_of_a_monster_that_is_gone_comes_back_when_the_server_says_so()
    {
        var rune = Runtime.rune.bag.dict.Values.First();
        var monster = Runtime.monster.bag[1];
        line.push(wear(monster, rune.id), pb_monster.S_MONSTER_REMOVE.CreateBuilder().AddMonsterId(monster.id).Build());
        Assert.Null(Runtime.rune.bag.get(rune.id));
    }

    static Message wear(runtime.monster.Monster monster, params int[] runes) => pb_monster.S_MONSTER_UPDATE.CreateBuilder()
        .SetMonsterId(monster.id).SetRune(pb_monster.MonsterRuneUpdate.CreateBuilder().AddRangeRune(runes)).Build();

    [Fact]
    public void players_can_take_their_data_out_of_the_game()
    {
        using var dump = System.Text.Json.JsonDocument.Parse(Json.write(GameDataDump.collect()));
        Assert.Equal(Runtime.monster.bag.Count, dump.RootElement.GetProperty("glimmons").GetArrayLength());
        Assert.All(dump.RootElement.GetProperty("gears").EnumerateArray(), static rune => Assert.True(rune.GetProperty("add_attr").TryGetProperty("value", out _)));
    }

    sealed class Hands : HandlerBase
    {
        [Inject] public readonly SummonService summon = null!;
        public override void start() { }
    }

    [Fact]
    public void a_scroll_becomes_a_monster()
    {
        int scroll = Runtime.summon.scrollCounts.First(static held => held.Value > 0).Key, scrolls = Runtime.summon.getScrollCount(scroll), monsters = Runtime.monster.bag.Count;
        line.game.give(static player => player.gain(gold: 100000));
        line.hear(SummonNotification.SUMMON_SUCCESS, 1);
        ((Hands)sys.context!.instantiateActor(typeof(Hands), null)!).summon.summon(scroll, 0, false);
        line.answer<pb_summon.C_SUMMON>();
        Assert.Equal((scrolls - 1, monsters + 1, 1), (Runtime.summon.getScrollCount(scroll), Runtime.monster.bag.Count, line.heard().Length));
    }

    [Fact]
    public void a_result_that_nobody_knows_is_no_success()
    {
        line.hear(RuneNotification.POWERUP_RESULT, 2);
        line.hear(RuneNotification.OPERATION_FAILED);
        line.push(OPCODE.RUNE_S_POWERUP, 0x08, 99);
        Assert.Equal([RuneNotification.OPERATION_FAILED], line.heard());
    }

    [Fact]
    public void a_refused_material_closes_the_window_that_waits_for_the_result()
    {
        line.hear(MonsterNotification.MODIFY_COMPLETE);
        line.hear(MonsterNotification.MODIFY_FAILED);
        line.push(pb_monster.S_POWERUP.CreateBuilder().SetMaterialError(commdef.MATERIAL_ERROR.ME_IS_MARKED).Build());
        Assert.Equal([MonsterNotification.MODIFY_FAILED], line.heard());
    }

    /// <summary>The screen waits for the answer to each request.</summary>
    [Fact]
    public void every_answer_frees_the_screen()
    {
        string[] features = ["USER", "ADDICTION", "NEWBIE", "MONSTER", "AI", "SUMMON", "CRAFT", "RUNE", "RELIC", "LOOT", "REWARD", "SHOP"];
        var requests = Enum.GetValues<OPCODE>().Where(o => features.Contains(o.ToString().Split("_C_")[0])
            && Enum.TryParse<OPCODE>(o.ToString().Replace("_C_", "_S_"), out var answer) && answer != o).ToList();
        line.hear(SystemEvent.MSG_RECEIVED, 1);
        line.push([.. requests.Select(static request => Message.defaultInstance(Opcodes.messageClass(Enum.Parse<OPCODE>(request.ToString().Replace("_C_", "_S_")))!))]);
        Assert.Equal(requests.Select(static request => $"{SystemEvent.MSG_RECEIVED} {request}"), line.heard().Where(static name => !name.Contains("LOGIN_")));
    }
}
