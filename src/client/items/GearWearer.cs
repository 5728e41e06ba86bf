/// <summary>Shows on a rune or relic who wears it, in the windows where that matters.</summary>
static class GearWearer
{
    public static void show(int wearer, bool isQuiet, Box equipObj, Box otherObj, Image monsterIcon)
    {
        bool managing = View.isOpen(WINDOW_ID.MANAGE), isManaged = managing && wearer == WindowManage.managedMonsterId;
        bool isOther = wearer != 0 && !isManaged && (managing || View.isOpen(WINDOW_ID.INVENTORY));
        equipObj.active = wearer != 0 && isManaged && !isQuiet;
        otherObj.active = isOther;
        if (isOther && Runtime.monster?.get(wearer) is { } monster) monsterIcon.sprite = Atlas.chara?.get(monster.template.display);
    }
}
