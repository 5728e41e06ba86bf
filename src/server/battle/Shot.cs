namespace server.battle;

/// <summary>All whom one shot of a skill reaches, each with what follows from it.</summary>
/// <param name="eyes">Those that a die has shown; 0 without one.</param>
/// <param name="isEcho">A rune has added it.</param>
sealed record Shot(List<(int target, List<Outcome> outcomes)> reached, int eyes = 0, bool isEcho = false);
