using commdef;
using dbc;
using pb_kept;
using server.battle;
using server.modules.battles;
using server.modules.gear;
using server.modules.monsters;
using Monster = pb_common.Monster;

namespace tests.server;

/// <summary>Battles of every shape, with anything that can be learned, worn or met.</summary>
static class AnyBattle
{
    public const int day = 1, raid = 3, endless = 4, shapes = 5;

    public static Monster monster(int template, int star, int level) =>
        Monster.CreateBuilder().SetId(template).SetBase(MonsterRecords.body(template)).SetStar(star).SetLevel(level).AddRangeSpell(MonsterRecords.spells(template)).Build();

    /// <summary>Plays to the end; all decide for themselves, but the player calls in his reserve now and then.</summary>
    public static IEnumerable<BattleStep> play(Battle battle)
    {
        const int often = 4;
        var steps = new List<BattleStep>();
        while (!battle.isOver)
        {
            foreach (var step in battle.advance()) yield return step;
            steps.Clear();
            if (battle.ownTurnCount % often != 0 || battle.swap(1, steps) != CommandFault.none) battle.auto(1, steps);
            foreach (var step in steps) yield return step;
        }
    }

    /// <param name="number">Its rest by <see cref="shapes"/> is the shape.</param>
    public static (List<Fighter> own, IReadOnlyList<Round> rounds, Rules rules) meet(Random random, int number)
    {
        MonsterTemplate[] all = [.. DBC.monsters.Values.Where(static row => row.canSummon)], giants = [.. DBC.monsters.Values.Where(static row => !row.canObtain)];
        int[] skills = [.. DBC.skills.Keys], marks = [.. DBC.runes.Keys], relics = [.. DBC.relics.Keys];
        T any<T>(T[] from) => from[random.Next(from.Length)];
        Monster dressed(MonsterTemplate row)
        {
            int mark = any(marks);
            return monster(row.id, 5, random.Next(1, 51)).ToBuilder()
                .AddRangeRune(Enumerable.Range(1, 6).Select(slot => RuneRules.create(random, mark, 3, RUNE_QUALITY.RQ_EPIC, (RUNE_SLOT)slot)))
                .AddRelic(RelicRules.create(random, any(relics), RUNE_QUALITY.RQ_LEGEND)).Build();
        }
        List<Fighter> group(int size, int stage = 1)
        {
            var team = Team.CreateBuilder().SetLeader(1).AddRangeMember(Enumerable.Range(1, size).Select(place => Formation.member(place, dressed(any(all))).Build()));
            var fighters = Muster.team(team.Build(), BATTLE_SCENE.SCENARIO, group: stage, stage: stage);
            foreach (var fighter in fighters) fighter.lend([any(skills), any(skills)]);
            return fighters;
        }
        List<Fighter> enemies(int wave, int stage = 1)
        {
            var others = Muster.enemies([.. Enumerable.Range(1, stage == 1 && number % shapes == raid ? 1 : random.Next(1, 5)).Select(place => new Enemy
            {
                template = place == 1 ? any(giants).id : any(all).id, star = 3, level = random.Next(15, 31), type = place == 1 ? UNIT_TYPE.UNIT_BOSS : UNIT_TYPE.UNIT_WARD
            })], wave, stage);
            foreach (var fighter in others) fighter.lend([any(skills)]);
            return others;
        }
        var rules = (number % shapes) switch
        {
            0 => new Rules { modifier = any([.. DBC.campModifiers.Values]), gold = 1000 },
            day => new() { theme = RTA_SEASON_THEME.RST_DAYNIGHT_SWITCH, swapCooldown = 3 },
            2 => new() { theme = RTA_SEASON_THEME.RST_SCHOOL_INVERSE },
            raid => new() { frontLine = 2, phases = DBC.raidConstants.phaseHpPcts },
            _ => new() { mostOwnTurns = 60 }
        };
        var own = group(rules.phases.Count > 0 ? 3 : 4);
        if (rules.swapCooldown > 0) own[^1].isReserve = true;
        if (number % shapes == endless) return (own, [new(own, enemies(1)) { followers = wave => enemies(wave) }], rules);
        if (number % shapes != raid) return (own, [new(own, enemies(1)), new(own, enemies(2))], rules);
        var (left, right) = (enemies(1)[..1], enemies(2, 2)[..1]);
        left[0].join(right[0]);
        own.AddRange(group(3, 2));
        return (own, [new(own, [.. left, .. right])], rules);
    }
}
