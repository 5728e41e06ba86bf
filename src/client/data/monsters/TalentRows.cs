using client.data;
using commdef;

namespace dbc;

public class TalentTemplate
{
    public int id;
    [Refers(DBCFiles.MONSTER_TAG, needed = true)] public int tag;
    [Localized] public string name;
    public string icon;
    public int line; // 1-based
    public int inlineIndex;
    [Refers(DBCFiles.TALENT_TEMPLATE)] public int requireTalent;
    [Derived] public int nextTalent, maxLevel;

    /// <summary>Place in the tree, whose rows are three wide.</summary>
    public int index => (line - 1) * 3 + inlineIndex;
}

public class TalentLevel
{
    [Refers(DBCFiles.TALENT_TEMPLATE, needed = true)] public int talent;
    public int level;
    public TALENT_EFFECT_TYPE effectType;
    public int effectParam1, effectParam2;
}

public class TalentEvolve
{
    public SCHOOL school;
    public int star;
    public EssenceEntity[] materials = [];
    public int costGold;
}

public class TalentForget { public int times, costDiamond; }
public class TalentConstants { public int talentPointPerStar, talentPerLine; }
