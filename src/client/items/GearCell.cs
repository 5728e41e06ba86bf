/// <summary>A rune or relic in the bag: who wears it, and the marks that its window gives it.</summary>
public abstract class GearCell : ChoiceItem
{
    /// <summary>The lists of what a monster wears need not say that it does.</summary>
    public bool setted;

    [Part] Image monsterIcon, checkIcon;
    [Part] Box otherObj, equipObj, checkObj;

    /// <param name="any">There is something in the cell.</param>
    /// <param name="wearer">0 for nobody.</param>
    /// <param name="isPlanned">The wearer has it only in a plan that is not saved.</param>
    protected void showState(bool any, int wearer, bool isPlanned)
    {
        checkObj.active = false;
        if (button != null) (button.disabled, button.highlighted) = (!any, isPlanned && wearer != WindowManage.managedMonsterId);
        GearWearer.show(wearer, setted, equipObj, otherObj, monsterIcon);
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
