using runtime.loot;
using runtime.relic;

/// <summary>A relic in the bag, and who wears it.</summary>
public sealed class RelicCell : ListItem
{
    /// <summary>The lists of what a monster wears need not say that it does.</summary>
    public bool setted;

    [Part] RelicSymbol symbol = null!;
    [Part] Image shineBg = null!, monsterIcon = null!, checkIcon = null!;
    [Part] Box otherObj = null!, equipObj = null!, checkObj = null!;

    Relic? _data;
    LootableRelic? _lootRelic;

    public override void refresh()
    {
        _lootRelic = data as LootableRelic;
        _data = data as Relic ?? _lootRelic?.relic;
        symbol.node.active = shineBg.node.active = _data != null;
        otherObj.active = equipObj.active = checkObj.active = false;
        if (button != null) (button.disabled, button.highlighted) = (_data == null, _data is { tempEquiped: true } && _data.equipMonster != GearWearer.managedMonsterId);
        if (_data == null) return;
        symbol.update(_data);
        GearWearer.show(_data.equipMonster, setted, equipObj, otherObj, monsterIcon);
    }

    public override bool canSelect() => data != null;

    protected override void updateSelect(bool value)
    {
        if (button != null) button.selected = value;
    }

    public override void decorate(string decorater, int value)
    {
        if (decorater == "inactive" && button != null) button.inactive = value > 0;
        if (decorater is not ("checked" or "delete")) return;
        checkIcon.sprite = decorater == "checked" ? Config.sprite.iconRectCheck : Config.sprite.iconRectCross;
        checkObj.active = value > 0;
    }

    public override void reset() => checkObj.active = false;
}
