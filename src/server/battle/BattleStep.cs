using commdef;

namespace server.battle;

/// <summary>A step of a battle, in the order in which it is to be shown.</summary>
abstract record BattleStep;

/// <summary>The fighters stand opposite each other.</summary>
/// <param name="index">How many rounds came before.</param>
/// <param name="wave">From 1; it goes on when enemies follow without a pause.</param>
/// <param name="turn">How many turns of this round are over or going on.</param>
/// <param name="outcomes">What happens to them as soon as they see each other.</param>
sealed record RoundBegun(int index, int wave, int turn, int phase, RTA_ENV environment, IReadOnlyList<FighterState> fighters, IReadOnlyList<Outcome> outcomes) : BattleStep;
/// <summary>One for each stage. 0 has won if nobody has.</summary>
sealed record RoundEnded(int stage, int winner) : BattleStep;

sealed record TurnBegun(int unit, IReadOnlyList<Outcome> outcomes) : BattleStep;
/// <summary>Somebody has to choose for this one.</summary>
sealed record Awaiting(int unit) : BattleStep;
/// <summary>Several act together when friends come along.</summary>
/// <param name="before">What is to be seen before they begin.</param>
/// <param name="after">What follows when all blows have fallen.</param>
sealed record Acted(int stage, IReadOnlyList<Performance> performances, IReadOnlyList<Outcome> before, IReadOnlyList<Outcome> after) : BattleStep;
/// <summary>A skill has come to nothing.</summary>
sealed record Failed(Fighter fighter, int skill) : BattleStep;
sealed record TurnEnded(int unit, bool acted, IReadOnlyList<Outcome> outcomes) : BattleStep;

/// <summary>What happens to fighters beside the one whose turn it is.</summary>
sealed record Happened(IReadOnlyList<Outcome> outcomes) : BattleStep;
/// <summary>The reserve takes the place of this one, and its turn is over.</summary>
sealed record Swapped(Fighter fighter) : BattleStep;
sealed record Left(IReadOnlyList<int> units) : BattleStep;
sealed record Followed(int wave, IReadOnlyList<FighterState> fighters, IReadOnlyList<Outcome> outcomes) : BattleStep;
/// <summary>Somebody climbs out where this one has fallen and left.</summary>
sealed record Summoned(FighterState fighter, int insteadOf) : BattleStep;
/// <summary>It goes over to another stage, to a place that somebody has just left there.</summary>
sealed record Crossed(int unit, int stage, int position) : BattleStep;
sealed record PhaseBegun(int stage, int phase) : BattleStep;
sealed record Dawned(RTA_ENV environment) : BattleStep;
