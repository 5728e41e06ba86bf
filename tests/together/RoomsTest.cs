using commdef;
using server.game;
using server.modules.gear;
using server.modules.monsters;

namespace tests.together;

/// <summary>Whatever a player touches in the rooms around fights and duels opens something, asks or explains.</summary>
public sealed class RoomsTest(GameTables tables) : IClassFixture<GameTables>
{
    static void settle(Player player)
    {
        player.gain(gold: 1_000_000);
        player.user = player.user.ToBuilder().SetLevel(30).Build();
        foreach (var row in DBC.monsters.Values.Where(static row => row.canSummon).Take(12)) player.obtain(MonsterRecords.body(row.id), 3, 20);
    }

    static void meet(params Action[] rooms) => meet(static _ => { }, rooms);

    static void meet(Action<Player> gift, params Action[] rooms)
    {
        using var town = new Neighbours();
        town.setClock(new(2100, 1, 2, 15, 0, 0));
        var fennel = town.join("Fennel");
        town.give(fennel, settle);
        town.give(fennel, gift);
        town.runUntil(() => fennel.ask(static () => Runtime.monster.bag.Count(static monster => monster.level == 20)) >= 12);
        fennel.run(static () => GuideManager.disable = true);
        string[] dead = [.. rooms.SelectMany(room => DeadEnds.of(fennel, room))];
        Assert.True(dead.Length == 0, string.Join('\n', dead));
    }

    [Fact]
    public void no_button_of_an_expedition_is_dead()
    {
        _ = tables;
        meet(
            static () => View.open(WINDOW_ID.LOBBY_DUNGEON, DBC.clientConstants.dungeonJumpId),
            static () => View.open(WINDOW_ID.DUNGEON, DBC.dungeonFloors[DUNGEON_TYPE.DUNG_GIANT][1]),
            static () => View.open(WINDOW_ID.PREPARE, DBC.dungeonFloors[DUNGEON_TYPE.DUNG_GIANT][1]),
            static () => View.open(WINDOW_ID.TOWER),
            static () => View.open(WINDOW_ID.ABYSS),
            static () => View.open(WINDOW_ID.PRERIFT, DBC.rifts.Values.First()),
            static () => View.open(WINDOW_ID.RAID),
            static () => View.open(WINDOW_ID.PRERAID, DBC.raids[SCHOOL.SCH_WOOD]),
            static () => View.open(WINDOW_ID.STRATEGY, DUNGEON_TYPE.DUNG_GIANT));
    }

    [Fact]
    public void no_button_of_a_duel_is_dead() => meet(
        static () => View.open(WINDOW_ID.LOBBY_ARENA, DBC.clientConstants.arenaJumpId),
        static () => View.open(WINDOW_ID.ARENA),
        static () => View.open(WINDOW_ID.ARENAPLACEMENT),
        static () => View.open(WINDOW_ID.AIARENA),
        static () =>
        {
            View.open(WINDOW_ID.RTA);
            View.open(WINDOW_ID.RTAUI);
        },
        static () => View.open(WINDOW_ID.SPECTATE),
        static () => View.open(WINDOW_ID.RTALOBBY));

    /// <summary>A page of a window.</summary>
    static void turn(WINDOW_ID window, int page, object? with = null)
    {
        View.open(window, with);
        var tabs = View.getOpenedWindow(window)!.node.below<AreaTab>(hidden: true).First();
        tabs.selectIndex = page;
        tabs.onChange?.Invoke(page);
    }

    static void own(Player player)
    {
        foreach (int essence in DBC.essences.Keys) player.gainEssence(essence, 100);
        foreach (int scroll in DBC.scrolls.Keys) player.obtainScrolls(scroll, 20);
        var random = new Random(5);
        for (int i = 0; i < 24; i++) player.obtain(RuneRules.create(random, 1 + i % 8, 3, RUNE_QUALITY.RQ_RARE, (RUNE_SLOT)(1 + i % 6)));
        for (int i = 0; i < 8; i++) player.obtain(RelicRules.create(random, 1 + i % 3, RUNE_QUALITY.RQ_RARE));
        foreach (var type in Enum.GetValues<STONE_TYPE>().Where(static type => type != 0)) player.obtain(StoneRules.create(random, type, 1, RUNE_QUALITY.RQ_RARE, count: 3));
    }

    /// <summary>For the monster whose page lies below.</summary>
    static void choose(WINDOW_ID window, object slot)
    {
        View.open(WINDOW_ID.MONSTER);
        View.open(window, slot);
    }

    static runtime.monster.Monster first => Runtime.monster.getMainList()[0];
    static runtime.rune.Rune rune => Runtime.rune.all.dict.Values.First();

