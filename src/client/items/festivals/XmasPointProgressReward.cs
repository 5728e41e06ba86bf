/// <summary>A day at Candlewake.</summary>
public sealed class XmasPointProgressReward : FestivalPointProgressRewardRenderer;
