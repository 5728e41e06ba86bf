using commdef;
using dbc;
using runtime.monster;
using runtime.tech;

/// <summary>What techs, leaders and auras add to a monster, and which school beats which.</summary>
public static partial class MonsterHelper
{
    /// <summary>The scenes of the open windows that choose a team, the innermost on top.</summary>
    static Stack<BATTLE_SCENE> curUIScenes = [];

    public static void init() => curUIScenes = [];

    /// <summary>The techs are those of the monster's owner. Monsters without one have none.</summary>
    public static MonsterAttr calcTechAttr(Monster monster) => calcTechAttr(monster.baseAttr, monster.template.school,
        monster.userId > 0 || monster.id > 0 ? Runtime.tech?.getTech(monster.userId) : null);

    public static MonsterAttr calcTechAttr(MonsterAttr basis, SCHOOL school, TechData? tech)
    {
        var sum = new TempAttr();
        if (tech == null) return sum.finish();
        foreach (var (id, level) in tech.techLevels) add(DBC.gloryTeches.GetValueOrDefault(id), DBC.techLevelGlory, level);
        foreach (var (id, level) in tech.gtechLevels) add(DBC.guildTeches.GetValueOrDefault(id), DBC.techLevelGuild, level);
        return sum.finish();

        // A tech that has not been learned has no row, and other players may have some that this client doesn't know.
        void add(TechTemplate? template, Dictionary<int, Dictionary<int, TechEffect>> effects, int level)
        {
            if (template == null || template.school != SCHOOL.SCH_ALONE && template.school != school) return;
            if (effects.GetValueOrDefault(template.effect)?.GetValueOrDefault(level) is { } effect) sum.add(getAttr(effect.type), effect.param, basis);
        }
    }

    static RUNE_ATTR getAttr(TECH_TYPE type) => type switch
    {
        TECH_TYPE.TECH_MAX_HP_RATE100 => RUNE_ATTR.RA_HP_RATE100,
        TECH_TYPE.TECH_ATTACK_RATE100 => RUNE_ATTR.RA_ATTACK_RATE100,
        TECH_TYPE.TECH_DEFENSE_RATE100 => RUNE_ATTR.RA_DEFENSE_RATE100,
        TECH_TYPE.TECH_SPEED => RUNE_ATTR.RA_SPEED_VALUE,
        TECH_TYPE.TECH_CRIT_RATE => RUNE_ATTR.RA_CRIT_RATE100,
        TECH_TYPE.TECH_CRIT_DMG => RUNE_ATTR.RA_CRIT_DAMAGE_RATE100,
        TECH_TYPE.TECH_ACCURACY => RUNE_ATTR.RA_ACCURACY_RATE100,
        TECH_TYPE.TECH_RESISTANCE => RUNE_ATTR.RA_RESISTANCE_RATE100,
        _ => RUNE_ATTR.RA_NONE
    };

    public static MonsterAttr calcLeaderAttr(Monster monster, SkillLeader leaderSkill, int leaderStar) => calcLeaderAttr(monster.baseAttr, leaderSkill, leaderStar);

    /// <param name="leaderStar">The star that the leader is born with.</param>
    public static MonsterAttr calcLeaderAttr(MonsterAttr basis, SkillLeader leaderSkill, int leaderStar)
    {
        var sum = new TempAttr();
        sum.add(getAttr(leaderSkill.type), leaderSkill.param[leaderStar], basis);
        return sum.finish();
    }

