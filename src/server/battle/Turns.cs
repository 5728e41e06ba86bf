using commdef;

namespace server.battle;

/// <summary>Whose turn it is, and what counts down when. Clients count by themselves, so everything here keeps to their order.</summary>
sealed class Turns(Ground ground)
{
    readonly int[] swapRests = new int[3];

    /// <summary>Whoever has won a turn comes first, then the one with the shortest way.</summary>
    public Fighter next() => ground.standing.MinBy(static fighter => (fighter.extraTurns > 0 ? 0 : 1, wayOf(fighter), fighter.id))!;

    static double wayOf(Fighter fighter) => Math.Max(0, (Fighter.fullGauge - fighter.gauge) / Math.Max(1, fighter.speed));

    /// <summary>Time passes for all, and what grows, burns or ticks on this one does so before it does anything.</summary>
    public List<Outcome> begin(Fighter next)
    {
        ground.acting = next;
        double time = next.extraTurns > 0 ? 0 : wayOf(next);
        next.extraTurns = 0;
        foreach (var fighter in ground.standing) fighter.gauge = Math.Min(Fighter.fullGauge, fighter.gauge + time * fighter.speed);
        next.gauge = Fighter.fullGauge;
        foreach (var fighter in ground.standing) ground.see(fighter);
        // What it gains from now on counts for its next turn.
        next.gauge = 0;
        foreach (var effect in next.effects.ToArray())
            if (next.effects.Contains(effect)) effect.manner.begin(ground, next, effect);
        count(next, static effect => effect.row.countsAtStart);
        return ground.take();
    }

    /// <summary>In this order: cooldowns, what is told here, effects.</summary>
    /// <param name="used">The skill that has to rest now.</param>
    /// <param name="acted">It has done something, if only in vain.</param>
    public TurnEnded end(Fighter fighter, Move? used, bool acted)
    {
        if (acted)
        {
            swapRests[fighter.camp] = Math.Max(0, swapRests[fighter.camp] - 1);
            rest(fighter, used);
        }
        if (fighter.alive) count(fighter, static effect => effect.row.countsAtEnd);
        ground.see(fighter);
        ground.acting = null;
        return new(fighter.id, acted, ground.take());
    }

    void rest(Fighter fighter, Move? used)
    {
        bool isSealed = fighter.has(BUFF_TYPE.DEBUFF_SEAL);
        if (!isSealed)
            foreach (var move in fighter.moves.Concat(fighter.otherMoves)) move.cooldown = Math.Max(0, move.cooldown - 1);
        if (used != null) used.cooldown = used.maxCooldown;
        bool isFresh = used is { cooldown: > 0 } && ground.chanceOf(fighter.gear[RUNE_SET_ATTR.RSA_COOLDOWN_RATE100]);
        if (isFresh) used!.cooldown--;
        // The client has lowered all of them already.
        foreach (var move in fighter.moves)
            if (isSealed || move == used) ground.say(fighter, new RestMark(move.number, move.cooldown));
        if (isFresh) ground.say(fighter, MarkKind.cooldownRune);
    }

    void count(Fighter fighter, Func<Effect, bool> counts)
    {
        foreach (var effect in fighter.effects.Where(counts).ToArray())
            if (effect.count()) ground.expire(fighter, effect);
    }

    public bool canSwap(int camp) => swapRests[camp] == 0;

    /// <summary>The turn that is running counts already.</summary>
    public void swap(int camp)
    {
        swapRests[camp] = ground.rules.swapCooldown - 1;
        ground.acting = null;
    }
}
