/*
 * Shows a siege tier with the rank it needs and three reward lists, which are bound once on awake
 * and filled again at each refresh with a new tier.
 */
using dbc;

/// <summary>A tier of the siege, with what its first, second and third guild get.</summary>
public sealed class TierSiegeRenderer : ListItem
{
    [Part] TierStar tierStar;
    [Part] Text nameLabel, rankLabel;
    [Part] Box rankObj;
    [Part] DataListVirtual reward1List, reward2List, reward3List;
    [Part] HorizontalGroup hgroup;

    protected override void onAwake()
    {
        foreach (var list in (DataListVirtual[])[reward1List, reward2List, reward3List]) TierPrizes.bind(list);
    }

    public override void refresh()
    {
        if (data is not SiegeTier tier) return;
        tierStar.setTier(tier.tier);
        nameLabel.text = DBC.tiers[tier.tier].name;
        rankObj.active = true;
        rankLabel.text = tier.rankDisplay;
        // Pairs the lists with tier.rewards by position, the first entry going to reward1List. Zip
        // stops at the shorter side, so with two rewards the third list would not be filled.
        foreach (var (list, prize) in ((DataListVirtual[])[reward1List, reward2List, reward3List]).Zip(tier.rewards))
            TierPrizes.show(list, [TierPrizes.money(CURRENCY_TYPE.DIAMOND, prize.diamond), TierPrizes.money(CURRENCY_TYPE.GLORY_GUILD, prize.guildpoint)]);
        hgroup.layout();
    }
}
