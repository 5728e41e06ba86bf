/// <summary>How an attack of a skill looks. The template of a skill may hold several.</summary>
[Templated]
public sealed class SkillConfig : Component;
