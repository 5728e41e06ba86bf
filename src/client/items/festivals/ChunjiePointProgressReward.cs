/// <summary>A day at the Lantern Fair.</summary>
public sealed class ChunjiePointProgressReward : FestivalPointProgressRewardRenderer;
