using commdef;
using pb_common;
using pb_kept;
using pb_monster;
using protocol;
using server.battle;
using server.game;
using server.modules.battles;
using server.modules.guild;
using server.modules.gwar;
using server.modules.monsters;

namespace tests.server;

/// <summary>
/// Somebody who plays for months, by the server's own rules: he takes what is offered, summons, powers up his best six, goes on wherever he has a
/// chance, and spends the rest of his energy where he is sure to win. He thinks of no sets, elements or leaders, so a thoughtful player is ahead of him.
/// </summary>
/// <param name="visits">How often he comes a day.</param>
sealed partial class Wanderer(TestGame game, int visits)
{
    const int tries = 20;
    const double hoursBetween = 3.5;

    /// <summary>Won at least once by the end of each day.</summary>
    readonly List<int> steps = [0];
    int battles, duels, duelsWon, longest;

    Player player => game.player;
    List<Message> send(Message request) => game.send(request);

    /// <summary>Floors of the story that he has won.</summary>
    public int floors => story.Sum(static way => way.won);

    public void live(int days, Action<int> tell)
    {
        look();
        for (int day = 1; day <= days; day++)
        {
            for (int visit = 1; visit <= visits; visit++)
            {
                game.logInAgain();
                game.tick();
                take();
                summon();
                grow();
                play();
                take();
                Now.shift += (long)TimeSpan.FromHours(visit < visits ? hoursBetween : 24 - hoursBetween * (visits - 1)).TotalMilliseconds;
            }
            steps.Add(ways.Sum(static way => way.most));
            tell(day);
        }
    }

    /// <summary>How many steps he had never won before, of all ways together, in each week.</summary>
    IEnumerable<int> news => Enumerable.Range(1, (steps.Count - 1) / 7).Select(week => steps[7 * week] - steps[7 * (week - 1)]);

    /// <summary>The most days in a row without such a step.</summary>
    int drought => steps.CountBy(static most => most).Max(static days => days.Value) - 1;

    /// <summary>Who he is and how far he has come. Where he goes on next, his chance stands behind the step.</summary>
    public string told()
    {
        var team = best(DBC.guildbossConstants.battleMonsterMax);
        var runes = team.SelectMany(static monster => monster.RuneList).Select(player.all<Rune>().find).OfType<Rune>().Select(static rune => rune.Data)
            .DefaultIfEmpty(RuneData.DefaultInstance).ToList();
        var hunts = DBC.guildbosses.Keys.Select(boss => (boss, battle: playOut(new(new(boss), Hunts.rounds(ready(team), boss))))).ToList();
        double share = hunts.Average(static hunt => Hunts.damage(hunt.battle) / (double)DBC.monsters[hunt.boss].baseAttr.hp);
        string told = $"""
            story {floors}/{story.Sum(static way => way.length)}, new steps by week {string.Join(' ', news)}, at most {drought} days without one
                level {player.user.Level}, {battles} battles of up to {longest} turns, gold {player.user.Gold / 1000}k, duels won {duelsWon} of {duels}
                team {string.Join(' ', team.Select(static monster => $"{monster.Star}/{monster.Level}"))}
                runes {runes.Average(static rune => rune.Star):F1} stars +{runes.Average(static rune => rune.Level):F0}
                equal to enemies of level {string.Join(' ', DBC.scenarios.Values.Select(chapter => equal(chapter.battles[^1].normalId)))}
                beats {besieged:P0} of the defences of residents in a siege
                one hunt takes {share:P0} of a guild's boss in {hunts.Average(static hunt => hunt.battle.turnCount):F0} turns
                {string.Join(", ", ways.Select(way => $"{way.name} {way.most}/{way.length}{(way.isOver ? "" : $" ({chance(way, way.won + 1):P0})")}"))}
            """;
        (duels, duelsWon, longest) = (0, 0, 0);
        return told;
    }

    /// <summary>His best three against each defence of each guild.</summary>
    double besieged
    {
        get
        {
            var own = ready(best(DBC.siegeConstants.battleMonsterMax));
            return DBC.residents.Values.Where(static resident => resident.guild != 0).SelectMany(WarTeams.of).ToList()
                .Average(rival => playOut(new(new(1), Muster.rounds([own], [rival], BATTLE_SCENE.ARENA))).winner == 1 ? 1.0 : 0);
        }
    }

    /// <summary>The level at which the enemies of a floor are his equals: he beats them every second time.</summary>
    int equal(int floor)
    {
        var own = ready(best(DBC.scenarioConstants.battleMonsterMax));
        bool beats(int level)
        {
            int star = Math.Min(MonsterHelper.topStar, Math.Max(Math.Min(4, (level + 9) / 10), (level - 1) / 10));
            var waves = ScenarioModule.waves(DBC.scenarioEnemies[floor]).Select(wave => wave.Where(static enemy => enemy.template != 0)
                .Select(enemy => new dbc.Enemy { template = enemy.template, type = enemy.type, level = level, star = star }).ToList()).ToList();
            return Enumerable.Range(0, tries)
                .Count(seed => playOut(new(new(seed), Muster.rounds(Muster.team(own, BATTLE_SCENE.SCENARIO), waves))).winner == 1) >= tries / 2;
        }
        int low = 1, high = DBC.monsterLevelStats[MonsterHelper.topStar].Count;
        while (low < high)
            if ((low + high + 1) / 2 is var level && beats(level)) low = level;
            else high = level - 1;
        return low;
    }

    static Battle playOut(Battle battle)
    {
        battle.playOut();
        return battle;
    }

    Team ready(IEnumerable<RawMonster> team) => Team.CreateBuilder().SetUserId(player.id).SetLeader(1)
        .AddRangeMember(team.Select((monster, i) => Formation.member(i + 1, MonsterRecords.complete(player, monster)).Build())).Build();

    /// <summary>How his monsters do there by themselves, again and again. Nothing is played for it.</summary>
    IEnumerable<bool> attempts(Way way, int step, List<RawMonster>? team = null)
    {
        team ??= best(way.size * way.teams, way.school);
        if (team.Count < way.teams) yield break;
        var (id, floor) = way.place(step);
        var met = Encounter.CreateBuilder().SetKind(way.venue.kind).SetStart(way.venue.start(id, floor))
            .AddRangeOwn(Enumerable.Range(0, way.teams).Select(i => ready(team.Skip(i * way.size).Take(way.size)))).Build();
        for (int i = 0; i < tries; i++) yield return playOut(new(new(i), way.venue.rounds(met), way.venue.rules(met))).winner == 1;
    }

    double chance(Way way, int step) => attempts(way, step).Count(static won => won) / (double)tries;
}
