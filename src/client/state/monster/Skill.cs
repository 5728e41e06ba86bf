using dbc;

namespace runtime.monster;

/// <summary>A skill at a level, of a monster or of a fighter in a battle.</summary>
public sealed partial class Skill
{
    public int templateId;
    /// <summary>Who has it in the battle.</summary>
    public int unitId;
    public SkillTemplate template;
    /// <summary>How automatic play uses it.</summary>
    public SkillPriority? priority;
    /// <summary>Its number in the messages of the battle, turns left, turns at all and stacks.</summary>
    public int number, curCooldown, maxCooldown, stackCount;
    public bool disabled, highlight;
    /// <summary>What relics do to the cooldown: add, then keep it from falling lower.</summary>
    public int prefixCooldownMod, prefixCooldownMin;

    readonly MonsterSkill? monsterSkill;
    int _level;

    public Skill(int templateId, int level, int monsterTemplateId) : this(templateId, level) =>
        monsterSkill = new(templateId, monsterTemplateId);

    /// <summary>One that a fighter has from elsewhere.</summary>
    public Skill(pb_battle.SpellInfo message, int unitId) : this(message.Template, message.Level) => follow(message, unitId);

    Skill(int templateId, int level)
    {
        this.templateId = templateId;
        template = DBC.skills[templateId];
        _level = level;
    }

    public static Skill fromProto(pb_battle.SpellInfo message, int monsterTemplateId, int unitId)
    {
        var skill = new Skill(message.Template, message.Level, monsterTemplateId);
        skill.follow(message, unitId);
        return skill;
    }

    void follow(pb_battle.SpellInfo message, int unitId)
    {
        this.unitId = unitId;
        (number, stackCount) = (message.Number, message.StackCount);
        (curCooldown, maxCooldown) = (message.Cooldown, message.MaxCooldown);
    }

    public string name => template.uiName;
    public string icon => monsterSkill?.icon ?? template.icon;
    public string effect => monsterSkill?.effect ?? template.effect;
    public int awakenId => monsterSkill?.awakenId ?? 0;
    public int monsterId => monsterSkill?.monster.id ?? 0;
    /// <summary>The star that its monster is born with.</summary>
    public int star => monsterSkill?.monster.defaultStar ?? 0;

    public int level
    {
        get => _level;
        set
        {
            _level = value;
            dirty = true;
        }
    }

    public void setPrefixMod(int add, int min)
    {
        prefixCooldownMod = add;
        prefixCooldownMin = min;
        dirty = true;
    }
    public int applyPrefixCd(int cd) => Math.Max(cd + prefixCooldownMod, prefixCooldownMin);

    /// <summary>The names of all skills of the monster: descriptions refer to them by number.</summary>
    public void setGroupRef(string[] names) => (skillGroupRef, dirty) = (names, true);
}

/// <summary>How automatic play uses a skill: how eagerly, and in which situation.</summary>
public sealed class SkillPriority
{
    /// <summary>The skill's place, from 0.</summary>
    public int index;
    public int stance;
    public commdef.SPELL_PRIORITY level;
    public int conditionId;
    /// <summary>The same while the player changes it.</summary>
    public commdef.SPELL_PRIORITY levelTemp;
    public int conditionIdTemp;

    public SkillPriority(pb_common.SpellAI message) : this(message.Number - 1, message.Stance, message.Priority, message.Situation) { }

    public SkillPriority(int index, int stance, commdef.SPELL_PRIORITY priority, int situation)
    {
        (this.index, this.stance) = (index, stance);
        level = levelTemp = priority;
        conditionId = conditionIdTemp = situation;
    }
}
