using commdef;
using pb_kept;
using server.battle;
using server.modules.battles;
using server.modules.guild;
using server.modules.monsters;

namespace tests.server;

/// <summary>What bare monsters of some level can do, without runes, relics or friends: whoever comes to a place for the first time must get somewhere.</summary>
public sealed class BalanceTest(GameTables tables) : IClassFixture<GameTables>
{
    const int tries = 60;

    static double winRate(Expedition place, int id, int floor, int level, int[] teams, int star = 3) => fight(place, id, floor, level, teams, star).won;

    /// <summary>How many battles of random teams are won, and how many turns they take.</summary>
    static (double won, double turnCount) fight(Expedition place, int id, int floor, int level, int[] teams, int star, int tries = tries)
    {
        var random = new Random(11);
        dbc.MonsterTemplate[] all = [.. DBC.monsters.Values.Where(row => row.canSummon && row.defaultStar <= star)];
        if (place.kind == BATTLE_TYPE.BTL_ATTRGEON) all = [.. all.Where(row => (int)row.school == id)];
        int won = 0, turns = 0;
        for (int i = 0; i < tries; i++)
        {
            random.Shuffle(all);
            int first = 0;
            var met = Encounter.CreateBuilder().SetId(i).SetKind(place.kind).SetStart(place.start(id, floor));
            foreach (int size in teams)
            {
                met.AddOwn(Team.CreateBuilder().SetUserId(1).SetLeader(1).AddRangeMember(all.Skip(first).Take(size).Select((row, at) => Formation.member(at + 1,
                    AnyBattle.monster(row.id, star, level)).Build())));
                first += size;
            }
            var battle = playOut(new(new(met.Id), place.rounds(met.Build()), place.rules(met.Build())));
            turns += battle.turnCount;
            if (battle.winner == 1) won++;
        }
        return (won / (double)tries, turns / (double)tries);
    }

    static Battle playOut(Battle battle)
    {
        battle.playOut();
        return battle;
    }

    /// <summary>Of grown monsters, with somebody else or against the boss of a guild.</summary>
    static (double won, double turnCount) fight(int size, int tries, Func<Func<Team>, IReadOnlyList<Round>> rounds)
    {
        var (random, all) = (new Random(11), DBC.monsters.Values.Where(static row => row.canSummon).ToArray());
        Team team()
        {
            random.Shuffle(all);
            return Team.CreateBuilder().SetUserId(1).SetLeader(1).AddRangeMember(all.Take(size).Select(static (row, at) => Formation.member(at + 1,
                AnyBattle.monster(row.id, 6, 60)).Build())).Build();
        }
        var battles = Enumerable.Range(1, tries).Select(seed => playOut(new(new(seed), rounds(team)))).ToList();
        return (battles.Count(static battle => battle.winner == 1) / (double)tries, battles.Average(static battle => battle.turnCount));
    }

    /// <summary>Long enough to be worth watching, and no longer. Whoever changes skills or effects sees here what becomes of it.</summary>
    [Fact]
    public void battles_keep_their_length()
    {
        _ = tables;
        const int many = 200;
        var (random, giant, tower) = (new Random(1), (int)DUNGEON_TYPE.DUNG_GIANT, (int)TOWER_DIFFICULTY.TD_NORMAL);
        var (story, dungeon, tall) = (new ScenarioModule(random), new DungeonModule(random), new TowerModule(random));
        (string name, double turnCount, double won, (double won, double turnCount) now)[] places =
        [
            ("story 107", 26, 1, fight(story, 107, 0, 20, [4], 3, many)),
            ("story 203", 20, 1, fight(story, 203, 0, 30, [4], 3, many)),
            ("story 307", 54, 0.16, fight(story, 307, 0, 50, [4], 5, many)),
            ("dungeon 1", 28, 1, fight(dungeon, giant, 1, 20, [5], 3, many)),
            ("dungeon 10", 75, 0.05, fight(dungeon, giant, 10, 60, [5], 6, many)),
            ("tower 10", 66, 0.81, fight(tall, tower, 10, 40, [5], 4, many)),
            ("tower 60", 74, 0.86, fight(tall, tower, 60, 60, [5], 6, many)),
            ("raid", 15, 1, fight(new RaidModule(random), (int)SCHOOL.SCH_WOOD, (int)DIFFICULTY.DIFF_NORMAL, 40, [3, 3], 4, many)),
            ("duel", 30, 0.5, fight(4, many, static team => Muster.rounds([team()], [team()], BATTLE_SCENE.ARENA))),
            ("guild boss", 91, 0, fight(5, many, static team => Hunts.rounds(team(), DBC.guildbosses.Keys.First()))),
        ];
        string told = string.Join('\n', places.Select(static place =>
            $"{place.name}: {place.now.turnCount:F1} turns ({place.turnCount}), {place.now.won:P0} won ({place.won:P0})"));
        TestContext.Current.TestOutputHelper?.WriteLine(told);
        Assert.True(places.All(static place => Math.Abs(place.now.turnCount / place.turnCount - 1) < 1 / 6.0 && Math.Abs(place.now.won - place.won) <= 0.1), told);
    }

