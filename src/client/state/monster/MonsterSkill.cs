using commdef;
using dbc;

namespace runtime.monster;

/// <summary>A skill as one monster has it: with the icon and the effect of its school, or an effect of its own.</summary>
public sealed class MonsterSkill
{
    public readonly int templateId;
    public readonly SkillTemplate template;
    public readonly MonsterTemplate monster;
    public readonly SkillEfxReplace? replaceEffect;
    /// <summary>What the skill becomes when the monster awakens; 0 for none.</summary>
    public readonly int awakenId;

    string? _icon, _effect;

    public MonsterSkill(int skillId, int monsterTemplateId)
    {
        templateId = skillId;
        template = DBC.skills[skillId];
        monster = DBC.monsters[monsterTemplateId];
        if (DBC.skillEfxReplacements.TryGetValue(skillId, out var byMonster)) replaceEffect = byMonster.GetValueOrDefault(monsterTemplateId);
        if (monster.awakenEffect == AWAKEN_EFFECT.AE_IMPROVE_SPELL && skillId != 0 && Array.IndexOf(monster.skills, skillId) + 1 == monster.awakenEffectParam1)
            awakenId = monster.awakenEffectParam2;
    }

    public SCHOOL school => monster.school;
    public string icon => _icon ??= template.isAttrIcon && !string.IsNullOrEmpty(template.icon) ? withSchool(template.icon) : template.icon ?? "";
    public string effect => replaceEffect?.effect ?? (_effect ??= string.IsNullOrEmpty(template.effect) ? "" : withSchool(template.effect));

    string withSchool(string name) => $"{name}_{SCHOOL_NAME.ARRAY[(int)school]}";
}
