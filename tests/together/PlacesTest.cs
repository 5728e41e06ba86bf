using commdef;
using server.modules.monsters;
using tests.boot;

namespace tests.together;

public sealed class PlacesTest(GameTables tables) : IClassFixture<GameTables>
{
    /// <summary>Opens the window where the team is chosen, with the strongest team that may go there.</summary>
    static void prepare(BATTLE_TYPE type, int place)
    {
        int[] own = [.. Runtime.monster.bag.Where(monster => monster.level == 60 && (type != BATTLE_TYPE.BTL_ATTRGEON || (int)monster.template.school == place))
            .DistinctBy(static monster => monster.templateId).Select(static monster => monster.id)];
        void fill(setting.battle.Formation team, int first = 0, int count = 4)
        {
            for (int i = 0; i < count; i++) team.monsters[i] = own[first + i];
        }
        switch (type)
        {
            case BATTLE_TYPE.BTL_SCENARIO:
                fill(Setting.formation.getFormation(BATTLE_SCENE.SCENARIO));
                View.open(WINDOW_ID.PREPARE, DBC.scenarioFloors[place]);
                break;
            case BATTLE_TYPE.BTL_DUNGEON:
                fill(Setting.dungeon.getFormation((DUNGEON_TYPE)place));
                View.open(WINDOW_ID.PREPARE, DBC.dungeonFloors[(DUNGEON_TYPE)place][1]);
                break;
            case BATTLE_TYPE.BTL_ATTRGEON:
                fill(Setting.attrgeon.getFormation((SCHOOL)place));
                View.open(WINDOW_ID.PREPARE, DBC.attrgeonFloors[(SCHOOL)place][1]);
                break;
            case BATTLE_TYPE.BTL_RELIGEON:
                fill(Setting.religeon.getFormation(place));
                View.open(WINDOW_ID.PREPARE, DBC.religeonFloors[place][1]);
                break;
            case BATTLE_TYPE.BTL_TOWER:
                fill(Setting.formation.getFormation(BATTLE_SCENE.TOWER));
                View.open(WINDOW_ID.PRETOWER, DBC.towerFloors[TOWER_DIFFICULTY.TD_NORMAL][place]);
                break;
            case BATTLE_TYPE.BTL_RIFT:
                fill(Setting.rift.getFormation(place), count: 6);
                View.open(WINDOW_ID.PRERIFT, DBC.rifts[place]);
                break;
            case BATTLE_TYPE.BTL_RAID:
                fill(Setting.raid.getFormation((SCHOOL)place, 1)!, count: 3);
                fill(Setting.raid.getFormation((SCHOOL)place, 2)!, 3, 3);
                View.open(WINDOW_ID.PRERAID, DBC.raids[(SCHOOL)place]);
                break;
        }
    }

    static WindowBase? team =>
        new[] { WINDOW_ID.PREPARE, WINDOW_ID.PRETOWER, WINDOW_ID.PRERIFT, WINDOW_ID.PRERAID }.Where(View.isAnimateOpen).Select(View.getOpenedWindow)
            .FirstOrDefault();

    /// <summary>The team goes on by itself, and the player touches whoever talks and whatever he has won.</summary>
    static string fight()
    {
        View.loadingScreen.removeBlock();
        var battle = Runtime.battle;
        battle.isAuto = true;
        // Some victories are talked about.
        if (View.isAnimateOpen(WINDOW_ID.DIALOG)) Neighbour.touch(new(960, 200));
        if (!View.isAnimateOpen(WINDOW_ID.RESULT)) return $"wave {battle.stageNum}, turn {battle.allyTurnCount}";
        if (WholeClient.find("townBtn") != null) return "over";
        if (WholeClient.find("runeGetBtn") is { } find) find.get<Button>()!.onClick!();
        else Neighbour.touch(new(960, 900));
        return "result";
    }

