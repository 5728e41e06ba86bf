using commdef;

namespace server.battle;

/// <summary>
/// A battle by itself: the same chance and the same commands give the same battle. It goes on until somebody has to tell a
/// fighter what to do, or until it is over.
/// </summary>
sealed class Battle
{
    readonly IReadOnlyList<Round> rounds;
    readonly Rules rules;
    readonly Blows blows;
    readonly List<int> winners = [];
    readonly int[] swapRests = new int[3];
    List<Fighter> fighters = [];
    int index = -1, wave, turns, ownTurns, turnsBefore;
    Fighter? acting;

    public Battle(Random random, IReadOnlyList<Round> rounds, Rules? rules = null)
    {
        (this.rounds, this.rules) = (rounds, rules ?? Rules.usual);
        blows = new(random, this.rules);
    }

    public bool isOver { get; private set; }

    /// <summary>The camp that has won more than the other; 0 for none.</summary>
    public int winner => winners.Count(static camp => camp == 1).CompareTo(winners.Count(static camp => camp == 2)) switch { > 0 => 1, < 0 => 2, _ => 0 };
    /// <summary>Who has won, for each own team that was sent; 0 for a draw.</summary>
    public IReadOnlyList<int> results => winners;

    /// <summary>Waits for a command.</summary>
    public Fighter? waiting => isOver ? null : acting;

    /// <summary>Since this team came, and those of the first camp among them.</summary>
    public int turnCount => turns;
    public int ownTurnCount => ownTurns;
    /// <summary>From 1.</summary>
    public int waveCount => wave;

    public IEnumerable<Fighter> standing => fighters.Where(static fighter => fighter is { alive: true, isReserve: false });

    /// <summary>All of the player's side, in whatever round.</summary>
    public IEnumerable<Fighter> own => rounds.SelectMany(static round => round.own).Distinct();

    /// <summary>Plays until somebody is needed again.</summary>
    public IEnumerable<BattleStep> advance()
    {
        while (!isOver && acting == null)
            foreach (var step in next()) yield return step;
    }

    IEnumerable<BattleStep> next() =>
        index < 0 ? begin()
        : hasFallen(2) ? follow()
        : hasFallen(1) ? end(2)
        : turns >= rules.mostTurns || ownTurns >= rules.mostOwnTurns ? end(rules.winnerAtLimit)
        : beginTurn();

    IEnumerable<int> stages => fighters.Select(static fighter => fighter.stage).Distinct().Order();

    /// <summary>A side has lost as soon as nobody of it stands on one of the stages.</summary>
    bool hasFallen(int camp) => stages.Any(stage => !standing.Any(fighter => fighter.camp == camp && fighter.stage == stage));

    IEnumerable<BattleStep> begin()
    {
        var before = fighters;
        var round = rounds[++index];
        (fighters, wave) = ([.. round.own, .. round.others], index + 1);
        if (isNewTeam) turns = ownTurns = 0;
        turnsBefore = turns;
        greet(fighters.Except(before));
        if (rules.theme == RTA_SEASON_THEME.RST_DAYNIGHT_SWITCH) blows.daylight = Daylight.at(turns + 1);
        yield return view();
    }

    bool isNewTeam => index == 0 || rounds[index].own != rounds[index - 1].own;

    /// <summary>What the battle gives to those who come.</summary>
    void greet(IEnumerable<Fighter> newcomers)
    {
        if (rules.modifier is not { } modifier) return;
        if (modifier.type != CAMP_MODIFIER_TYPE.CMT_BATTLE_BEGIN_BUFF) throw new NotSupportedException($"No battle of this game has a {modifier.type}.");
        foreach (var fighter in newcomers.Where(fighter => fighter.camp == 1 ? modifier.applyAllyCamp : modifier.applyEnemyCamp))
            blows.add(null, fighter, (BUFF_TYPE)modifier.param1, modifier.param2);
    }

    /// <summary>The round as it stands now.</summary>
    public RoundBegun view() => new(index, wave, turns - turnsBefore, blows.daylight.environment, states(fighters));

