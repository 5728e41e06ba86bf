using commdef;

namespace server.battle;

/// <summary>A step of a battle, in the order in which it is to be shown.</summary>
abstract record BattleStep;

/// <summary>The fighters stand opposite each other.</summary>
/// <param name="index">How many rounds came before.</param>
/// <param name="wave">From 1; it goes on when enemies follow without a pause.</param>
/// <param name="turn">How many turns of this round are over or going on.</param>
sealed record RoundBegun(int index, int wave, int turn, RTA_ENV environment, IReadOnlyList<FighterState> fighters) : BattleStep;
/// <summary>One for each stage. 0 has won if nobody has.</summary>
sealed record RoundEnded(int stage, int winner) : BattleStep;

sealed record TurnBegun(int unit, IReadOnlyList<Outcome> outcomes) : BattleStep;
/// <summary>Somebody has to choose for this one.</summary>
sealed record Awaiting(int unit) : BattleStep;
sealed record Acted(Fighter fighter, int skill, int target, IReadOnlyList<IReadOnlyList<Outcome>> hits) : BattleStep;
sealed record TurnEnded(int unit, bool acted, IReadOnlyList<Outcome> outcomes) : BattleStep;

/// <summary>What happens to fighters beside the one whose turn it is.</summary>
sealed record Happened(IReadOnlyList<Outcome> outcomes) : BattleStep;
/// <summary>The reserve takes the place of this one, and its turn is over.</summary>
sealed record Swapped(Fighter fighter) : BattleStep;
sealed record Left(IReadOnlyList<int> units) : BattleStep;
sealed record Followed(int wave, IReadOnlyList<FighterState> fighters) : BattleStep;
sealed record Dawned(RTA_ENV environment) : BattleStep;

/// <summary>A fighter as it was at that moment: the battle goes on while it is still being shown.</summary>
sealed record FighterState(Fighter fighter, int position, bool isReserve, Vitals vitals, IReadOnlyList<int> cooldowns, IReadOnlyList<EffectChange> effects)
{
    public static FighterState of(Fighter fighter) =>
        new(fighter, fighter.position, fighter.isReserve, fighter.vitals, [.. fighter.moves.Select(static move => move.cooldown)],
        [.. fighter.effects.Select(static effect => new EffectChange(effect, true, false, effect.duration, effect.hasExtra))]);
}