    [Fact]
    public void each_battle_is_fought_to_its_end()
    {
        _ = tables;
        using var town = new Neighbours();
        // On Saturdays all grottoes are open.
        town.setClock(new(2100, 1, 9, 12, 0, 0));
        var fennel = town.join("Fennel");
        town.give(fennel, static player =>
        {
            foreach (var row in DBC.monsters.Values.Where(static row => row.canSummon).GroupBy(static row => row.school).SelectMany(static school => school.Take(4)))
                player.obtain(MonsterRecords.body(row.id), 6, 60);
            player.gainEnergy(DBC.constants.energyLimit);
            // All dungeons are open.
            player.all<pb_religeon.S_INIT>().put((int)BATTLE_TYPE.BTL_DUNGEON, pb_religeon.S_INIT.CreateBuilder()
                .AddProgress(pb_religeon.Progress.CreateBuilder().SetId((int)DUNGEON_TYPE.DUNG_GIANT).SetFloor(DungeonHelper.openingFloor)).Build());
        });
        town.leave(fennel);
        fennel = town.join("Fennel");
        town.runUntil(() => fennel.ask(static () => Runtime.monster.bag.Count(static monster => monster.level == 60)) == 20);
        fennel.takeFaults();
        (BATTLE_TYPE, int)[] places =
        [
            (BATTLE_TYPE.BTL_SCENARIO, DBC.scenarioFloors.Keys.First()), (BATTLE_TYPE.BTL_TOWER, 1), (BATTLE_TYPE.BTL_RIFT, DBC.rifts.Keys.First()),
            (BATTLE_TYPE.BTL_RAID, (int)DBC.raids.Keys.First()), .. DBC.dungeons.Keys.Select(static dungeon => (BATTLE_TYPE.BTL_DUNGEON, (int)dungeon)),
            .. DBC.attrgeons.Keys.Select(static school => (BATTLE_TYPE.BTL_ATTRGEON, (int)school)), .. DBC.religeons.Keys.Select(static shrine => (BATTLE_TYPE.BTL_RELIGEON, shrine)),
        ];
        foreach (var (type, place) in places)
        {
            fennel.run(prepare, type, place);
            town.runUntil(() => fennel.ask(static () => team != null), () => $"{type} {place}: no team");
            fennel.run(static () => team!.node.below<Button>().First(static button => button.node.name == "startBtn").onClick!());
            town.runUntil(() => fennel.ask(static (BATTLE_TYPE type) => LevelManager.curScene == SCENE.BATTLE && Runtime.battle.info.battleType == type
                && Runtime.battle.stages.Count == (type == BATTLE_TYPE.BTL_RAID ? 2 : 1), type), () => $"{type} {place}: no battle");
            for (string before = "", now = ""; now != "over"; before = now)
                town.runUntil(() => (now = fennel.ask(fight)) != before, () => $"{type} {place}: {now}");
            Assert.True(fennel.ask(static () => Runtime.battle.stageNum == Runtime.battle.stageMax), $"{type} {place}: not all waves have come");
            fennel.run(static () =>
            {
                WholeClient.find("townBtn")!.get<Button>()!.onClick!();
                View.closeAll();
            });
            town.runUntil(() => fennel.ask(static () => LevelManager.curScene == SCENE.UI), () => $"{type} {place}: no way back");
            town.runUntil(() => fennel.ask(static () => Scenes.get(LevelManager.HALL)!.roots.Any(static root => root.below<HallCompanions>().Any(static plaza =>
                plaza.node.below<CharacterConfig>().Any()))), () => $"{type} {place}: nobody is on the plaza");
            town.agree();
            Assert.Empty(fennel.takeFaults());
        }
    }

    /// <summary>Presses a button of the map, as far as it can be pressed.</summary>
    static void press(string name)
    {
        var button = View.getOpenedWindow(WINDOW_ID.WORLDMAP)!.node.below<Button>(hidden: true).First(button => button.node.name == name);
        (button.disabled ? button.onDisableClick : button.onClick)?.Invoke();
    }

    [Fact]
    public void the_map_leads_to_each_place_or_says_what_it_waits_for()
    {
        using var town = new Neighbours();
        var fennel = town.join("Fennel");
        var places = new[] { ("dungeonBtn", WINDOW_ID.LOBBY_DUNGEON), ("coreBtn", WINDOW_ID.TOWER), ("riftBtn", WINDOW_ID.ABYSS), ("raidBtn", WINDOW_ID.RAID) };
        foreach (bool isOpen in new[] { false, true })
        {
            fennel.run(static () => View.open(WINDOW_ID.WORLDMAP));
            town.runUntil(() => fennel.ask(static () => View.isAnimateOpen(WINDOW_ID.WORLDMAP)), () => "no map");
            foreach (var (button, place) in places)
            {
                var expected = isOpen ? place : WINDOW_ID.ALERT;
                fennel.run(static (string button) => press(button), button);
                town.runUntil(() => fennel.ask(static (WINDOW_ID window) => View.isOpen(window), expected), () => $"{button} does not open {expected}");
                fennel.run(static (WINDOW_ID window) => View.close(window), expected);
            }
            fennel.run(static () =>
            {
                View.close(WINDOW_ID.WORLDMAP);
                foreach (var talk in DBC.dialogs.Values.Where(static talk => talk.openContent != 0)) Runtime.newbie.completeDialogs.Add(talk.id);
            });
        }
    }
}
