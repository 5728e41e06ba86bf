/*
 * Draws a stone as a card, whether it comes bare or inside loot. refresh finds the stone and hands
 * it to showStone, which can also be called directly with a stone from elsewhere.
 */
using commdef;
using runtime.loot;
using runtime.stone;

/// <summary>A stone that changes runes, as a card.</summary>
public sealed class GemReward : ChoiceItem
{
    [Part] GemSymbol symbol;
    [Part] Text nameLabel, descLabel, valueTitleLabel, valueLabel, runeLabel, countLabel, ownLabel, qualityLabel;

    LootableStone? _lootableStone;
    Stone? _stone;

    public override void refresh()
    {
        _lootableStone = data as LootableStone;
        // Loot is tried first, then a bare stone, and last the stone found before, so a refresh
        // without a stone draws the old one again.
        _stone = _lootableStone?.stone ?? data as Stone ?? _stone;
        if (_stone != null) showStone(_stone);
    }

    public void showStone(Stone stone)
    {
        // The stone drawn here is not stored in _stone, so a later refresh may replace it with
        // another.
        symbol.update((int)stone.type, (int)stone.quality, stone.runeType, stone.isOld);
        countLabel.text = stone.count > 1 ? strutil.times(stone.count) : "";
        qualityLabel.text = DBC.getDefname(DEFNAMES.RUNE_QUALITY, stone.quality);
        qualityLabel.color = Config.color.qualities[(int)stone.quality];
        ownLabel.text = strutil.param(DBC.text.labelled, DBC.text.own_count, Runtime.stone.getStoneCount(stone));
        runeLabel.text = DBC.runes.GetValueOrDefault(stone.runeType)?.name ?? "";
        nameLabel.text = stone.name ?? "";
        valueLabel.text = stone.label ?? "";
        descLabel.text = stone.description ?? "";
        // Types that are not listed leave the title as it stands.
        switch (stone.type)
        {
            case STONE_TYPE.STONE_REFORGER or STONE_TYPE.STONE_RESETER: valueTitleLabel.text = stone.isOld ? DBC.text.rune_slot : DBC.text.applicable; break;
            case STONE_TYPE.STONE_AMPLIFIER or STONE_TYPE.STONE_CONVERTER: valueTitleLabel.text = DBC.text.stone_property; break;
        }
    }
}
