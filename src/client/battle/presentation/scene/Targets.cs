using commdef;
using runtime.battle;
using runtime.monster;
using static commdef.SPELL_TARGET;
using static SKILL_SELECT_TARGET;

/// <summary>Whom the player may choose, and whom he chooses.</summary>
public sealed class Targets(SceneBattle scene) : BattlePart(scene)
{
    const float enemyMark = 0.8f, barHeight = 0.6f;
    /// <summary>Pixels that a finger may slip.</summary>
    const float slip = 30;

    readonly List<Unit> selectableUnits = [];
    readonly List<SkillIndicator> indicators = [];
    Skill? curSkill;

    public void onSkillSelected(Skill skill)
    {
        hideIndicators();
        if (skill.curCooldown >= 1) return;
        curSkill = skill;
        if (skill.template.isPassive) return;
        foreach (var effect in skill.template.effects.Where(static effect => effect.isActive))
            foreach (var kind in kindsOf(effect.target)) addSelectable(kind);
        showIndicators();
    }

    /// <summary>Most kinds of targets begin with the side on which they are; only who wants somebody special there has a line here.</summary>
    public static SKILL_SELECT_TARGET[] kindsOf(SPELL_TARGET target) => target switch
    {
        ST_ALL or ST_ALLY_OR_ENEMY => [ENEMY, ALLY],
        ST_ALLY_OR_ENEMY_EXCEPT_SELF => [ALLY_OTHER, ENEMY],
        ST_ALLY_EXCEPT_SELF or ST_ALLY_ALL_EXCEPT_SELF => [ALLY_OTHER],
        ST_ALLY_CAN_RESURRECT or ST_ALLY_ALL_DEAD => [ALLY_DIED],
        ST_ENEMY_CAN_RESURRECT => [ENEMY_DIED],
        ST_ENEMY_EXCEPT_BOSS => [ENEMY_NONBOSS],
        _ => [target.ToString() is var name && name.StartsWith("ST_ENEMY", StringComparison.Ordinal) ? ENEMY
            : name.StartsWith("ST_ALLY", StringComparison.Ordinal) ? ALLY : ALLY_SELF],
    };

    public void onSwapSelected(bool canSwap)
    {
        hideIndicators();
        curSkill = null;
        if (!canSwap) return;
        addSelectable(ALLY_SELF);
        showIndicators();
    }

    void addSelectable(SKILL_SELECT_TARGET kind)
    {
        if (battle.operatingUnit is not { } self || battle.getStage(self.stageId) is not { } stage) return;
        var ally = stage.camps.ally.units;
        var enemy = stage.camps.enemy.units;
        var found = kind switch
        {
            ENEMY => getAttackableEnemy(stage).Where(static unit => !unit.isDied),
            ENEMY_DIED => enemy.Where(static unit => unit.isDied),
            ENEMY_NONBOSS => getAttackableEnemy(stage).Where(static unit => !unit.isDied && unit.type != UNIT_TYPE.UNIT_BOSS),
            ALLY => ally.Where(static unit => !unit.isDied),
            ALLY_DIED => ally.Where(static unit => unit.isDied),
            ALLY_OTHER => ally.Where(unit => !unit.isDied && unit != self),
            _ => [self],
        };
        foreach (var unit in found)
            if ((unit == self || !unit.unselectable) && !selectableUnits.Contains(unit)) selectableUnits.Add(unit);
    }

    /// <summary>Who threatens has to be attacked; who hides cannot, unless all do.</summary>
    static IReadOnlyCollection<Unit> getAttackableEnemy(Stage stage)
    {
        var living = stage.camps.enemy.units.FindAll(static unit => !unit.isDied);
        var threats = living.FindAll(static unit => unit.buff.isThreat);
        if (threats.Count > 0) return threats;
        var visible = living.FindAll(static unit => !unit.buff.isStealth && !unit.unselectable);
        if (living.Exists(static unit => unit.isBossBody)) visible.AddRange(battle.linkedBosses.Where(body => !visible.Contains(body)));
        return visible.Count > 0 ? visible : stage.camps.enemy.units;
    }

