using commdef;

namespace server.battle;

/// <summary>Why a command was not carried out.</summary>
enum CommandFault { none, notYourTurn, noSkill, passive, coolingDown, noTarget, deadTarget }

/// <summary>
/// A battle in waves, by itself: the same chance and the same commands give the same battle. It goes on until a fighter of
/// the player has to be told what to do, or until it is over.
/// </summary>
/// <param name="waves">The enemies, who come one group after the other.</param>
sealed class Battle(Random random, IReadOnlyList<Fighter> own, IReadOnlyList<IReadOnlyList<Fighter>> waves)
{
    const int mostTurns = 300;

    readonly Blows blows = new(random);
    int wave = -1, turns;
    Fighter? acting;

    /// <summary>1 or 2 when it is over, 0 before.</summary>
    public int winner { get; private set; }

    /// <summary>Waits for a command.</summary>
    public Fighter? waiting => winner == 0 ? acting : null;
    public int turnCount => turns;

    public IEnumerable<Fighter> standing => own.Concat(wave < 0 ? [] : waves[wave]).Where(static fighter => fighter.alive);

    /// <summary>Plays until the player is needed again.</summary>
    public IEnumerable<BattleStep> advance()
    {
        while (winner == 0 && acting == null)
        {
            if (wave < 0 || !waves[wave].Any(static enemy => enemy.alive))
            {
                if (wave >= 0) yield return new WaveEnded(1);
                if (++wave == waves.Count)
                {
                    (winner, wave) = (1, wave - 1);
                    yield break;
                }
                yield return view();
                continue;
            }
            if (!own.Any(static fighter => fighter.alive) || turns >= mostTurns)
            {
                winner = 2;
                yield return new WaveEnded(2);
                yield break;
            }
            foreach (var step in beginTurn()) yield return step;
        }
    }

    /// <summary>The wave as it stands now.</summary>
    public WaveBegun view() => new(wave, states(own), states(waves[wave]));

    static List<FighterState> states(IEnumerable<Fighter> fighters) => [.. fighters.Select(FighterState.of)];

    IEnumerable<BattleStep> beginTurn()
    {
        var next = standing.MinBy(static fighter => ((Fighter.fullGauge - fighter.gauge) / fighter.speed, fighter.id))!;
        double time = Math.Max(0, (Fighter.fullGauge - next.gauge) / next.speed);
        foreach (var fighter in standing) fighter.gauge = Math.Min(Fighter.fullGauge, fighter.gauge + time * fighter.speed);
        next.gauge = Fighter.fullGauge;
        turns++;
        List<Outcome> outcomes = [.. standing.Select(static fighter => new Outcome(fighter))];
        // What it gains from now on counts for its next turn.
        next.gauge = 0;
        outcomes.AddRange(blows.beginTurn(next));
        yield return new TurnBegun(next.id, outcomes);

        if (!next.alive || next.misses) yield return endTurn(next, null);
        else if (next.camp == 1)
        {
            acting = next;
            yield return new Awaiting(next.id);
        }
        else foreach (var step in act(next, Choice.move(next, standing), 0)) yield return step;
    }

    public CommandFault command(int number, int target, List<BattleStep> into)
    {
        if (waiting is not { } fighter) return CommandFault.notYourTurn;
        if (Array.Find(fighter.moves, move => move.number == number) is not { } move) return CommandFault.noSkill;
        if (move.row.isPassive) return CommandFault.passive;
        if (!move.ready) return CommandFault.coolingDown;
        if (move.choice != SPELL_TARGET.ST_NONE)
        {
            int camp = move.choice == SPELL_TARGET.ST_ALLY ? fighter.camp : 3 - fighter.camp;
            if (own.Concat(waves[wave]).FirstOrDefault(other => other.id == target && other.camp == camp) is not { } chosen) return CommandFault.noTarget;
            if (!chosen.alive) return CommandFault.deadTarget;
        }
        into.AddRange(act(fighter, move, target));
        return CommandFault.none;
    }

    /// <summary>Lets all fighters choose for themselves, up to the end.</summary>
    public void playOut()
    {
        while (winner == 0)
        {
            foreach (var _ in advance()) { }
            auto(0, []);
        }
    }

    /// <summary>The fighter decides for itself, and prefers the enemy that the player has pointed out.</summary>
    public bool auto(int focus, List<BattleStep> into)
    {
        if (waiting is not { } fighter) return false;
        into.AddRange(act(fighter, Choice.move(fighter, standing), focus));
        return true;
    }

    IEnumerable<BattleStep> act(Fighter fighter, Move move, int chosen)
    {
        acting = null;
        var target = Choice.target(fighter, move, standing, chosen);
        yield return new Acted(fighter.id, move.template, target?.id ?? 0, blows.strike(fighter, move, target, [.. standing]));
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