    static List<FighterState> states(IEnumerable<Fighter> fighters) => [.. fighters.Where(static fighter => fighter.alive).Select(FighterState.of)];

    /// <summary>In some battles the next enemies come at once.</summary>
    IEnumerable<BattleStep> follow()
    {
        if (rounds[index].followers?.Invoke(wave + 1) is not { Count: > 0 } fresh)
        {
            foreach (var step in end(1)) yield return step;
            yield break;
        }
        wave++;
        yield return new Left([.. fighters.Where(static fighter => fighter.camp == 2).Select(static fighter => fighter.id)]);
        fighters.RemoveAll(static fighter => fighter.camp == 2);
        fighters.AddRange(fresh);
        greet(fresh);
        yield return new Followed(wave, states(fresh));
    }

    IEnumerable<BattleStep> end(int winner)
    {
        if (isNewTeam) winners.Add(winner);
        else winners[^1] = winner;
        foreach (int stage in stages.ToList()) yield return new RoundEnded(stage, winner);
        if (index + 1 == rounds.Count || winner != 1 && rounds[index + 1].own == rounds[index].own) isOver = true;
        else foreach (var step in begin()) yield return step;
    }

    /// <summary>This round and those that would follow are lost. What is decided stays so.</summary>
    public void giveUp(int camp)
    {
        if (isOver) return;
        int teams = rounds.Select(static round => round.own).Distinct().Count();
        if (index >= 0 && !isNewTeam) winners.RemoveAt(winners.Count - 1);
        while (winners.Count < teams) winners.Add(3 - camp);
        isOver = true;
    }

    IEnumerable<BattleStep> beginTurn()
    {
        var next = standing.MinBy(static fighter => ((Fighter.fullGauge - fighter.gauge) / fighter.speed, fighter.id))!;
        double time = Math.Max(0, (Fighter.fullGauge - next.gauge) / next.speed);
        foreach (var fighter in standing) fighter.gauge = Math.Min(Fighter.fullGauge, fighter.gauge + time * fighter.speed);
        next.gauge = Fighter.fullGauge;
        turns++;
        if (next.camp == 1) ownTurns++;
        if (isNewTime()) yield return new Dawned(blows.daylight.environment);
        List<Outcome> outcomes = [.. standing.Select(static fighter => new Outcome(fighter))];
        // What it gains from now on counts for its next turn.
        next.gauge = 0;
        outcomes.AddRange(blows.beginTurn(next));
        yield return new TurnBegun(next.id, outcomes);
        if (twins(outcomes) is { } others) yield return others;

        if (!next.alive || next.misses) yield return endTurn(next, null);
        else if (rules.choosing.Contains(next.camp))
        {
            acting = next;
            yield return new Awaiting(next.id);
        }
        else foreach (var step in decide(next)) yield return step;
    }

    IEnumerable<BattleStep> decide(Fighter fighter, params int[] wanted)
    {
        acting = null;
        return fighter.nature.decide(fighter, [.. around(fighter)]) is { } move ? act(fighter, move, wanted) : [endTurn(fighter, null)];
    }

    bool isNewTime()
    {
        var before = blows.daylight;
        if (rules.theme == RTA_SEASON_THEME.RST_DAYNIGHT_SWITCH) blows.daylight = Daylight.at(turns);
        return blows.daylight.environment != before.environment;
    }

    /// <summary>Whoever is one creature with somebody who has died, dies too.</summary>
    Happened? twins(IEnumerable<Outcome> outcomes)
    {
        var dead = outcomes.Where(static outcome => outcome.died).Select(static outcome => outcome.unit).ToHashSet();
        if (dead.Count == 0) return null;
        var others = fighters.Where(fighter => !fighter.alive && !dead.Contains(fighter.id)
            && fighters.Exists(other => dead.Contains(other.id) && other.body == fighter.body)).ToList();
        return others.Count == 0 ? null : new([.. others.Select(static fighter => new Outcome(fighter) { died = true })]);
    }

