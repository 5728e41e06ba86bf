/// <summary>What all battles share in looks and times. Distances are in steps of the field, times in seconds.</summary>
[Templated]
public sealed class BattleConfig : Component
{
    /// <summary>How far fighters walk into a stage and out of it, and how long that takes.</summary>
    public float stagePassDistance = 10, stagePassSecond = 1;
    public float stanceSwitchTime = 0.25f;
    /// <summary>How skills and revivals look that have no look of their own.</summary>
    public string defaultSkillPrefab, defaultRevivePrefab;
}
