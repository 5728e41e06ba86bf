using dbc;
using server.battle;
using server.modules.battles;
using server.modules.monsters;
using Monster = pb_common.Monster;

namespace tests.server;

public sealed class BattleTest(GameTables tables) : IClassFixture<GameTables>
{
    static Monster monster(int template, int star, int level) =>
        Monster.CreateBuilder().SetId(template).SetBase(MonsterRecords.body(template)).SetStar(star).SetLevel(level).AddRangeSpell(MonsterRecords.spells(template)).Build();

    static Battle start(Random random, ScenarioEnemy enemies, params Monster[] own) => new(random, Muster.own([.. own.Select(static (m, i) => (i + 1, m))]), Muster.enemies(ScenarioModule.waves(enemies)));

    /// <summary>Plays to the end; all decide for themselves.</summary>
    static IEnumerable<BattleStep> play(Battle battle)
    {
        var steps = new List<BattleStep>();
        while (battle.winner == 0)
        {
            foreach (var step in battle.advance()) yield return step;
            steps.Clear();
            if (battle.auto(0, steps)) foreach (var step in steps) yield return step;
        }
    }

    [Fact]
    public void whoever_listens_knows_each_fighter_after_every_turn()
    {
        _ = tables;
        var random = new Random(7);
        MonsterTemplate[] all = [.. DBC.monsters.Values.Where(static row => row.canSummon)];
        ScenarioEnemy[] floors = [.. DBC.scenarioEnemies.Values];
        for (int round = 0; round < 1000; round++)
        {
            var own = Enumerable.Range(0, 4).Select(_ => monster(all[random.Next(all.Length)].id, 5, random.Next(1, 51))).ToArray();
            var battle = start(random, floors[random.Next(floors.Length)], own);
            var (reporter, mirror) = (new Reporter(1, 1), new Mirror());
            foreach (var step in play(battle))
            {
                mirror.receive(reporter.tell(step));
                if (step is TurnEnded) foreach (var fighter in battle.standing) compare(fighter, mirror.units[fighter.id]);
            }
            Assert.NotEqual(0, battle.winner);
        }
    }

    static void compare(Fighter fighter, Mirror.Seen seen)
    {
        bool isSame = (fighter.hp, fighter.shield, (int)fighter.gauge, false) == (seen.hp, seen.shield, seen.gauge, seen.dead)
            && fighter.moves.All(move => move.cooldown == seen.cooldowns[move.number]) && fighter.effects.Count == seen.buffs.Count
            && fighter.effects.TrueForAll(effect => seen.buffs.GetValueOrDefault(effect.id) == (effect.type, effect.duration, effect.hasExtra));
        if (!isSame) Assert.Fail($"{fighter.template.id} has {fighter.hp} HP and {fighter.effects.Count} effects, but looks like {seen.hp} HP and {seen.buffs.Count}");
    }

    [Fact]
    public void the_same_chance_gives_the_same_battle()
    {
        static string fight(int seed) => string.Join('\n', play(start(new(seed), DBC.scenarioEnemies[107], monster(101, 4, 40), monster(202, 4, 40), monster(403, 4, 40))).Select(new Reporter(1, 1).tell));
        Assert.Equal(fight(3), fight(3));
        Assert.NotEqual(fight(3), fight(4));
    }

    /// <summary>They grow on the way, as they do in the game. No fight of the first chapter lasts much longer than a minute.</summary>
    [Theory]
    [InlineData(101, 1, 95, 100)]
    [InlineData(102, 5, 95, 100)]
    [InlineData(103, 6, 95, 100)]
    [InlineData(106, 8, 5, 50)]
    [InlineData(107, 8, 5, 50)]
    [InlineData(106, 20, 80, 100)]
    [InlineData(107, 20, 80, 100)]
    public void three_beginners_win_the_first_floors_and_have_to_grow_for_the_last(int floor, int level, int least, int most)
    {
        var battles = Enumerable.Range(0, 100).Select(seed => start(new(seed), DBC.scenarioEnemies[floor], monster(101, 2, level), monster(202, 3, level), monster(403, 3, level))).ToList();
        foreach (var battle in battles) battle.playOut();
        Assert.InRange(battles.Count(static battle => battle.winner == 1), least, most);
        Assert.InRange(battles.Average(static battle => battle.turnCount), 8, 32);
    }

    [Fact]
    public void commands_follow_the_rules()
    {
        var battle = start(new(1), DBC.scenarioEnemies[101], monster(101, 6, 60));
        var steps = battle.advance().ToList();
        int enemy = steps.OfType<WaveBegun>().Single().others[0].fighter.id;
        Assert.Equal(CommandFault.noSkill, battle.command(9, enemy, steps));
        Assert.Equal(CommandFault.noTarget, battle.command(2, 1, steps));
        Assert.Equal(CommandFault.none, battle.command(2, enemy, steps));
        Assert.Equal(CommandFault.notYourTurn, battle.command(1, enemy, steps));
        while (battle.waiting == null) steps.AddRange(battle.advance());
        Assert.Equal(CommandFault.coolingDown, battle.command(2, enemy, steps));
    }
}
