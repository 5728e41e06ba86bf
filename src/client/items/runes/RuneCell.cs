using System.Globalization;
using runtime.loot;
using runtime.rune;

/// <summary>A rune in the bag, and who wears it.</summary>
public sealed class RuneCell : ListItem
{
    /// <summary>The lists of what a monster wears need not say that it does.</summary>
    public bool setted;

    [Part] RuneSymbol symbol = null!;
    [Part] Text levelLabel = null!;
    [Part] Image lightBg = null!, monsterIcon = null!, checkIcon = null!, starImage = null!;
    [Part] Box otherObj = null!, equipObj = null!, checkObj = null!;

    Rune? _data;
    LootableRune? _lootRune;

    public override void refresh()
    {
        _lootRune = data as LootableRune;
        _data = data as Rune ?? _lootRune?.rune;
        bool any = _data != null;
        levelLabel.node.active = starImage.node.active = lightBg.node.active = any;
        otherObj.active = equipObj.active = checkObj.active = false;
        if (button != null) (button.disabled, button.highlighted) = (!any, false);
        symbol.setRune(_data);
        if (_data == null) return;
        levelLabel.text = levelOf(_data);
        lightBg.sprite = QualityFrame.of(_data.quality);
        starImage.sprite = Config.sprite.stars[_data.star];
        GearWearer.show(_data.equipMonster, setted, equipObj, otherObj, monsterIcon);
        if (button != null) button.highlighted = _data.tempEquiped && _data.equipMonster != GearWearer.managedMonsterId;
    }

    public static string levelOf(Rune rune) => rune.level > 0 ? "+" + rune.level.ToString(CultureInfo.InvariantCulture) : "";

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