    static RUNE_ATTR getAttr(LEADER_SPELL_EFFECT type) => type switch
    {
        LEADER_SPELL_EFFECT.LSE_ATTACK_RATE100 => RUNE_ATTR.RA_ATTACK_RATE100,
        LEADER_SPELL_EFFECT.LSE_DEFENSE_RATE100 => RUNE_ATTR.RA_DEFENSE_RATE100,
        LEADER_SPELL_EFFECT.LSE_HP_RATE100 => RUNE_ATTR.RA_HP_RATE100,
        LEADER_SPELL_EFFECT.LSE_SPEED => RUNE_ATTR.RA_SPEED_VALUE,
        LEADER_SPELL_EFFECT.LSE_CRIT_RATE100 => RUNE_ATTR.RA_CRIT_RATE100,
        LEADER_SPELL_EFFECT.LSE_CRIT_DAMAGE100 => RUNE_ATTR.RA_CRIT_DAMAGE_RATE100,
        LEADER_SPELL_EFFECT.LSE_ACCURACY_RATE100 => RUNE_ATTR.RA_ACCURACY_RATE100,
        LEADER_SPELL_EFFECT.LSE_RESISTANCE_RATE100 => RUNE_ATTR.RA_RESISTANCE_RATE100,
        _ => RUNE_ATTR.RA_NONE
    };

    public static MonsterAttr calcAuraAttr(Monster monster, List<RuneTemplate> runeSets) => calcAuraAttr(monster.baseAttr, runeSets);

    /// <param name="runeSets">All complete sets of the team.</param>
    public static MonsterAttr calcAuraAttr(MonsterAttr basis, List<RuneTemplate> runeSets)
    {
        var sum = new TempAttr();
        foreach (var set in runeSets) sum.add(getTeamAttr(set.setAttr.type), set.setAttr.value1, basis);
        return sum.finish();
    }

    public static bool isAdventage(SCHOOL attacker, SCHOOL target) => (attacker, target) is
        (SCHOOL.SCH_WATER, SCHOOL.SCH_FIRE) or (SCHOOL.SCH_FIRE, SCHOOL.SCH_WOOD) or (SCHOOL.SCH_WOOD, SCHOOL.SCH_WATER)
        or (SCHOOL.SCH_LIGHT, SCHOOL.SCH_DARK) or (SCHOOL.SCH_DARK, SCHOOL.SCH_LIGHT);

    /// <summary>Light and dark beat each other and fear nobody.</summary>
    public static bool isDisadventage(SCHOOL attacker, SCHOOL target) =>
        attacker is SCHOOL.SCH_WATER or SCHOOL.SCH_FIRE or SCHOOL.SCH_WOOD && isAdventage(target, attacker);

    /// <summary>The leader skill that a template has with so many stars; 0 for none.</summary>
    public static int getLeader(int templateId, int star)
    {
        var template = DBC.monsters[templateId];
        return template.leaderSkill > 0 ? template.leaderSkill
            : star == topStar && template.awakenEffect == AWAKEN_EFFECT.AE_GAIN_LEADER_SPELL ? template.awakenEffectParam1
            : 0;
    }

    public static void pushUIBattleScene(BATTLE_SCENE scene) => curUIScenes.Push(scene);
    public static void popUIBattleScene() => curUIScenes.TryPop(out _);

    /// <summary>Whether a leader skill works in the battle that the player prepares.</summary>
    public static bool checkLeaderAffect(LEADER_SPELL_SCOPE scope) => !curUIScenes.TryPeek(out var scene) || checkLeaderAffect(scene, scope);

    public static bool checkLeaderAffect(BATTLE_SCENE scene, LEADER_SPELL_SCOPE scope) => scope switch
    {
        LEADER_SPELL_SCOPE.LSS_GLOBAL or LEADER_SPELL_SCOPE.LSS_SCHOOL => true,
        LEADER_SPELL_SCOPE.LSS_ARENA => scene is BATTLE_SCENE.ARENA or BATTLE_SCENE.AIARENA or BATTLE_SCENE.RTA,
        LEADER_SPELL_SCOPE.LSS_DUNGEON => scene is BATTLE_SCENE.DUNGEON or BATTLE_SCENE.RIFT or BATTLE_SCENE.ATTRGEON or BATTLE_SCENE.RELIGEON,
        LEADER_SPELL_SCOPE.LSS_GUILDWAR => scene is BATTLE_SCENE.GWAR or BATTLE_SCENE.SIEGE or BATTLE_SCENE.GUILDBOSS,
        _ => false
    };
}
