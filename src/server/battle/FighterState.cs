namespace server.battle;

/// <summary>A fighter as it was at that moment: the battle goes on while it is still being shown.</summary>
sealed record FighterState(Fighter fighter, int stage, int position, bool isReserve, Vitals vitals, IReadOnlyList<MoveState> moves, IReadOnlyList<EffectChange> effects)
{
    public static FighterState of(Fighter fighter) => new(fighter, fighter.stage, fighter.position, fighter.isReserve, fighter.vitals,
        [.. fighter.moves.Select(MoveState.of)], [.. fighter.effects.Select(static effect => EffectChange.of(effect))]);
}
