using runtime.common;

/// <summary>A rune or relic in the bag: who wears it, and the marks that its window gives it.</summary>
public abstract class GearCell : ChoiceItem
{
    /// <summary>The lists of what a monster wears need not say that it does.</summary>
    public bool setted;

    [Part] Image monsterIcon, checkIcon;
    [Part] Box otherObj, equipObj, checkObj;

    protected void showState(Gear? gear)
    {
        checkObj.active = false;
        showTrial(button, gear);
        showWearer(gear?.equipMonster ?? 0);
    }

    /// <summary>What the managed monster does not wear stands out while it is tried on.</summary>
    internal static void showTrial(Button? cell, Gear? gear)
    {
        if (cell != null) (cell.disabled, cell.highlighted) = (gear == null, gear is { tempEquiped: true } && gear.equipMonster != WindowManage.managedMonsterId);
    }

    /// <summary>Only in the windows where that matters.</summary>
    void showWearer(int wearer)
    {
        bool managing = View.isOpen(WINDOW_ID.MANAGE), isManaged = managing && wearer == WindowManage.managedMonsterId;
        bool isOther = wearer != 0 && !isManaged && (managing || View.isOpen(WINDOW_ID.INVENTORY));
        equipObj.active = wearer != 0 && isManaged && !setted;
        otherObj.active = isOther;
        if (isOther && Runtime.monster?.get(wearer) is { } monster) monsterIcon.sprite = Atlas.chara?.get(monster.template.display);
    }

    public override bool canSelect() => data != null;

    public override void decorate(string decorater, int value)
    {
        if (decorater == "inactive" && button != null) button.inactive = value > 0;
        if (decorater is not ("checked" or "delete")) return;
        checkIcon.sprite = decorater == "checked" ? Config.sprite.iconRectCheck : Config.sprite.iconRectCross;
        checkObj.active = value > 0;
    }

    public override void reset() => checkObj.active = false;
}
