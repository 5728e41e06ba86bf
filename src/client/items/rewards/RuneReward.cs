/*
 * Draws a rune as a card from loot, from a Rune or from a RuneData message. All three end in draw,
 * which fills the card and gives the sub attributes to a list. RuneRewardStat writes a single
 * attribute as such a row.
 */
using pb_common;
using runtime.loot;
using Rune = runtime.rune.Rune;
using RuneAttr = runtime.rune.RuneAttr;

/// <summary>A whole rune as a card.</summary>
public sealed class RuneReward : ChoiceItem
{
    [Part] RuneSymbol runeSymbol;
    [Part] Image runeStar, setIcon;
    [Part] Text qualityLabel, slotLabel, levelLabel, mainLabel, prefixLabel, setNameLabel, setLabel;
    [Part] DataListVirtual subList;

    public override void refresh()
    {
        // Other data, null included, matches no case and leaves the card as it was.
        switch (data)
        {
            case LootableRune offer: draw(offer.rune); break;
            case Rune rune: draw(rune); break;
            case RuneData message:
                var read = new Rune();
                // Must come before draw, which reads the slot, star and attributes from the rune.
                read.updateData(message);
                draw(read);
                break;
        }
    }

    void draw(Rune rune)
    {
        // The slot's number is used as the index without a shift, so SLOT_NUMBERS needs an entry
        // at that very number.
        slotLabel.text = strutil.SLOT_NUMBERS[(int)rune.slot];
        levelLabel.text = RuneCell.levelOf(rune);
        runeSymbol.setRune(rune);
        runeStar.sprite = Config.sprite.stars[rune.star];
        // Without a prefix the label is hidden, and its old text may stay.
        prefixLabel.node.active = rune.prefixAttr != null;
        if (rune.prefixAttr is { } prefix) prefixLabel.text = write(prefix);
        qualityLabel.text = DBC.getDefname(DEFNAMES.RUNE_QUALITY, rune.quality);
        qualityLabel.color = Config.color.qualities[(int)rune.quality];
        mainLabel.text = write(rune.mainAttr);
        subList.fill(rune.subAttrs);
        (setNameLabel.text, setLabel.text) = (rune.template.fullName, rune.setDesc);
        setIcon.sprite = Atlas.rune?.get(rune.setIcon);
    }

    /// <summary>
    /// Writes the attribute's value, while the rows of RuneRewardStat write finalValue.
    /// </summary>
    static string write(RuneAttr attr) => $"{attr.name} +{strutil.percentize(attr.value, attr.isPercentType, false)}";
}

/// <summary>An attribute on such a card.</summary>
public sealed class RuneRewardStat : ListItem
{
    [Part] Text nameLabel, valueLabel;

    public override void refresh()
    {
        if (data is not RuneAttr attr) return;
        (nameLabel.text, valueLabel.text) = (attr.name, "+" + strutil.percentize(attr.finalValue, attr.isPercentType, false));
    }
}
