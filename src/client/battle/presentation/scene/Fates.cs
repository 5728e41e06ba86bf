using commdef;
using runtime.monster;

/// <summary>Who falls, gets up or changes its stance. The battle waits until that has been shown.</summary>
public sealed class Fates(SceneBattle scene) : BattlePart(scene)
{
    Dictionary<int, List<int>> dieLiveUnits = [];
    Dictionary<int, HashSet<int>> hangingStanceUnits = [];

    public override void forget()
    {
        dieLiveUnits = [];
        hangingStanceUnits = [];
    }

    /// <summary>A stage begins, and nobody has fallen on it.</summary>
    public void begin(int stageId) => dieLiveUnits[stageId] = [];

    public void dieUnit(int unitId)
    {
        Log.printBattle($"die unit:{unitId}");
        if (getRole(unitId) is not { } role) return;
        if (role.unit.type != UNIT_TYPE.UNIT_BOSS) scene.marks.unselectUnit(unitId);
        addDyingLivingUnit(role);
        role.die();
        if (battle.isTrain && role.unit.camp == BATTLE_CAMP.ENEMY) Runtime.train.killCount++;
    }

    /// <summary>Nobody has to wait for it.</summary>
    public void suicideUnit(int unitId)
    {
        if (getRole(unitId) is not { } role) return;
        role.die();
        scene.marks.unselectUnit(unitId);
    }

    public void reviveUnit(int unitId, int skillId, int casterId)
    {
        if (getRole(unitId) is not { } role) return;
        var template = reviveTemplate(skillId, getRole(casterId));
        if (template != null) role.playEffect(effectOf(template), ROLE_ANCHOR.FOOT, true, false);
        role.setSpeed(battle.speedScale);
        Log.printBattle($"unit {unitId} play revive");
        addDyingLivingUnit(role);
        role.revive(skillId);
    }

    static Template? reviveTemplate(int skillId, BattleRole? caster)
    {
        if (caster != null && DBC.skills.ContainsKey(skillId) && new MonsterSkill(skillId, caster.unit.templateId).effect is { Length: > 0 } effect
            && PrefabHelper.getPrefab(PREFAB_TYPE.SKILL, $"{caster.unit.template.skillUri}/{effect}") is { } own) return own;
        return Config.battle.defaultRevivePrefab == "" ? null : PrefabHelper.getPrefab(PREFAB_TYPE.SKILL, Config.battle.defaultRevivePrefab);
    }

    Template? effectOf(Template skill)
    {
        if (PrefabHelper.get(skill, node) is not { } copy) return null;
        var effect = copy.get<SkillConfig>()?.passiveEffect;
        PrefabHelper.free(copy, skill);
        return effect;
    }

    void addDyingLivingUnit(BattleRole role)
    {
        var unit = role.unit;
        if (!dieLiveUnits.TryGetValue(unit.stageId, out var busy)) dieLiveUnits[unit.stageId] = busy = [];
        if (!busy.Contains(unit.id)) busy.Add(unit.id);
    }

    public void removeDyingLivingUnit(int unitId)
    {
        foreach (var busy in dieLiveUnits.Values) busy.Remove(unitId);
    }

    public void switchStance(int unitId, int stance)
    {
        if (getRole(unitId) is not { } role) return;
        if (!hangingStanceUnits.TryGetValue(role.unit.stageId, out var waiting)) hangingStanceUnits[role.unit.stageId] = waiting = [];
        waiting.Add(unitId);
        role.turnStance(stance);
    }

    public void endStance(int unitId)
    {
        if (getRole(unitId) is { } role && hangingStanceUnits.TryGetValue(role.unit.stageId, out var waiting)) waiting.Remove(unitId);
    }

    public bool isUnitStancing(int stageId) => hangingStanceUnits.TryGetValue(stageId, out var units) && units.Count > 0;

    /// <returns>Whether it is this one that falls or gets up there, or anybody for 0; null if nobody does.</returns>
    public bool? isBusy(int stageId, int unitId) =>
        dieLiveUnits.TryGetValue(stageId, out var busy) && busy.Count > 0 ? unitId == 0 || busy.Contains(unitId) : null;

    public void removeBlock(int stageId)
    {
        if (dieLiveUnits.TryGetValue(stageId, out var busy)) busy.Clear();
    }
}
