/*
 * Feeds the results window with siege data: tiers and members sorted by their own comparers, logs
 * and ranks as the runtime holds them. The three ask methods return nothing and only dispatch a
 * query event.
 */
using dbc;
using runtime.siege;

/// <summary>How the guild does in sieges.</summary>
public sealed class WindowSiegeinfo : ResultsWindow
{
    protected override IReadOnlyList<object> tiers => [.. DBC.siegeTiers.Values.Order(Comparer<SiegeTier>.Create(SiegeTier.comparer))];
    /// <summary>
    /// With no siege the whole chain after ?. yields null, and the empty sequence takes its place.
    /// </summary>
    protected override IReadOnlyList<object> members =>
        [.. Runtime.siege?.members.Values.Order(Comparer<SiegeMember>.Create(SiegeMember.sort)) ?? Enumerable.Empty<SiegeMember>()];
    protected override IReadOnlyList<object> logs => Runtime.siege?.logs ?? [];
    protected override IReadOnlyList<object> ranks => Runtime.siege?.ranks ?? [];

    protected override void askContris() => sys.dispatch(SiegeEvent.QUERY_CONTRIBUTION);
    protected override void askSummary() => sys.dispatch(SiegeEvent.QUERY_SUMMARY);
    protected override void askRank() => sys.dispatch(SiegeEvent.QUERY_RANK);
}
