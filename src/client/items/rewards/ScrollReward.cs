/*
 * Fills a card from the template that a scroll's loot carries; other data leaves the card as it
 * was.
 */
using runtime.loot;

/// <summary>A scroll that a box offers.</summary>
public sealed class ScrollReward : ChoiceItem
{
    [Part] Image iconImage;
    [Part] Text countLabel, nameLabel, starLabel, descLabel;

    public override void refresh()
    {
        if (data is not LootableScroll { template: var scroll }) return;
        iconImage.sprite = Atlas.symbol?.get(scroll.icon);
        // Fixed text: no count is read from the loot.
        countLabel.text = "x1";
        nameLabel.text = scroll.name;
        descLabel.text = scroll.description;
        starLabel.text = strutil.param(DBC.text.n_star, scroll.starRange);
    }
}
