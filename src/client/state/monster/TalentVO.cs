using commdef;
using dbc;
using runtime.rune;
using static commdef.TALENT_EFFECT_TYPE;

namespace runtime.monster;

/// <summary>A talent of one monster. The player tries levels out before the server confirms them.</summary>
public sealed class TalentVO(int talentId)
{
    public int id = talentId;
    public TalentTemplate template = DBC.talents[talentId];
    public int level, serverLevel;
    /// <summary>Null at level 0.</summary>
    public TalentLevel? levelInfo;
    /// <summary>As of the last refresh: the monster's free points, those spent in this tree, and the level of the talent needed first.</summary>
    public int remainPoint, tagPoint, prevLevel;
    string? _description;

    /// <summary>A level that the server has confirmed.</summary>
    public void setLevel(int value)
    {
        change(value);
        serverLevel = value;
    }

    public void increase()
    {
        if (level < template.maxLevel) change(level + 1);
    }

    public void decrease() => change(Math.Max(level - 1, serverLevel));

    void change(int value)
    {
        level = value;
        levelInfo = value < 1 ? null : DBC.talentLevels[id][value];
        _description = null;
    }

    public bool isMaxed() => level == template.maxLevel;
    public bool canLearn() => remainPoint >= 1 && canDecrease();

    /// <summary>Each row of the tree needs points in it, and some talents another one at its last level.</summary>
    public bool canDecrease() =>
        tagPoint >= DBC.talentConstants.talentPointPerStar * (template.line - 1)
        && (template.requireTalent <= 0 || prevLevel >= DBC.talents[template.requireTalent].maxLevel);

    /// <summary>What the level does. Level 0 has no text.</summary>
    public string description => _description ??= levelInfo == null ? "" : strutil.format(DBC.nameBuffs(describe(levelInfo)));

    static string describe(TalentLevel row)
    {
        if (row.effectType == TET_ADD_PASSIVE) return DBC.skills[row.effectParam1].description;
        string pattern = DBC.getDefname(DEFNAMES.TALENT_EFFECT_NAME, row.effectType);
        var attr = (RUNE_ATTR)row.effectParam1;
        return row.effectType switch
        {
            TET_BASE_ATTR or TET_EXTRA_ATTR =>
                strutil.param(pattern, DBC.runeAttrs[attr].title, strutil.percentize(row.effectParam2, RuneAttr.isPercent(attr), false)),
            TET_INCREASE_ACC_FOR_DEBUFF_GROUP or TET_INCREASE_ACC_FOR_EXCLUDE_DEBUFF_GROUP or TET_INCREASE_RES_AGAINST_DEBUFF_GROUP
                or TET_INCRAESE_EFFECT_RATE_FOR_DEBUFF_GROUP or TET_IMPROVE_CAST_BUFF_GROUP_VALUE =>
                strutil.param(pattern, row.effectParam1, DBC.buffGroups[row.effectParam2].getName()),
            TET_INCRAESE_EFFECT_RATE_FOR_SPELL_EFFECT or TET_INCRAESE_ACC_FOR_SPELL_EFFECT
                or TET_INCRAESE_EFFECT_RESISTANCE_AGAINST_SPELL_EFFECT =>
                strutil.param(pattern, row.effectParam1, DBC.getDefname(DEFNAMES.SPELL_EFFECT_TYPE, row.effectParam2)),
            _ => strutil.param(pattern, row.effectParam1, row.effectParam2)
        };
    }
}

/// <summary>The talents of one tag, as a grid.</summary>
public sealed class TalentGroup(int tagId)
{
    const int rows = 6;

    public int tagId = tagId;
    public MonsterTag template = DBC.montags[tagId];
    public TalentVO?[] tree = new TalentVO?[DBC.talentConstants.talentPerLine * rows];

    public int getTotalPoint() => tree.Sum(static talent => talent?.level ?? 0);
}
