using dbc;
using runtime.common;
using static CURRENCY_TYPE;

/// <summary>All ways to duel.</summary>
public sealed class WindowLobbyarena : WindowBase
{
    [Part] Text titleLabel;
    [Part] AreaCurrency currency;
    [Part] DataListVirtual list;

    protected override void onAwake()
    {
        base.onAwake();
        list.onClick = onListClick;
    }

    protected override void onOpen()
    {
        var jump = DBC.windowJumps[initParam as int? ?? DBC.clientConstants.arenaJumpId];
        WindowRef[] ways = [.. jump.refs.Where(static id => id != 0).Select(static id => DBC.windowRefs[id])];
        titleLabel.text = jump.title;
        list.datas = ways;
        list.refresh();
        bool isOpen(WINDOW_ID window) => ways.Any(way => way.windowId == window && Runtime.user.level >= way.openLevel);
        var (live, quiet) = (isOpen(WINDOW_ID.RTA), isOpen(WINDOW_ID.AIARENA));
        currency.setStyle(INVITATION, quiet ? INVITATION_AIA : live ? INVITATION_RTA : NONE, quiet && live ? INVITATION_RTA : NONE, NONE);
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
            View.open(WINDOW_ID.ALERT, new AlertData { content = strutil.param(DBC.text.open_at_level_n_dialog, way.openLevel, Runtime.user.level) });
        else if (way.windowId == WINDOW_ID.RTA && !Runtime.rtaInitialized) View.prompt(DBC.text.rta_not_initialized);
        else
        {
            View.open(way.windowId);
            if (way.addonWindowId != 0) View.open(way.addonWindowId);
        }
    }

    public override Box? getGuideRect(GuideStep step) => step.element != GUIDE_ELEMENT.BTN_ARENA ? null
        : list.items.Values.FirstOrDefault(static row => row.data is WindowRef { windowId: WINDOW_ID.ARENA })?.node as Box;
}
