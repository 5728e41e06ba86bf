using commdef;

/// <summary>Where a season has left the player, and what he gets for it.</summary>
[Templated]
public sealed class SeasonTally : Component
{
    [Part] TierStar tierMedal;
    [Part] Text scoreLabel, rankLabel;
    [Part] DataListVirtual itemList;

    protected override void onAwake() => TierPrizes.bind(itemList);

    public void show(TIER tier, int score, int rank, object[] prizes)
    {
        tierMedal.setTier(tier);
        (scoreLabel.text, rankLabel.text) = ($"{score}", $"{rank}");
        TierPrizes.show(itemList, prizes);
    }
}
