using client.data;
using commdef;

namespace dbc;

/// <summary>A monster: a family in one school, to be collected or only met as an enemy.</summary>
public class MonsterTemplate
{
    public int id;
    [Refers(DBCFiles.MONSTER_FAMILY, needed = true)] public int familyId;
    [Localized] public string personalName;
    public SCHOOL school;
    public bool canObtain, canSummon;
    public string brandLogo;
    [Localized] public string brandDesc;
    public int defaultStar;
    public Attr baseAttr = new();
    [Refers(DBCFiles.SKILL_TEMPLATE)] public int[] skills = [];
    [Refers(DBCFiles.MONSTER_TAG)] public int[] tags = [];
    [Refers(DBCFiles.SKILL_LEADER)] public int leaderSkill;
    public AWAKEN_EFFECT awakenEffect;
    public int awakenEffectParam1; // 1-based slot of the improved skill
    [Refers(DBCFiles.SKILL_TEMPLATE, nameof(awakenEffect), AWAKEN_EFFECT.AE_IMPROVE_SPELL, needed = true)]
    public int awakenEffectParam2; // its replacement
    public bool mirrorFlip;
    [Derived] public MonsterStance? stance;
    [Derived] public MonsterFamily family;
    List<BUFF_TYPE>? _possibleBuffs;
    List<SPELL_EFFECT>? _possibleEffects;
    List<ATTACK_MODIFIER>? _attackModifiers;

    public string name => string.IsNullOrEmpty(personalName) ? family.name : personalName;
    public string display => family.getDisplay(school);
    public string fullname => strutil.aside(name, DBC.getDefname(DEFNAMES.SCHOOL_TYPE, school));
    public string modalName => family.getPrefab();
    public string skillUri => string.IsNullOrEmpty(family.skillUri) ? family.getPrefab() : family.skillUri;
    public string getPrefabName() => $"{display.Split('_')[0]}/{display}";

    public static int comparer(MonsterTemplate m1, MonsterTemplate m2) =>
        m1.defaultStar != m2.defaultStar ? m1.defaultStar - m2.defaultStar
        : m1.familyId != m2.familyId ? m1.familyId - m2.familyId
        : m1.id - m2.id;

    /// <summary>Those that it has with so many stars. Awakening may improve one of them.</summary>
    public int[] getSkills(int star)
    {
        int[] own = [.. skills.Where(static id => id != 0)];
        int improved = awakenEffectParam1 - 1;
        if (star == MonsterHelper.topStar && awakenEffect == AWAKEN_EFFECT.AE_IMPROVE_SPELL && improved >= 0 && improved < own.Length) own[improved] = awakenEffectParam2;
        return own;
    }

    /// <summary>The own skills, then the one that awakening brings, then those of the other stance.</summary>
    public int[] getPossibleSkills()
    {
        var possible = skills.Where(id => id != 0).ToList();
        if (awakenEffect == AWAKEN_EFFECT.AE_IMPROVE_SPELL)
            possible.Add(awakenEffectParam2);
        if (stance != null)
            possible.AddRange(stance.skills.Where(id => id != 0));
        return [.. possible];
    }

    public List<BUFF_TYPE> getPossibleBuffs() => _possibleBuffs ??= collect(MonsterHelper.getSkillBuffs);
    public List<SPELL_EFFECT> getPossibleEffects() => _possibleEffects ??= collect(MonsterHelper.getSkillEffects);
    public List<ATTACK_MODIFIER> getAttackModifiers() => _attackModifiers ??= collect(MonsterHelper.getAttackModifiers);

    List<T> collect<T>(Func<SkillTemplate, List<T>> tags) =>
        [.. getPossibleSkills().SelectMany(id => tags(DBC.skills[id])).Distinct()];
}
