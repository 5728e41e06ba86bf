namespace runtime.common;

/// <summary>What a guide asks of the player, as a list to tick off.</summary>
public sealed class GuideQuest(int guideId)
{
    public int guideId = guideId;
    public bool isComplete;
    public List<GuideQuestRequirement> requirements =
        [.. DBC.guideObjectives.GetValueOrDefault(guideId, []).Select(static objective => new GuideQuestRequirement(objective))];
}

public sealed class GuideQuestRequirement(dbc.GuideObjective objective)
{
    public int id = objective.id;
    public dbc.GuideObjective objective = objective;
    public bool isComplete;
}
