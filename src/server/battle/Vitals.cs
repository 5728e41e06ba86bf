namespace server.battle;

/// <summary>How a fighter stands, as far as the client shows it.</summary>
/// <param name="gauge">Of <see cref="fullGauge"/>. Some bosses show something else than how soon its turn comes.</param>
/// <param name="stance">Another way to stand, with other skills; 0 for the usual one.</param>
/// <param name="posture">What it takes to throw a giant off its feet; 0 of 0 for most.</param>
readonly record struct Vitals(int hp, int shield, int gauge, int stance = 0, int posture = 0)
{
    public int fullGauge { get; init; } = Fighter.fullGauge;
    public int fullPosture { get; init; }
    /// <summary>Takes only a part of each blow.</summary>
    public int halfShield { get; init; }
    /// <summary>HP that nobody can give back in this battle.</summary>
    public int destroyed { get; init; }
    public int power { get; init; }
    /// <summary>Whose figure it has.</summary>
    public int template { get; init; }
    /// <summary>Nobody can reach it.</summary>
    public bool isAway { get; init; }
    /// <summary>It has fallen for good.</summary>
    public bool staysDown { get; init; }
}
