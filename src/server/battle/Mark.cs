namespace server.battle;

/// <summary>Something that is said of a fighter; most of it needs no more than a word.</summary>
record Mark(MarkKind kind);

/// <summary>HP that went or came.</summary>
/// <param name="by">Whom the client names for it; 0 for nobody.</param>
/// <param name="isPiercing">It went through all armour.</param>
sealed record PointsMark(MarkKind kind, int points, int by = 0, bool isPiercing = false) : Mark(kind);

/// <summary>An effect came, stayed longer or went.</summary>
sealed record EffectMark(MarkKind kind, EffectChange change) : Mark(kind);

/// <summary>A skill did it, without anybody having chosen it.</summary>
/// <param name="template">0 if it was a rune.</param>
sealed record SkillMark(MarkKind kind, int template, int by = 0) : Mark(kind);

/// <summary>One of its skills has to rest.</summary>
sealed record RestMark(int number, int turns) : Mark(MarkKind.recovering);

/// <summary>One of its skills grows with each use.</summary>
sealed record StackMark(int number, int stacks) : Mark(MarkKind.stacked);

/// <summary>It has other skills from now on.</summary>
sealed record ShapeMark(IReadOnlyList<MoveState> moves) : Mark(MarkKind.reshaped);

sealed record GoldMark(int gold, int heaps) : Mark(MarkKind.dropped);

sealed record ScrollMark(int count) : Mark(MarkKind.droppedScroll);