    /// <summary>All on the same stage.</summary>
    IEnumerable<Fighter> around(Fighter fighter) => standing.Where(other => other.stage == fighter.stage);

    /// <param name="camp">Who speaks.</param>
    public CommandFault command(int camp, int number, int target, List<BattleStep> into)
    {
        if (waiting is not { } fighter || fighter.camp != camp) return CommandFault.notYourTurn;
        if (Array.Find(fighter.moves, move => move.number == number) is not { } move) return CommandFault.noSkill;
        if (move.row.isPassive) return CommandFault.passive;
        if (!move.ready) return CommandFault.coolingDown;
        if (move.choice != SPELL_TARGET.ST_NONE)
        {
            int side = move.choice == SPELL_TARGET.ST_ALLY ? camp : 3 - camp;
            if (fighters.Find(other => other.id == target && other.camp == side && other.stage == fighter.stage && !other.isReserve) is not { } chosen)
                return CommandFault.noTarget;
            if (!chosen.alive) return CommandFault.deadTarget;
        }
        into.AddRange(act(fighter, move, target));
        return CommandFault.none;
    }

    /// <summary>The fighter decides for itself, and prefers whom the player has pointed out.</summary>
    public bool auto(int camp, List<BattleStep> into, int enemy = 0, int ally = 0)
    {
        if (waiting is not { } fighter || fighter.camp != camp) return false;
        into.AddRange(decide(fighter, enemy, ally));
        return true;
    }

    /// <summary>The reserve takes the place of the fighter that waits, and its turn is over.</summary>
    public CommandFault swap(int camp, List<BattleStep> into)
    {
        if (waiting is not { } fighter || fighter.camp != camp) return CommandFault.notYourTurn;
        if (fighters.Find(other => other.camp == camp && other.isReserve) is not { } reserve) return CommandFault.noReserve;
        if (swapRests[camp] > 0) return CommandFault.tiredReserve;
        (fighter.isReserve, reserve.isReserve) = (true, false);
        (fighter.position, reserve.position) = (reserve.position, fighter.position);
        // The turn that is running counts already.
        swapRests[camp] = rules.swapCooldown - 1;
        acting = null;
        into.Add(new Swapped(fighter));
        return CommandFault.none;
    }

    /// <summary>Lets all fighters choose for themselves, up to the end.</summary>
    public void playOut()
    {
        while (!isOver)
        {
            foreach (var _ in advance()) { }
            if (waiting is { } fighter) auto(fighter.camp, []);
        }
    }

    IEnumerable<BattleStep> act(Fighter fighter, Move move, params int[] wanted)
    {
        acting = null;
        Fighter[] others = [.. around(fighter)];
        var target = Choice.target(fighter, move, others, rules, wanted);
        var hits = blows.strike(fighter, move, target, others);
        yield return new Acted(fighter, move.template, target?.id ?? 0, hits);
        if (twins(hits.SelectMany(static hit => hit)) is { } dead) yield return dead;
        yield return endTurn(fighter, move);
    }

    /// <summary>In this order, since the client counts by itself: cooldowns, what is told here, effects.</summary>
    TurnEnded endTurn(Fighter fighter, Move? used)
    {
        if (!fighter.alive) return new(fighter.id, false, []);
        if (used != null)
        {
            foreach (var move in fighter.moves) move.cooldown = Math.Max(0, move.cooldown - 1);
            used.cooldown = used.maxCooldown;
            swapRests[fighter.camp] = Math.Max(0, swapRests[fighter.camp] - 1);
        }
        foreach (var effect in fighter.effects.Where(static effect => effect.countsAtEnd).ToList())
        {
            if (!effect.count()) continue;
            fighter.effects.Remove(effect);
            if (effect.type == BUFF_TYPE.BUFF_SHIELD) fighter.shield = 0;
        }
        return new(fighter.id, used != null, [new(fighter) { recovery = used == null ? null : (used.number, used.cooldown) }]);
    }
}
