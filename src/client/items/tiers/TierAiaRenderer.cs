using dbc;

/// <summary>A tier of the quiet duels, with the points for a won attack, a lost one, and a defence that held.</summary>
public sealed class TierAiaRenderer : ListItem
{
    [Part] TierStar tierStar;
    [Part] Text nameLabel;
    [Part] DataListVirtual reward1List, reward2List, reward3List;
    [Part] HorizontalGroup hgroup;

    protected override void onAwake()
    {
        foreach (var list in (DataListVirtual[])[reward1List, reward2List, reward3List]) TierPrizes.bind(list);
    }

    public override void refresh()
    {
        if (data is not AiarenaTier tier) return;
        tierStar.setTier(tier.tier);
        nameLabel.text = DBC.tiers[tier.tier].name;
        TierPrizes.show(reward1List, [TierPrizes.money(CURRENCY_TYPE.GLORY_AIA, tier.attackWinPoint)]);
        TierPrizes.show(reward2List, [TierPrizes.money(CURRENCY_TYPE.GLORY_AIA, tier.attackLosePoint)]);
        TierPrizes.show(reward3List, [TierPrizes.money(CURRENCY_TYPE.GLORY_AIA, tier.defenseWinPoint)]);
        hgroup.layout();
    }
}
