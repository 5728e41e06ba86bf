using commdef;
using dbc;

/// <summary>A tier of a contest: what it takes to reach it, and what it brings at the end of the season.</summary>
public sealed class TierRewardRenderer : ListItem
{
    [Part] TierStar tierStar;
    [Part] Text nameLabel, scoreLabel, rankLabel, statusLabel;
    [Part] Box scoreObj, rankObj;
    [Part] DataListVirtual rewardList;
    [Part] HorizontalGroup hgroup;

    protected override void onAwake() => TierPrizes.bind(rewardList);

    public override void refresh()
    {
        statusLabel.node.active = false;
        switch (data)
        {
            case ArenaTier tier: show(tier.tier, tier.scoreLowerBound, tier.rankLowerBound, TierPrizes.of(tier)); break;
            case RtaTier tier: show(tier.tier, tier.scoreLowerBound, tier.rankLowerBound, [.. TierPrizes.of(tier).Reverse()]); break;
            case AiarenaTier tier: show(tier.tier, 0, 0, [TierPrizes.money(CURRENCY_TYPE.GLORY_AIA, tier.attackWinPoint)]); break;
            case GwarTier tier:
                int defenders = Runtime.gwar?.defenseCount ?? 0;
                show(tier.tier, 0, 0, [TierPrizes.item(USER_ITEM_TYPE.SCROLL, defenders * (tier.tallyScrollBase + tier.tallyScrollPerPlayer),
                    DBC.gwarConstants.tallyScrollId), TierPrizes.money(CURRENCY_TYPE.GLORY_GUILD, defenders * tier.tallyGuildpointPerPlayer)]);
                (rankObj.active, rankLabel.text) = (true, tier.rankDisplay);
                break;
        }
        hgroup.layout();
    }

    /// <param name="score">The least that it takes; 0 where it does not matter. The same holds for the rank.</param>
    void show(TIER tier, int score, int rank, object[] prizes)
    {
        tierStar.setTier(tier);
        nameLabel.text = DBC.tiers[tier].name;
        (scoreObj.active, scoreLabel.text) = (score > 0, $"{score}");
        (rankObj.active, rankLabel.text) = (rank > 0, $"{rank}");
        TierPrizes.show(rewardList, prizes);
    }
}
