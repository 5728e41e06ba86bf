using commdef;
using pb_common;
using pb_monster;
using server.modules.battles;

namespace tests.server;

/// <summary>Where he can go.</summary>
sealed partial class Wanderer
{
    const int lastFloor = 10;

    readonly List<Way> ways = [];
    IEnumerable<Way> story => ways.Where(static way => way.venue is ScenarioModule);

    static List<FormationMonster> places(IEnumerable<RawMonster> team) =>
        [.. team.Select(static (monster, i) => FormationMonster.CreateBuilder().SetPosition(i + 1).SetMonsterId(monster.Id).Build())];

    void look()
    {
        var random = new Random(1);
        int four = DBC.scenarioConstants.battleMonsterMax, five = DBC.dungeonConstants.battleMonsterMax, six = DBC.riftConstants.battleMonsterMax;
        foreach (var (chapter, row) in DBC.scenarios)
        {
            int[] floors = [.. DBC.scenarioFloors.Values.Where(floor => floor.chapterId == chapter).OrderBy(static floor => (floor.difficulty, floor.floor))
                .Select(static floor => floor.id)];
            ways.Add(new(row.name, new ScenarioModule(random), floors.Length, four, step => (floors[step - 1], 0),
                step => pb_scenario.C_SINGLE_START.CreateBuilder().SetBattleId(floors[step - 1]).AddRangeMonster(places(best(four))).Build()));
        }
        foreach (var (type, row) in DBC.dungeons)
            ways.Add(new(row.name, new DungeonModule(random), DBC.dungeonFloors[type].Count, five, step => ((int)type, step),
                step => pb_dungeon.C_SINGLE_START.CreateBuilder().SetType(type).SetFloor(step).AddRangeMonster(places(best(five))).Build()));
        foreach (var (id, row) in DBC.religeons)
            ways.Add(new(row.name, new ReligeonModule(random), lastFloor, five, step => (id, step),
                step => pb_religeon.C_SINGLE_START.CreateBuilder().SetId(id).SetFloor(step).AddRangeMonster(places(best(five))).Build()));
        foreach (var (difficulty, floors) in DBC.towerFloors)
            ways.Add(new($"{difficulty}", new TowerModule(random), floors.Count, five, step => ((int)difficulty, step),
                step => pb_tower.C_FIGHT.CreateBuilder().SetDifficulty(difficulty).SetFloor(step).AddRangeMonster(places(best(five))).Build()));
        foreach (var (school, row) in DBC.raids)
            ways.Add(new(row.name, new RaidModule(random), DBC.raidFloors[school].Count, six / 2, step => ((int)school, step - 1),
                step => pb_raid.C_SINGLE_START.CreateBuilder().SetSchool(school).SetDifficulty((DIFFICULTY)(step - 1)).SetLeaderPosition1(1).SetLeaderPosition2(1)
                    .AddRangeMonster1(places(best(six).Take(six / 2))).AddRangeMonster2(places(best(six).Skip(six / 2))).Build())
            { teams = 2 });
        foreach (int boss in DBC.rifts.Keys)
            ways.Add(new(DBC.monsters[boss].name, new RiftModule(random), 1, six, _ => (boss, 0),
                _ => pb_rift.C_SINGLE_START.CreateBuilder().SetBossTemplate(boss).SetLeaderPosition(1).AddRangeMonster(places(best(six))).Build()));
        ways.Add(new("regulars of the arena", new ArenaModule(random), DBC.arenaNpcs.Count, four, static step => (step, 0),
            step => pb_arena.C_ENTER_NPC.CreateBuilder().SetId(step).AddRangeMonster(places(best(four))).Build()));
        foreach (var (school, row) in DBC.attrgeons)
            ways.Add(new(row.name, new AttrgeonModule(random), lastFloor, five, step => ((int)school, step),
                step => pb_attrgeon.C_SINGLE_START.CreateBuilder().SetSchool(school).SetFloor(step).AddRangeMonster(places(best(five, school))).Build())
            { school = school });
    }
}
