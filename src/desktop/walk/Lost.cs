namespace desktop;

/// <summary>A walk cannot go on as a player would expect.</summary>
sealed class Lost(string reason) : Exception(reason);