    void showIndicators()
    {
        foreach (var unit in selectableUnits)
        {
            bool lost = unit is { isDied: true, cantRevive: true };
            addIndicator(lost ? SCHOOL_RELATION.DISADVANTAGE : unit.camp == BATTLE_CAMP.ENEMY ? SCHOOL_RELATION.NEUTRAL : SCHOOL_RELATION.ADVANTAGE, unit);
            if (unit.isDied) getRole(unit.id)?.revivePreview();
        }
    }

    void addIndicator(SCHOOL_RELATION relation, Unit unit)
    {
        if (getRole(unit.id) is not { } role) return;
        if (PrefabHelper.get(PREFAB_TYPE.BATTLE, $"indicator_{relation.ToString().ToLowerInvariant()}",
            BattleHelper.floatingLayer)?.get<SkillIndicator>() is not { } mark) return;
        var floater = mark.floater;
        floater.anchor = role.curAnchor.UIAnchor;
        // Where there is no bar it comes nearer to the head.
        floater.offset = role.curAnchor.UIOffset * role.curScale - new Vector3(0, role.bar == null ? barHeight : 0, 0);
        floater.scaleFactor = unit.camp == BATTLE_CAMP.ENEMY ? enemyMark : 1;
        sys.dispatch(BattleEvent.ADD_FLOATING, mark.node);
        indicators.Add(mark);
    }

    public void hideIndicators()
    {
        foreach (var mark in indicators.Where(static mark => mark.alive)) PrefabHelper.free(mark.node);
        foreach (var unit in selectableUnits.Where(static unit => unit.isDied)) getRole(unit.id)?.reviveUnpreview();
        indicators.Clear();
        selectableUnits.Clear();
    }

    /// <summary>A tap on a fighter means it, unless a part of the interface lies in between.</summary>
    public void onTouched(Touch touch)
    {
        if (touch.phase != TouchPhase.ended || Vector2.Distance(touch.start, touch.position) > slip) return;
        if (BattleHelper.camera is not { alive: true } camera || EventTriggerListener.isPointDown || Input.hits(touch.start).Count > 0) return;
        if (roleAt(camera.ray(touch.start)) is { } role) sys.dispatch(BattleEvent.ROLE_COLLIDER_TRIGGER, role.unit);
    }

    BattleRole? roleAt(Ray ray)
    {
        BattleRole? found = null;
        var nearest = (rank: int.MaxValue, distance: 0f);
        foreach (var role in scene.fighters.all.Where(static role => role.node.shown))
        {
            float radius = role.config.tapRadius;
            var foot = role.node.position + new Vector3(0, radius, 0);
            var top = role.curAnchor.headAnchor!.position - new Vector3(0, radius, 0);
            if (!ray.meets(foot, top with { Y = Math.Max(foot.Y, top.Y) }, radius, out float distance)) continue;
            var near = (rankOf(role.unit), distance);
            if (near.CompareTo(nearest) >= 0) continue;
            found = role;
            nearest = near;
        }
        return found;
    }

    /// <summary>Fighters stand before each other, and the fallen lie there unseen. So a tap first means somebody who can be chosen.</summary>
    int rankOf(Unit unit) => selectableUnits.Contains(unit) ? 0 : unit.isDied ? 2 : 1;

    public void onColliderTrigger(Unit unit)
    {
        if (scene.terrain != null && !battle.isPause && !View.hasUIOverlap) onUnitSelected(unit);
    }

    public void onUnitSelected(Unit unit)
    {
        if (battle.curBattleEnd || battle.isWatch) return;
        if (battle.isAuto)
        {
            scene.marks.prefer(unit);
            return;
        }
        if (!selectableUnits.Contains(unit)) return;
        if (unit is { isDied: true, cantRevive: true })
        {
            View.prompt(DBC.text.target_cannot_revive);
            return;
        }
        hideIndicators();
        if (curSkill == null) sys.dispatch(BattleEvent.CAST_SWAP, unit.id);
        else sys.dispatch(BattleEvent.CAST_SPELL, curSkill.number, bodyHere(unit, curSkill).id);
    }

    /// <summary>Of a boss with several bodies the one on the own stage is meant.</summary>
    static Unit bodyHere(Unit unit, Skill skill)
    {
        int stageId = battle.getStageByUid(skill.unitId);
        return unit.isBossBody && unit.stageId != stageId ? battle.linkedBosses.Find(body => body.stageId == stageId) ?? unit : unit;
    }
}
