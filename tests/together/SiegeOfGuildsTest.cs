using server.modules.monsters;

namespace tests.together;

/// <summary>Whole clients of two guilds in one siege.</summary>
public sealed class SiegeOfGuildsTest(GameTables tables) : IClassFixture<GameTables>
{
    static int[] team(int first) =>
        [.. Runtime.monster.bag.Where(static monster => monster.level == 60).OrderBy(static monster => monster.id).Skip(first).Take(3)
            .Select(static monster => monster.id)];

    /// <summary>A place that the player's guild reaches, in a keep that lets his team in.</summary>
    static runtime.siege.Slot target => Runtime.siege!.warInfo!.keeps.Where(static keep => keep.getBlueAttackable() && keep.template!.number < 3)
        .SelectMany(static keep => keep.slots).First(static slot => slot.getAttacker(Runtime.siege.warInfo.blueCampId) == null);

    /// <summary>How far a battle has come. The player's team goes on by itself.</summary>
    static string fight()
    {
        View.loadingScreen.removeBlock();
        Runtime.battle.isAuto = true;
        return Runtime.battle.siegeResult != null ? "over" : $"{LevelManager.curScene}/{Runtime.battle.getStage(Runtime.battle.myStageId)?.turn}";
    }

    static void goHome()
    {
        View.getOpenedWindow(WINDOW_ID.RESULT)!.node.below<Button>(hidden: true).First(static button => button.node.name == "townBtn").onClick!();
        Runtime.battle = new();
    }

    static string describe() => $"{LevelManager.curScene}, open: {string.Join(' ', DBC.windows.Keys.Where(View.isOpen))}, phase: {Runtime.siege?.phase}, {Runtime.siege?.phaseTime.remainSecond}";

    /// <summary>While guilds sign up for the siege of an evening.</summary>
    static readonly DateTime begin = new(2100, 1, 6, 18, 5, 0);

    /// <summary>With a defence in a planned keep.</summary>
    static Neighbour settle(Neighbours town, string name, long guild)
    {
        var neighbour = town.join(name);
        town.give(neighbour, static player =>
        {
            foreach (var row in DBC.monsters.Values.Where(static row => row.canObtain && row.defaultStar is 3 or 4).Take(6)) player.obtain(MonsterRecords.body(row.id), 6, 60);
        });
        town.runUntil(() => neighbour.ask(static () => team(0).Length + team(3).Length) == 6);
        neighbour.run(static (long guild) => sys.dispatch(GuildEvent.JOIN, guild), guild);
        town.runUntil(() => neighbour.ask(static () => Runtime.siege is { members.Count: > 0 }), () => neighbour.ask(describe));
        neighbour.run(static () => sys.dispatch(SiegeEvent.ADD_FORMATION, team(0)));
        town.runUntil(() => neighbour.ask(static () => Runtime.siege!.myFormation.list.Count == 1), () => neighbour.ask(describe));
        neighbour.run(static () => sys.dispatch(SiegeEvent.PUT_PRESET, 1, Runtime.user.id, Runtime.siege!.myFormation.list[0].id));
        town.agree();
        return neighbour;
    }

    /// <summary>From the first defence to the next time of signing up.</summary>
    [Fact]
    public void a_siege_is_told_as_it_happens()
    {
        _ = tables;
        using var town = new Neighbours();
        town.setClock(begin);
        Neighbour fennel = settle(town, "Fennel", 1100000001), marrow = settle(town, "Marrow", 1100000002);

        foreach (int minutes in (int[])[30, 60, 160, 290, 330, 359])
        {
            town.setClock(begin.AddMinutes(minutes));
            town.runUntil(() => fennel.ask(static () => !Runtime.siege!.phaseTime.expired) && marrow.ask(static () => !Runtime.siege!.phaseTime.expired),
                () => fennel.ask(describe));
            town.agree();
            if (minutes == 160) changeSides();
            if (minutes is not 60) continue;
            fennel.run(static () => sys.dispatch(SiegeEvent.MARK_KEEP, target.keepId, true));
            fennel.run(static () => sys.dispatch(SiegeEvent.RESERVE_ATTACK, target.keepId, target.userId, target.formationId));
            town.runUntil(() => fennel.ask(static () => Runtime.siege!.isSelfRegistered() && Runtime.siege.warInfo!.markCount == 1), () => fennel.ask(describe));
            fennel.run(static () => View.open(WINDOW_ID.SIEGEMAP));
            fennel.run(static () => View.open(WINDOW_ID.PRESIEGE, target));
            town.runUntil(() => fennel.ask(static () => View.isAnimateOpen(WINDOW_ID.PRESIEGE)), () => fennel.ask(describe));
            fennel.run(static () => sys.dispatch(PrepareEvent.ENTER_SIEGE, target.keepId, target.userId, target.formationId, team(3)));
            for (string before = "", now = ""; now != "over"; before = now) town.runUntil(() => (now = fennel.ask(fight)) != before, () => now);
            town.runUntil(() => fennel.ask(static () => View.isAnimateOpen(WINDOW_ID.RESULT)), () => fennel.ask(describe));
            fennel.run(goHome);
            town.runUntil(() => fennel.ask(static () => LevelManager.curScene != SCENE.BATTLE), () => fennel.ask(describe));
            town.agree();
            Assert.Equal(DBC.siegeConstants.siegeEnergyMax - 3, fennel.ask(static () => Runtime.siege!.getRemainToken()));
        }
        Assert.Equal((1, 1), (fennel.ask(places), marrow.ask(places)));

        // He sees the siege from the other side, and fights no more in it.
        void changeSides()
        {
            marrow.run(static () => sys.dispatch(GuildEvent.QUIT));
            town.runUntil(() => marrow.ask(static () => Runtime.guild?.inGuild != true), () => marrow.ask(describe));
            town.agree();
            marrow.run(static () => sys.dispatch(GuildEvent.JOIN, 1100000001L));
            town.runUntil(() => marrow.ask(static () => Runtime.siege is { warInfo.blueCampId: > 0, members.Count: > 0 }), () => marrow.ask(describe));
            town.agree();
            Assert.Null(marrow.ask(static () => Runtime.siege!.getMember(Runtime.user.id)!.attacker?.userId));
        }

        static int places() => Runtime.siege!.history.place1Count + Runtime.siege.history.place2Count + Runtime.siege.history.place3Count;
    }

    [Fact]
    public void no_button_around_a_siege_is_dead()
    {
        _ = tables;
        using var town = new Neighbours();
        town.setClock(begin);
        var fennel = settle(town, "Fennel", 1100000001);
        fennel.run(static () => GuideManager.disable = true);
        List<string> dead = [];
        foreach (var (rooms, minutes) in ((Action[], int)[])[(SiegeRooms.plans, 0), (SiegeRooms.siege, 60), (SiegeRooms.skirmishes, 330)])
        {
            town.setClock(begin.AddMinutes(minutes));
            town.runUntil(() => fennel.ask(static () => !Runtime.siege!.phaseTime.expired), () => fennel.ask(describe));
            dead.AddRange(rooms.SelectMany(room => DeadEnds.of(fennel, room)));
        }
        Assert.True(dead.Count == 0, string.Join('\n', dead));
    }
}
