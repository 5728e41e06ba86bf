/// <summary>Something to do at the Lantern Fair.</summary>
public sealed class ChunjieQuestRenderer : FestivalQuestRenderer;
