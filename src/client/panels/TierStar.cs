using commdef;

/// <summary>How far a player has come against others, as a row of stars; or a word in their place.</summary>
[Templated]
public sealed class TierStar : Component
{
    const float starWidth = 100f / 3;

    [Part] Text textLabel;
    [Part] CountBar starBar;
    [Part] Box noneRect;

    public void setTier(TIER tier)
    {
        if (!DBC.tiers.TryGetValue(tier, out var row) || tier == TIER.TIER_NONE)
        {
            setText(DBC.text.tbd);
            return;
        }
        textLabel.node.active = false;
        if (Atlas.symbol?.get(row.starIcon) is { } star) starBar.setSprite(star);
        starBar.count = row.starCount;
        setWidth(row.starCount * starWidth);
    }

    public void setText(string text)
    {
        starBar.count = 0;
        textLabel.node.active = true;
        textLabel.text = text;
        setWidth(noneRect.size.X);
    }

    public void setWidth(float width) => ((Box)node).sizeDelta = ((Box)node).sizeDelta with { X = width };
}
