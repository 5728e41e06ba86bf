using server.store;

namespace server.game;

/// <summary>What belongs to nobody but the whole server.</summary>
sealed class House(Store store) : Owner(store, 0);
