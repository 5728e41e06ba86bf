using commdef;
using pb_battle;
using runtime.monster;

/// <summary>Death and return, and what enemies leave behind.</summary>
public sealed partial class SceneBattle
{
    const float farewell = 1, heapInterval = 0.1f, coinScale = 0.6f;

    public void dieUnit(int unitId)
    {
        Log.printBattle($"die unit:{unitId}");
        if (getRole(unitId) is not { } role) return;
        if (role.unit.type != UNIT_TYPE.UNIT_BOSS) unselectUnit(unitId);
        addDyingLivingUnit(unitId);
        role.die();
        if (battle.isTrain && role.unit.camp == BATTLE_CAMP.ENEMY) Runtime.train.killCount++;
    }

    /// <summary>Nobody has to wait for it.</summary>
    public void suicideUnit(int unitId)
    {
        if (getRole(unitId) is not { } role) return;
        role.die();
        unselectUnit(unitId);
    }

    public void reviveUnit(int unitId, int skillId, int casterId)
    {
        if (getRole(unitId) is not { } role) return;
        var template = reviveTemplate(skillId, getRole(casterId));
        if (template != null) role.playEffect(effectOf(template), ROLE_ANCHOR.FOOT, true, false);
        role.setSpeed(battle.speedScale);
        Log.printBattle($"unit {unitId} play revive");
        addDyingLivingUnit(unitId);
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

    void addDyingLivingUnit(int unitId)
    {
        if (getRole(unitId) is not { } role) return;
        if (!dieLiveUnits.TryGetValue(role.unit.stageId, out var busy)) dieLiveUnits[role.unit.stageId] = busy = [];
        if (!busy.Contains(unitId)) busy.Add(unitId);
    }

    void onUnitDyingLivingComplete(int unitId)
    {
        foreach (var busy in dieLiveUnits.Values) busy.Remove(unitId);
    }

    public void removeUnit(int unitId)
    {
        if (getRole(unitId) is not { } role) return;
        if (role.unit.isDied)
        {
            destroyUnit(unitId);
            return;
        }
        unselectUnit(unitId);
        role.disappear();
        _units.Remove(unitId);
        BattleClock.invoke(false, farewell, destroyUnitView, role);
    }

    void destroyUnit(int unitId)
    {
        unselectUnit(unitId);
        if (_units.Remove(unitId, out var role)) destroyUnitView(role);
    }

    static void destroyUnitView(BattleRole role)
    {
        if (!role.alive) return;
        if (role.onAttackEnd is { } end)
        {
            end();
            role.setIsCasting(false);
        }
        role.dispose();
        PrefabHelper.free(role.node);
    }

    public void fadeBuff(int unitId, runtime.battle.Buff buff) => fadeBuff(unitId, buff.type);

    public void fadeBuff(int unitId, BUFF_TYPE buff)
    {
        if (getRole(unitId) is { } role && DBC.buffs.GetValueOrDefault(buff)?.fadeEffect is { Length: > 0 } effect
            && PrefabHelper.getPrefab(PREFAB_TYPE.EFFECT, $"common/{effect}") is { } template) role.playEffect(template, anchorOf(template), true, false);
    }

    /// <summary>Effects that float say over what.</summary>
    ROLE_ANCHOR anchorOf(Template effect)
    {
        if (PrefabHelper.get(effect, node) is not { } copy) return ROLE_ANCHOR.BODY;
        var anchor = copy.below<EffectFloater>(hidden: true).FirstOrDefault()?.anchorType ?? ROLE_ANCHOR.BODY;
        PrefabHelper.free(copy, effect);
        return anchor;
    }

    void onProcBomb(int unitId)
    {
        if (getRole(unitId) is not { } role) return;
        AudioManager.playBattleSound(Config.battle.bombProcSound);
        role.playEffect(Config.battle.procBombEffect, ROLE_ANCHOR.BODY, true, false);
    }

    void onKillDrop(int unitId, KillLoot loot)
    {
        if (getRole(unitId) is not { } role) return;
        var place = role.node.position;
        for (int i = 0; i < loot.GoldHeapCount; i++)
        {
            int gold = loot.GoldTotal / loot.GoldHeapCount + (i < loot.GoldTotal % loot.GoldHeapCount ? 1 : 0);
            if (gold > 0) BattleClock.invoke(true, i * heapInterval, () => createDrop(place, BATTLE_DROP_TYPE.GOLD, gold));
        }
        if (loot.HasDiamond) createDrop(place, BATTLE_DROP_TYPE.DIAMOND, loot.Diamond);
        if (loot.HasEnergy) createDrop(place, BATTLE_DROP_TYPE.ENERGY, loot.Energy);
        if (loot.HasMysticScroll) createDrop(place, BATTLE_DROP_TYPE.MYSTIC_SCROLL, loot.MysticScroll);
    }

    void createDrop(Vector3 position, BATTLE_DROP_TYPE type, int value)
    {
        bool gold = type == BATTLE_DROP_TYPE.GOLD;
        string name = type switch { BATTLE_DROP_TYPE.GOLD => "coin", BATTLE_DROP_TYPE.ENERGY => "energy", BATTLE_DROP_TYPE.DIAMOND => "diamond", _ => "stone" };
        if (PrefabHelper.inst(PREFAB_TYPE.EFFECT, $"common/drop_{name}", node) is not { } copy) return;
        if (gold) AudioManager.playBattleSound(Config.battle.coinSound);
        copy.position = position;
        copy.localScale = new(gold ? coinScale : 1);
        copy.localAngles = new(0, Random.Shared.Next(180), 0);
        copy.add<BattleDrop>().play(type, value);
    }
}
