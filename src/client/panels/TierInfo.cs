/*
 * Shows tier, score and rank of the current record, and a tooltip while the button is held. update
 * stores three records, each of which may be null, and showTooltip reads them at the moment of the
 * press.
 */
using System.Globalization;
using commdef;
using runtime.common;

/// <summary>How far a player has come in a contest; while it is pressed, also in other seasons.</summary>
[Templated]
public sealed class TierInfo : Component
{
    [Part] TierStar star;
    [Part] Text nameLabel, scoreLabel, rankLabel;
    [Part] HorizontalGroup hGroup;
    [Part] Button btn;

    PvpHistory? current, best, prev;
    HistoryTooltip? tooltip;

    protected override void onAwake() => (btn.onPress, btn.onRelease) = (_ => showTooltip(), _ => hideTooltip());

    public void init(string name) => nameLabel.text = name;

    public void update(PvpHistory? current, PvpHistory? best, PvpHistory? prev)
    {
        (this.current, this.best, this.prev) = (current, best, prev);
        star.setTier(current?.tier ?? TIER.TIER_NONE);
        scoreLabel.text = (current?.score ?? 0).ToString(CultureInfo.InvariantCulture);
        // A missing record and a rank of 0 both show N/A.
        rankLabel.text = current is { rank: > 0 } ranked ? ranked.rank.ToString(CultureInfo.InvariantCulture) : "N/A";
        hGroup.layout();
    }

    void showTooltip()
    {
        var seasons = new[] { current, best, prev }.OfType<PvpHistory>().ToList();
        if (seasons.Count == 0) return;
        // Made at the first press that needs it and kept for later ones; if that fails, the next
        // press tries again.
        tooltip ??= PrefabHelper.inst("component", "history_tooltip", node)?.get<HistoryTooltip>();
        if (tooltip == null) return;
        View.popui(tooltip.node);
        tooltip.setData(seasons, TOOLTIP_POSITION.BOTTOM);
        tooltip.resize();
        tooltip.setAnchor((Box)btn.node);
    }

    void hideTooltip()
    {
        // A press without seasons opens nothing, so its release must not close a popup that
        // belongs to something else.
        if (tooltip is not { node.active: true }) return;
        View.hidePopui();
    }
}
