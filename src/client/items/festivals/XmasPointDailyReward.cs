/// <summary>Points of a day at Candlewake.</summary>
public sealed class XmasPointDailyReward : FestivalPointDailyRewardRenderer;
