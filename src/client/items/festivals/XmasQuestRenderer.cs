/// <summary>Something to do at Candlewake.</summary>
public sealed class XmasQuestRenderer : FestivalQuestRenderer;
