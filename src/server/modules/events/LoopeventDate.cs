using commdef;
using dbc;

namespace server.modules.events;

/// <summary>An event of the fair, with its school if it has one, from its first second to that in which the next one begins.</summary>
readonly record struct LoopeventDate(LoopeventTemplate row, SCHOOL school, long begin, long end);
