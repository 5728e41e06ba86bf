using commdef;
using dbc;
using runtime.common;

/// <summary>The gates to dungeons, grottoes and shrines.</summary>
public sealed class WindowLobbydungeon : WindowBase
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
        currency.update();
        var jump = DBC.windowJumps[initParam as int? ?? DBC.clientConstants.dungeonJumpId];
        titleLabel.text = jump.title;
        list.fill([.. jump.refs.Where(static id => id != 0).Select(static id => DBC.windowRefs[id])]);
    }

    protected override void onClose() => list.fill([]);

    protected override void onVisibleChanged()
    {
        base.onVisibleChanged();
        if (!visiblity) return;
        currency.update();
        list.validate();
    }

    void onListClick(int index)
    {
        var way = (WindowRef)list.datas![index]!;
        if (way.notComplete) View.alert(DBC.text.feature_not_open);
        else if (Runtime.user.level < way.openLevel) View.alert(strutil.param(DBC.text.open_at_level_n_dialog, way.openLevel, Runtime.user.level));
        else View.open(way.windowId, way.battleType);
    }

    public override Box? getGuideRect(GuideStep step) => step.element != GUIDE_ELEMENT.BTN_ARENA ? null
        : list.items.Values.LastOrDefault(static row => row.data is WindowRef { windowId: WINDOW_ID.ARENA })?.node.find("center") as Box;
}
