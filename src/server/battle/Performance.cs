namespace server.battle;

/// <summary>Somebody uses a skill.</summary>
/// <param name="target">Who was chosen for it; 0 for nobody.</param>
sealed record Performance(Fighter fighter, int skill, int target, IReadOnlyList<Shot> shots);
