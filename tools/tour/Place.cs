namespace tour;

/// <summary>Somewhere to go, and something to do there.</summary>
/// <param name="way">The buttons that lead there from the town.</param>
/// <param name="deed">Ends with what it has brought about.</param>
sealed record Place(string name, string way, Action<Traveller> deed);
