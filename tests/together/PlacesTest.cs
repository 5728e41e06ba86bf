using commdef;
using pb_monster;
using server.modules.monsters;

namespace tests.together;

public sealed class PlacesTest(GameTables tables) : IClassFixture<GameTables>
{
    /// <summary>Opens the window where the team is chosen, and begins as its button does.</summary>
    static void begin(BATTLE_TYPE type)
    {
        int[] own = [.. Runtime.monster.bag.DistinctBy(static monster => monster.templateId).Take(6).Select(static monster => monster.id)];
        void fill(setting.battle.Formation team, int first = 0, int count = 4)
        {
            for (int i = 0; i < count; i++) team.monsters[i] = own[first + i];
        }
        switch (type)
        {
            case BATTLE_TYPE.BTL_TOWER:
                fill(Setting.formation.getFormation(BATTLE_SCENE.TOWER));
                View.open(WINDOW_ID.PRETOWER, DBC.towerFloors[TOWER_DIFFICULTY.TD_NORMAL][1]);
                break;
            case BATTLE_TYPE.BTL_RIFT:
                fill(Setting.rift.getFormation(DBC.rifts.Keys.First()), count: 6);
                View.open(WINDOW_ID.PRERIFT, DBC.rifts.Values.First());
                break;
            case BATTLE_TYPE.BTL_RAID:
                fill(Setting.raid.getFormation(SCHOOL.SCH_WOOD, 1)!, count: 3);
                fill(Setting.raid.getFormation(SCHOOL.SCH_WOOD, 2)!, 3, 3);
                View.open(WINDOW_ID.PRERAID, DBC.raids[SCHOOL.SCH_WOOD]);
                break;
            case BATTLE_TYPE.BTL_RELIGEON:
                fill(Setting.religeon.getFormation(1));
                View.open(WINDOW_ID.PREPARE, DBC.religeonFloors[1][1]);
                break;
            default:
                fill(Setting.dungeon.getFormation(DUNGEON_TYPE.DUNG_GIANT));
                View.open(WINDOW_ID.PREPARE, DBC.dungeonFloors[DUNGEON_TYPE.DUNG_GIANT][1]);
                break;
        }
    }

    static WindowBase? team =>
        new[] { WINDOW_ID.PREPARE, WINDOW_ID.PRETOWER, WINDOW_ID.PRERIFT, WINDOW_ID.PRERAID }.Where(View.isAnimateOpen).Select(View.getOpenedWindow)
            .FirstOrDefault();

    [Fact]
    public void each_place_leads_into_its_battle_and_out_again()
    {
        _ = tables;
        using var town = new Neighbours();
        town.setClock(new(2100, 1, 2, 12, 0, 0));
        var fennel = town.join("Fennel");
        town.give(fennel, static player =>
        {
            foreach (var row in DBC.monsters.Values.Where(static row => row.canSummon).Take(6)) player.obtain(MonsterRecords.body(row.id), 3, 20);
        });
        town.runUntil(() => fennel.ask(static () => Runtime.monster.bag.Count(static monster => monster.level == 20)) >= 6);
        foreach (var type in new[] { BATTLE_TYPE.BTL_DUNGEON, BATTLE_TYPE.BTL_TOWER, BATTLE_TYPE.BTL_RIFT, BATTLE_TYPE.BTL_RAID, BATTLE_TYPE.BTL_RELIGEON })
        {
            fennel.run(static (BATTLE_TYPE type) => begin(type), type);
            town.runUntil(() => fennel.ask(static () => team != null), () => $"{type}: no team");
            fennel.run(static () => team!.node.below<Button>().First(static button => button.node.name == "startBtn").onClick!());
            town.runUntil(() => fennel.ask(static (BATTLE_TYPE type) => LevelManager.curScene == SCENE.BATTLE && Runtime.battle.info.battleType == type
                && Runtime.battle.stages.Count == (type == BATTLE_TYPE.BTL_RAID ? 2 : 1), type), () => $"{type}: no battle");
            fennel.run(static () => sys.dispatch(BattleEvent.ABANDON));
            town.runUntil(() => fennel.ask(static (BATTLE_TYPE type) => View.isOpen(WINDOW_ID.RESULT)
                && (type != BATTLE_TYPE.BTL_RIFT || Runtime.rift.records.Count > 0), type), () => $"{type}: no result");
            fennel.run(static () =>
            {
                View.close(WINDOW_ID.RESULT);
                LevelManager.unloadBattle();
            });
            town.runUntil(() => fennel.ask(static () => LevelManager.curScene == SCENE.UI), () => $"{type}: no way back");
            town.agree();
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
