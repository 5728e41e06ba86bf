namespace server.battle;

/// <param name="number">Points, or a skill, as the kind wants it.</param>
/// <param name="by">Whose doing it is, or how much of it there is; 0 for nobody and nothing.</param>
/// <param name="change">What came to the fighter, or left it.</param>
readonly record struct Mark(MarkKind kind, int number = 0, int by = 0, EffectChange? change = null)
{
    /// <summary>The skills that it has from now on.</summary>
    public IReadOnlyList<MoveState>? moves { get; init; }
}
