namespace server.battle;

/// <summary>How a fighter stands, as far as the client shows it.</summary>
/// <param name="gauge">Of <see cref="fullGauge"/>. Some bosses show something else than how soon its turn comes.</param>
/// <param name="stance">Another way to stand, with other skills; 0 for the usual one.</param>
/// <param name="posture">What it takes to throw a giant off its feet; 0 of 0 for most.</param>
readonly record struct Vitals(int hp, int shield, int gauge, int stance = 0, int posture = 0)
{
    public int fullGauge { get; init; } = Fighter.fullGauge;
    public int fullPosture { get; init; }
}