    /// <summary>Teams that mostly stand and heal are no fun to meet. Whoever changes residents, their runes or skills sees here who has become one.</summary>
    [Fact]
    public void duels_with_a_resident_come_to_an_end()
    {
        const int near = 8, longest = 55;
        var teams = DBC.residents.Values.Select(static resident => (resident, team: Team.CreateBuilder().SetUserId(resident.id).SetLeader(1).AddRangeMember(
            MonsterRecords.of(resident).Take(DBC.arenaConstants.battleMonsterMax).Select(static (monster, i) => Formation.member(i + 1, monster).Build())).Build())).ToList();
        Assert.All(teams, one =>
        {
            double turns = teams.Where(other => other != one && Math.Abs(other.resident.level - one.resident.level) <= near)
                .Average(other => playOut(new(new(1), Muster.rounds([one.team], [other.team], BATTLE_SCENE.ARENA))).turnCount);
            Assert.True(turns <= longest, $"{one.resident.name}: {turns:F0} turns");
        });
    }

    /// <summary>
    /// Lessons bring their own fighters, so nobody could come back stronger. Who only knows the first skill passes too. They are as strong as the
    /// player reads before.
    /// </summary>
    [Fact]
    public void nobody_fails_a_lesson()
    {
        var school = new TrainModule(new(1));
        foreach (int lesson in DBC.trains.Keys)
        {
            var own = Team.CreateBuilder().SetUserId(1).SetLeader(1).AddRangeMember(DBC.trainAllies[lesson].Select(static ally => (ally.position, row: DBC.trainMonsters[ally.monsterPresetId])).Select(static ally =>
                Formation.member(ally.position, pb_common.Monster.CreateBuilder().SetBase(MonsterRecords.body(ally.row.templateId)).SetStar(ally.row.star).SetLevel(ally.row.level)
                    .AddRangeSpell(MonsterRecords.spells(ally.row.templateId).Take(1)).Build()).Build())).Build();
            var met = Encounter.CreateBuilder().SetKind(school.kind).SetStart(school.start(lesson, 0)).AddOwn(own).Build();
            Assert.Equal(school.rounds(met)[0].own.Select(static fighter => fighter.maxHp), DBC.trainAllies[lesson].Select(static ally => new runtime.monster.Monster(ally).baseAttr.hp));
            int won = Enumerable.Range(1, tries).Count(i => playOut(new(new(i), school.rounds(met), school.rules(met))).winner == 1);
            Assert.True(won == tries, $"Lesson {lesson}: {won} of {tries}");
        }
    }

    [Fact]
    public void a_beginner_wins_his_first_floor_of_each_mode()
    {
        var random = new Random(1);
        (string name, double rate)[] rates =
        [
            ("dungeon", winRate(new DungeonModule(random), (int)DUNGEON_TYPE.DUNG_GIANT, 1, 20, [4])),
            ("grotto", winRate(new AttrgeonModule(random), (int)SCHOOL.SCH_WATER, 1, 20, [4])),
            ("shrine", winRate(new ReligeonModule(random), 1, 1, 25, [4])),
            ("tower", winRate(new TowerModule(random), (int)TOWER_DIFFICULTY.TD_NORMAL, 1, 20, [5])),
            ("raid", winRate(new RaidModule(random), (int)SCHOOL.SCH_WOOD, (int)DIFFICULTY.DIFF_NORMAL, 25, [3, 3])),
        ];
        string told = string.Join(", ", rates.Select(static rate => $"{rate.name} {rate.rate:P0}"));
        TestContext.Current.TestOutputHelper?.WriteLine(told);
        Assert.True(rates.All(static rate => rate.rate >= 0.8), told);
        // The last ones wait for somebody with good runes.
        Assert.True(winRate(new DungeonModule(random), (int)DUNGEON_TYPE.DUNG_GIANT, 10, 20, [4]) < 0.05);
    }

    /// <summary>
    /// Enemies are much stronger with each star, so not all may gain one on the same floor. And the road is longer than an evening: by then
    /// runes make a team as good as the first one here that has five stars.
    /// </summary>
    [Fact]
    public void no_floor_is_a_wall_and_the_first_evening_is_not_the_last()
    {
        var (road, cellar) = (new ScenarioModule(new(1)), new DungeonModule(new(1)));
        var ways = new[]
        {
            DBC.scenarioFloors.Values.Where(static floor => floor.difficulty == DIFFICULTY.DIFF_NORMAL).Select(floor => (place: (Expedition)road, floor.id, floor: 0)).ToList(),
            [.. Enumerable.Range(1, DBC.dungeonConstants.heroicFloor - 1).Select(floor => ((Expedition)cellar, (int)DUNGEON_TYPE.DUNG_GIANT, floor))],
        };
        foreach (var (star, level) in new[] { (3, 30), (4, 40), (5, 30), (6, 30) })
            foreach (var way in ways)
            {
                var rates = way.ConvertAll(step => winRate(step.place, step.id, step.floor, level, [4], star));
                string told = $"{star} stars, level {level}: {string.Join(' ', rates.Select(static rate => $"{rate:P0}"))}";
                Assert.False(rates.Zip(rates.Skip(1)).Any(static floors => floors.First >= 0.95 && floors.Second < 0.05), told);
                Assert.True(star > 5 || rates[^1] < 0.1, told);
            }
    }
}
