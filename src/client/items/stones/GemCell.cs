/*
 * Shows a stone given directly or wrapped in a LootableStone; without one the cell is emptied and
 * its button disabled.
 */
using commdef;
using runtime.loot;
using runtime.stone;

/// <summary>A stone in the bag.</summary>
public sealed class GemCell : ChoiceItem
{
    [Part] GemSymbol symbol;
    [Part] Text slotLabel, countLabel;
    [Part] Image attrIcon, lightBg;
    [Part] Node checkObj;

    public override void refresh()
    {
        var stone = data as Stone ?? (data as LootableStone)?.stone;
        bool any = stone != null;
        symbol.node.active = lightBg.node.active = countLabel.node.active = any;
        // These are switched off before the early return, so an emptied cell keeps nothing of its
        // last stone. The check mark comes back only through decorate, which must therefore follow
        // refresh.
        slotLabel.node.active = attrIcon.node.active = checkObj.active = false;
        if (button != null) (button.disabled, button.highlighted) = (!any, false);
        if (stone == null) return;
        symbol.update((int)stone.type, (int)stone.quality, stone.runeType, stone.isOld);
        lightBg.sprite = QualityFrame.of(stone.quality);
        countLabel.text = strutil.times(stone.count);
        // Amplifiers and converters show the attribute they work on; other stones show the number
        // of their slot.
        bool isForAttr = stone.type is STONE_TYPE.STONE_AMPLIFIER or STONE_TYPE.STONE_CONVERTER;
        (attrIcon.node.active, slotLabel.node.active) = (isForAttr, !isForAttr);
        if (isForAttr) attrIcon.sprite = ThingIcons.attribute(stone.attr);
        else slotLabel.text = strutil.SLOT_NUMBERS[(int)stone.slot];
    }

    public override bool canSelect() => data != null;

    public override void decorate(string decorater, int value)
    {
        if (decorater == "checked") checkObj.active = value > 0;
    }
}
