namespace server.battle;

/// <summary>
/// Two sides that fight until one of them has fallen. If the next round has the same own list, those who are left go on, and a loss
/// ends the battle; with another list each round counts for itself.
/// </summary>
sealed record Round(IReadOnlyList<Fighter> own, IReadOnlyList<Fighter> others)
{
    /// <summary>Who takes the place of beaten enemies at once, by the number of the wave; nobody ends the round.</summary>
    public Func<int, IReadOnlyList<Fighter>>? followers { get; init; }
}
