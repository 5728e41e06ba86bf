using commdef;
using dbc;

namespace runtime.battle;

public sealed class Buff
{
    public int id;
    public BUFF_TYPE type;
    public BuffTemplate template;
    /// <summary>Turns left.</summary>
    public int duration;
    /// <summary>The next turn does not count.</summary>
    public bool hasExtra;

    public static Buff fromProto(pb_battle.BuffInfo message) => new()
    {
        id = message.Id,
        type = message.Type,
        template = DBC.buffs[message.Type],
        duration = message.Duration,
        hasExtra = message.HasExtra,
    };

    public void decreaseDuration()
    {
        if (hasExtra) hasExtra = false;
        else duration--;
    }

    public static int compare(Buff b1, Buff b2) => b1.template.category != b2.template.category ? b1.template.category - b2.template.category : b1.id - b2.id;
}

/// <summary>The power of a fighter, as one of the signs beside its bar.</summary>
public sealed class PowerBuff(Unit unit, MonsterPower template)
{
    public int id = unit.templateId, count = unit.power;
    public MonsterPower template = template;
}

/// <summary>The stacks of a skill, as one of the signs beside its fighter's bar.</summary>
public sealed class PassiveStackBuff(Unit unit, monster.Skill skill)
{
    public int id = skill.templateId, count = skill.stackCount;
    public SkillTemplate template = skill.template;
    public SCHOOL school = unit.template.school;
}