    static readonly Action[] monsterRooms =
    [
        static () => View.open(WINDOW_ID.MONSTER),
        static () => turn(WINDOW_ID.MONSTER, 1),
        static () => turn(WINDOW_ID.MONSTER, 2),
        static () => turn(WINDOW_ID.MONSTER, 3),
        static () => View.open(WINDOW_ID.MODIFY),
        static () => turn(WINDOW_ID.MODIFY, 1),
        static () => turn(WINDOW_ID.MODIFY, 2),
        static () => turn(WINDOW_ID.MODIFY, 3),
        static () => View.open(WINDOW_ID.SUMMON),
        static () => View.open(WINDOW_ID.RATE),
        static () => View.open(WINDOW_ID.COLLECTION),
        static () => View.open(WINDOW_ID.MODEL, first.template),
        static () => View.open(WINDOW_ID.REVIEW, first.templateId),
        static () => View.open(WINDOW_ID.BANK),
        static () => View.open(WINDOW_ID.ARRANGE),
        static () => View.open(WINDOW_ID.MONSTERMARK, first),
        static () => View.open(WINDOW_ID.MONSTER_DETAIL, first),
    ];

    static readonly Action[] gearRooms =
    [
        static () => View.open(WINDOW_ID.INVENTORY),
        static () => turn(WINDOW_ID.INVENTORY, 1),
        static () => turn(WINDOW_ID.INVENTORY, 2),
        static () => turn(WINDOW_ID.INVENTORY, 3),
        static () =>
        {
            WindowManage.defaultRelic = false;
            View.open(WINDOW_ID.MANAGE, first);
        },
        static () => View.open(WINDOW_ID.REINFORCE, rune),
        static () => turn(WINDOW_ID.REINFORCE, 1, rune),
        static () => turn(WINDOW_ID.REINFORCE, 2, rune),
        static () => turn(WINDOW_ID.REINFORCE, 3, rune),
        static () => turn(WINDOW_ID.REINFORCE, 4, rune),
        static () => choose(WINDOW_ID.RUNEEQUIP, RUNE_SLOT.RS_2),
        static () => choose(WINDOW_ID.RELICEQUIP, RELIC_SLOT.RLS_SCHOOL),
        static () => View.open(WINDOW_ID.GEARMARK, rune),
        static () => View.open(WINDOW_ID.BUYBACK, BUYBACK_TYPE.RUNE),
        static () => View.open(WINDOW_ID.BATCHSETTING, BATCHSELL_TYPE.RUNE),
        static () => View.open(WINDOW_ID.BATCHEXCLUSIVE),
        static () => View.open(WINDOW_ID.CRAFT),
        static () => turn(WINDOW_ID.CRAFT, 1),
        static () => turn(WINDOW_ID.CRAFT, 2),
        static () => turn(WINDOW_ID.CRAFT, 3),
        static () => View.open(WINDOW_ID.AFFIXFILTER, 2),
        static () => View.open(WINDOW_ID.SUBRANGE, new List<runtime.rune.RuneAttrRange>()),
    ];

    [Fact]
    public void no_button_around_monsters_is_dead() => meet(own, monsterRooms);

    [Fact]
    public void no_button_around_gear_is_dead() => meet(own, gearRooms);

    /// <summary>
    /// Whatever a player does in his collection, in whatever order, he knows what a new login would tell. Longer and other ways are
    /// found by hand: STEPS=600 SEED=4 ./test who_strolls
    /// </summary>
    [Fact]
    public void who_strolls_through_the_collection_knows_all_of_it()
    {
        _ = tables;
        using var town = new Neighbours();
        var fennel = town.join("Fennel");
        town.give(fennel, settle);
        town.give(fennel, own);
        town.agree();
        fennel.run(static () => GuideManager.disable = true);
        Assert.Empty(new Stroll(fennel, number("SEED", 1)).wander([.. monsterRooms, .. gearRooms], number("STEPS", 120), () => town.agree()));

        static int number(string name, int usual) => int.TryParse(Environment.GetEnvironmentVariable(name), out int given) ? given : usual;
    }

    [Fact]
    public void no_button_around_records_is_dead() => meet(
        static () => View.open(WINDOW_ID.DECK, Setting.deckDungeon.getDeck((int)DUNGEON_TYPE.DUNG_GIANT, 1)),
        static () => View.open(WINDOW_ID.REPLAY, new runtime.chat.SharedReplay(pb_chat.ReplayShare.CreateBuilder().SetReplayId(1).SetType(BATTLE_TYPE.BTL_DUNGEON)
            .SetPve(pb_chat.ReplayPveData.CreateBuilder().SetPlayer(pb_chat.ReplayPlayer.CreateBuilder().SetName("Marigold")).SetDungeonType(DUNGEON_TYPE.DUNG_GIANT).SetDungeonFloor(7).SetClearMs(41200)).Build())),
        static () => View.open(WINDOW_ID.BACKGROUND),
        static () => View.open(WINDOW_ID.DUNGEONHERO, DUNGEON_TYPE.DUNG_GIANT),
        static () => View.open(WINDOW_ID.PRETOWER, DBC.towerFloors[TOWER_DIFFICULTY.TD_NORMAL][1]),
        static () => View.open(WINDOW_ID.PRETRAIN, DBC.trains[2]));
}
