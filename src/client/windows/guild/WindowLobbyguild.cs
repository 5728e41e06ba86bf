using dbc;
using runtime.common;

/// <summary>The ways that lead out of the guild's house: to its wars, its sieges and its bosses.</summary>
public sealed class WindowLobbyguild : WindowBase
{
    [Part] Text titleLabel;
    [Part] AreaCurrency currency;
    [Part] DataListVirtual list;

    int siegeLevel, gbossLevel;

    protected override void onAwake()
    {
        base.onAwake();
        list.onClick = onListClick;
    }

    protected override void onOpen()
    {
        currency.update();
        var jump = DBC.windowJumps[initParam is int id ? id : DBC.clientConstants.guildJumpId];
        var ways = jump.refs.Where(static id => id != 0).Select(static id => DBC.windowRefs[id]).ToList();
        foreach (var way in ways)
            if (way.windowId == WINDOW_ID.GUILDBOSS) gbossLevel = way.openLevel;
            else if (way.windowId == WINDOW_ID.SIEGEMAP) siegeLevel = way.openLevel;
        titleLabel.text = jump.title;
        list.datas = ways;
        list.refresh();
        int level = Runtime.user.level;
        CURRENCY_TYPE[] chances = [CURRENCY_TYPE.ENERGY_GWAR, .. level >= siegeLevel ? [CURRENCY_TYPE.ENERGY_SIEGE] : Array.Empty<CURRENCY_TYPE>(), .. level >= gbossLevel ? [CURRENCY_TYPE.ENERGY_GUILDBOSS] : Array.Empty<CURRENCY_TYPE>()];
        currency.setStyle(chances[0], chances.ElementAtOrDefault(1), chances.ElementAtOrDefault(2), CURRENCY_TYPE.NONE);
        currency.update();
    }

    protected override void onClose() { }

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
        if (Runtime.user.level < way.openLevel)
        {
            View.open(WINDOW_ID.ALERT, new AlertData { content = strutil.param(DBC.text.open_at_level_n_dialog, way.openLevel, Runtime.user.level) });
            return;
        }
        View.open(way.windowId);
        if (way.addonWindowId != WINDOW_ID.NONE) View.open(way.addonWindowId);
    }
}
