using protocol;

namespace server.modules.live;

/// <summary>How a live duel has ended, as each client is told.</summary>
sealed record LiveOutcome(Func<long, Message> tell, Message forGuests);
