namespace server.battle;

/// <summary>A step of a battle, in the order in which it is to be shown.</summary>
abstract record BattleStep;

/// <summary>The fighters stand opposite each other. Waves count from 0.</summary>
sealed record WaveBegun(int wave, IReadOnlyList<FighterState> own, IReadOnlyList<FighterState> others) : BattleStep;
sealed record WaveEnded(int winner) : BattleStep;
sealed record TurnBegun(int unit, IReadOnlyList<Outcome> outcomes) : BattleStep;
/// <summary>The player has to choose for this one.</summary>
sealed record Awaiting(int unit) : BattleStep;
sealed record Acted(int unit, int skill, int target, IReadOnlyList<IReadOnlyList<Outcome>> hits) : BattleStep;
sealed record TurnEnded(int unit, bool acted, IReadOnlyList<Outcome> outcomes) : BattleStep;

/// <summary>A fighter as it was at that moment: the battle goes on while it is still being shown.</summary>
sealed record FighterState(Fighter fighter, int hp, int shield, int gauge, IReadOnlyList<int> cooldowns, IReadOnlyList<EffectChange> effects)
{
    public static FighterState of(Fighter fighter) => new(fighter, fighter.hp, fighter.shield, (int)fighter.gauge, [.. fighter.moves.Select(static move => move.cooldown)],
        [.. fighter.effects.Select(static effect => new EffectChange(effect, true, false, effect.duration, effect.hasExtra))]);
}
