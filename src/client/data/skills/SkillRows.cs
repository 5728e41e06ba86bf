using client.data;
using commdef;

namespace dbc;

public class SkillHighlight
{
    public SPELL_HIGHLIGHT_CONDITION condition;
    public int param1, param2;
}

public class SkillLevelFix
{
    public int level;
    [Refers(DBCFiles.SKILL_LEVELUP)] public SPELL_LEVELUP_EFFECT type;
}

public class SkillEffect
{
    [Refers(DBCFiles.SKILL_TEMPLATE, needed = true)] public int skillId;
    public int ratePct;
    public bool isActive;
    public int attackCount;
    public SPELL_ACTION action;
    public SPELL_TARGET target;
    [Refers(DBCFiles.SKILL_FORMULA)] public SPELL_VALUE_TYPE valueType;
    public int valueParam1, valueParam2;
    public SkillExtraEffect[] extraEffects = [];
}

public class SkillExtraEffect
{
    public int ratePct;
    public SPELL_EFFECT effect;
    public int subEffect, param1, param2, param3;
}

/// <summary>
/// When a passive skill speaks up. The first one sets off the first row of the skill's effects, the second one the second, and the
/// last one all that are left.
/// </summary>
public class SkillTrigger
{
    [Refers(DBCFiles.SKILL_TEMPLATE, needed = true)] public int skillId;
    public SPELL_OCCASION occasion;
    /// <summary>To whom it has to happen, as its owner sees it.</summary>
    public SPELL_OCCASION_SUBJECT subject;
    /// <summary>What must be true of the owner.</summary>
    public SPELL_CONDITION condition;
    public int conditionParam;
}

public class SkillFormula
{
    public SPELL_VALUE_TYPE type;
    [Localized] public string formula;
    public bool isMixDamage;
}

public class SkillEfxReplace
{
    [Refers(DBCFiles.SKILL_TEMPLATE, needed = true)] public int skillId;
    [Refers(DBCFiles.MONSTER_TEMPLATE, needed = true)] public int monsterId;
    public string effect;
}

public class SkillResource
{
    [Refers(DBCFiles.SKILL_TEMPLATE, needed = true)] public int id;
    [Refers(DBCFiles.MONSTER_TEMPLATE)] public int[] monsters = [];
}

public class SkillLeader
{
    public int id;
    [Localized] public string name, description, shortDesc;
    public LEADER_SPELL_EFFECT type;
    public LEADER_SPELL_SCOPE scope;
    public int[] param = [];
    public string icon;
    [Localized] public string scopeText;
}

public class SkillLevelup
{
    public SPELL_LEVELUP_EFFECT type;
    public int param;
}

public class SkillSituation
{
    public int id;
    public SPELL_LABEL label;
    public AI_SITUATION situation;
    public int[] param = [];
    public int importance;
    [Localized] public string description, powerName;

    public string getDescription() => strutil.param(description, powerName);

    public bool isSame(SkillSituation other) =>
        situation == other.situation && param.Take(3).SequenceEqual(other.param.Take(3));
}
