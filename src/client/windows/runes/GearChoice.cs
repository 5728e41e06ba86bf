using runtime.common;

/// <summary>
/// Chooses a rune or a relic from the bag for a place of the monster in the monsters' window, beside which it stands: to fill
/// an empty place, or to take the place of what is worn there.
/// </summary>
public abstract class GearChoice : WindowBase
{
    [Part] Text titleLabel, costLabel;
    [Part] Node changeGroup, equipGroup, emptyObj, noChoiceObj;
    [Part] ListItem beforeCell, afterCell, equipCell;
    [Part] Button changeBtn, equipBtn;
    [Part] DataListVirtual bagList;

    Gear? oldGear;
    protected Gear? curGear;

    protected abstract IReadOnlyList<Gear> candidates();
    protected abstract void equip();

    protected override void onAwake()
    {
        base.onAwake();
        changeBtn.onClick = equipBtn.onClick = onEquipClick;
        bagList.onSelect = choose;
    }

    /// <summary>Taking off may be free no more.</summary>
    protected override void onOpen() => sys.listen(UserNotification.BUFF_UPDATE, showCost);
    protected override void onClose() => curGear = oldGear = null;

    /// <param name="worn">What would come off; null for an empty place.</param>
    protected void offer(Gear? worn)
    {
        oldGear = worn;
        titleLabel.text = worn == null ? DBC.text.rune_equip : DBC.text.rune_change;
        var bag = candidates();
        (changeGroup.active, equipGroup.active) = (worn != null, worn == null && bag.Count > 0);
        emptyObj.active = bag.Count == 0;
        noChoiceObj.active = worn != null && bag.Count == 0;
        afterCell.node.active = bag.Count > 0;
        (bagList.datas, bagList.node.active) = (bag, bag.Count > 0);
        bagList.refresh();
        bagList.setSelectIndexMute(0);
        bagList.scrollTo(0);
        curGear = null;
        if (worn != null)
        {
            show(beforeCell, worn);
            showCost();
        }
        if (bag.Count > 0) choose(0);
    }

    void showCost() => costLabel.text = strutil.grouped(oldGear?.unequipPrice ?? 0);

    void choose(int row)
    {
        curGear = bagList.datas!.ElementAtOrDefault(row) as Gear;
        if (curGear != null) show(oldGear != null ? afterCell : equipCell, curGear);
    }

    static void show(ListItem card, Gear gear)
    {
        card.data = gear;
        card.refresh();
    }

    void onEquipClick()
    {
        if (curGear != null) equip();
    }
}
