using dbc;

namespace server.modules.events;

/// <summary>A festival, until it ends, and until its rewards do.</summary>
readonly record struct FestivalDate(FestivalTemplate row, long begin, long end, long rewards);
