/// <summary>Points of a day at the Lantern Fair.</summary>
public sealed class ChunjiePointDailyReward : FestivalPointDailyRewardRenderer;
