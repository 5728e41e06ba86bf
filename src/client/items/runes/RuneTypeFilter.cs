/*
 * Shows a kind of rune, or the entry for all kinds, with a count that the owner sets through
 * setCount. The count is kept apart from data and outlasts a refresh.
 */
using System.Globalization;
using runtime.rune;

/// <summary>A kind of rune to filter by, with how many there are.</summary>
public sealed class RuneTypeFilter : ChoiceItem
{
    [Part] Image iconImage;
    [Part] Text nameLabel, countLabel, countAllLabel;

    int count;

    bool isAll => data is RuneBtnData { type: RUNE_BTN_TYPE.ALL };

    public override void refresh()
    {
        if (data is not RuneBtnData choice) return;
        iconImage.node.active = !isAll;
        if (!isAll) iconImage.sprite = ThingIcons.runeSet(choice.runeType);
        // Except for the entry for all, runeType must be in the table, or the lookup throws.
        nameLabel.text = isAll ? DBC.text.all : DBC.runes[choice.runeType].name;
        // Chooses again between the two count labels, since that depends on the new data.
        setCount(count);
    }

    public void setCount(int count)
    {
        this.count = count;
        countLabel.text = countAllLabel.text = count.ToString(CultureInfo.InvariantCulture);
        (countLabel.node.active, countAllLabel.node.active) = (!isAll && count > 0, isAll);
    }
}
