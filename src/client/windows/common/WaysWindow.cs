using dbc;

/// <summary>Lists ways to places of one kind. Each says from which level on it is open.</summary>
public abstract class WaysWindow : WindowBase
{
    [Part] Text titleLabel;
    [Part] protected AreaCurrency currency;
    [Part] protected DataListVirtual list;

    protected override void onAwake()
    {
        base.onAwake();
        list.onClick = onListClick;
    }

    /// <param name="usual">The list that is shown if the opener has asked for none.</param>
    protected WindowRef[] showWays(int usual)
    {
        var jump = DBC.windowJumps[initParam as int? ?? usual];
        WindowRef[] ways = [.. jump.refs.Where(static id => id != 0).Select(static id => DBC.windowRefs[id])];
        titleLabel.text = jump.title;
        list.fill(ways);
        return ways;
    }

    protected override void onVisibleChanged()
    {
        base.onVisibleChanged();
        if (!visiblity) return;
        currency.update();
        list.refresh();
    }

    void onListClick(int index)
    {
        var way = (WindowRef)list.datas![index]!;
        if (way.notComplete) View.alert(DBC.text.feature_not_open);
        else if (Runtime.user.level < way.openLevel) View.alert(strutil.param(DBC.text.open_at_level_n_dialog, way.openLevel, Runtime.user.level));
        else go(way);
    }

    protected virtual void go(WindowRef way)
    {
        View.open(way.windowId);
        if (way.addonWindowId != WINDOW_ID.NONE) View.open(way.addonWindowId);
    }
}
