/*
 * Feeds the shared results window with guild war data: tiers from the DBC tables, the rest from
 * Runtime.gwar, whose absence gives empty lists. The ask methods only dispatch query events;
 * drawing waits for a refresh call, and refreshContris adds the count of defenders.
 */
using dbc;
using runtime.gwar;

/// <summary>How the guild does in its wars, and how many members still have to defend it.</summary>
public sealed class WindowGwarinfo : ResultsWindow
{
    [Part] Text memberCountLabel;

    protected override IReadOnlyList<object> tiers => [.. DBC.gwarTiers.Values.Order(Comparer<GwarTier>.Create(GwarTier.comparer))];
    protected override IReadOnlyList<object> members =>
        [.. Runtime.gwar?.members.Values.Order(Comparer<GwarMember>.Create(GwarMember.sort)) ?? Enumerable.Empty<GwarMember>()];
    protected override IReadOnlyList<object> logs => Runtime.gwar?.logs ?? [];
    protected override IReadOnlyList<object> ranks => Runtime.gwar?.ranks ?? [];

    protected override void askContris() => sys.dispatch(GwarEvent.QUERY_CONTRIBUTION);
    protected override void askSummary() => sys.dispatch(GwarEvent.QUERY_SUMMARY);
    protected override void askRank() => sys.dispatch(GwarEvent.QUERY_RANK);

    protected override void onTabChange(int tab)
    {
        // Hidden before the base call, so that a redraw during the tab change can still show it.
        memberCountLabel.node.active = false;
        base.onTabChange(tab);
    }

    public override void refreshContris()
    {
        base.refreshContris();
        int defenders = Runtime.gwar?.defenseCount ?? 0, needed = DBC.gwarConstants.needPlayerCount;
        // With 3 defenders of 5 needed the label shows; at 5 it hides. Without war data the count
        // is 0.
        memberCountLabel.node.active = showsContris && defenders < needed;
        memberCountLabel.text = strutil.param(DBC.text.join_defense_limit, defenders, needed);
    }
}
