using runtime.battle;

public sealed partial class SkillPlayer
{
    void playAttack()
    {
        attackActionEnd = backswingBegin = backswingEnd = false;
        var config = this.config!;
        if (configFirstAttack)
        {
            configFirstAttack = false;
            switch (config.attackAction)
            {
                case SKILL_ACTION.NONE: break;
                case SKILL_ACTION.MELEE: playCharge(1); break;
                case SKILL_ACTION.MELEE_2: playCharge(2); break;
                case SKILL_ACTION.MELEE_3: playCharge(3); break;
                case SKILL_ACTION.MELEE_4: playCharge(4); break;
                case SKILL_ACTION.THROW: playThrow(1); break;
                case SKILL_ACTION.THROW_2: playThrow(2); break;
                case SKILL_ACTION.THROW_3: playThrow(3); break;
                default: playLook(); break;
            }
            performAttack(config);
            performAdditionAttack();
            playStartEffect(config);
        }
        else
        {
            caster.play(CHARACTER_ANIM.REPEAT);
            if (curConfigAttackEndCount >= cast.hits.Length) caster.turnBack();
            caster.playEffect(config.repeatedEffect, ROLE_ANCHOR.FOOT, false, true);
            performAdditionAttack();
        }
    }

    void playCharge(int number)
    {
        bool repeats = configIndex == cast.configs.Count && curConfigAttackEndCount < cast.hits.Length;
        if (chargeGoal() is { } goal) caster.startNavigate(goal, number, repeats ? "stay" : additionAttackPoints.Count > 0 ? "linger" : "charge");
    }

    void playThrow(int number)
    {
        if (config!.targetEffectType == TARGET_EFFECT_TYPE.UNIT_SELECTED)
        {
            if (target != null) caster.startThrow(target.curAnchor.bodyAnchor!.position, number, config.throwToBody);
        }
        else if (chargeGoal() is { } goal) caster.startThrow(goal, number, config.throwToBody);
    }

    Vector3? chargeGoal() => config!.targetEffectType switch
    {
        TARGET_EFFECT_TYPE.UNIT_SELECTED => target == null ? null
            : BattleHelper.getMeleePosition(caster.node.position, target.node.position, (target.config.radius + caster.config.radius) * caster.node.parent!.treeScale.X),
        TARGET_EFFECT_TYPE.UNIT_AFFECTED or TARGET_EFFECT_TYPE.AREA_ENEMY => enemyPoint(),
        TARGET_EFFECT_TYPE.AREA_ALLY => area(casterCamp),
        TARGET_EFFECT_TYPE.AREA_CENTER => between(),
        _ => null,
    };

    void playLook()
    {
        var config = this.config!;
        bool toCenter = config.enemyAreaCenter == ENEMY_AREA_CENTER_TYPE.UNIT_CENTER;
        if (config.targetEffectType == TARGET_EFFECT_TYPE.AREA_ENEMY) caster.lookAt((toCenter ? scene.getCampCenter(enemyCamp, false) : area(enemyCamp)) + offset);
        else if (config.targetEffectType == TARGET_EFFECT_TYPE.UNIT_AFFECTED && toCenter) caster.lookAt(scene.getCampCenter(enemyCamp, false));
        else if (config.targetEffectType == TARGET_EFFECT_TYPE.UNIT_SELECTED && target != null) caster.lookAt(target.node.position);
        else caster.resetDirection();
    }

    static Vector3 area(Camp camp) => camp.area?.worldPosition ?? default;
    Vector3 between() => (area(casterCamp) + area(enemyCamp)) / 2;
    Vector3 offset => config!.enemyAreaOffset;

    Vector3 enemyPoint() => config!.enemyAreaCenter switch
    {
        ENEMY_AREA_CENTER_TYPE.RANDOM_POSITION => enemyCamp.area?.getRandomPosition() ?? default,
        ENEMY_AREA_CENTER_TYPE.UNIT_CENTER => scene.getCampCenter(enemyCamp, false),
        _ => area(enemyCamp),
    };

    /// <summary>"cast", "shot3": as the clips are called.</summary>
    static string getAttackAnim(SKILL_ACTION action) =>
        action is SKILL_ACTION.NONE or SKILL_ACTION.REVIVE ? "" : action.ToString().ToLowerInvariant().Replace("_", "");

    void performAttack(SkillConfig config)
    {
        if (config.attackAction == SKILL_ACTION.NONE)
        {
            onAttack();
            after(Math.Max(0, config.attackEndTime - prevConfigEndTime), onAttackComplete);
        }
        else
        {
            caster.setIsCasting(true);
            float length = caster.play(getAttackAnim(config.attackAction));
            if (target != null && target != caster && config.targetPerformAction != SKILL_ACTION.NONE) target.play(getAttackAnim(config.targetPerformAction));
            if (config.moveForward != 0) scene.moveUnit(cast.casterId, config.moveForward, length);
        }
        caster.playEffect(config.originEffect, ROLE_ANCHOR.FOOT, false, false);
        caster.playEffect(config.selfEffect, ROLE_ANCHOR.FOOT, false, true);
        caster.playEffect(config.chargeEffect, ROLE_ANCHOR.THROW, false, true);
    }

    void performAdditionAttack()
    {
        foreach (float time in additionAttackPoints) after(time, onExtraAttack);
    }

    void onExtraAttack()
    {
        if (ended) return;
        AudioManager.playBattleSound(config!.extraLaunchSound);
        onAttack();
    }

    void onAnimateAttack()
    {
        if (config is { attackPointOverride: false }) onAttack();
    }

    void playStartEffect(SkillConfig config)
    {
        if (config.startEffect is not { } effect) return;
        void on(BattleRole? role) => role?.playEffect(effect, config.startEffectOnGround ? ROLE_ANCHOR.FOOT : ROLE_ANCHOR.BODY, true, false);
        void onAll(Camp camp)
        {
            foreach (var unit in camp.units)
                if (scene.getRole(unit.id) is { visible: true } role) on(role);
        }
        switch (config.startEffectPosition)
        {
            case START_EFFECT_POSITION.UNIT_SELECTED: on(target); break;
            case START_EFFECT_POSITION.UNIT_ALL_ENEMY: onAll(enemyCamp); break;
            case START_EFFECT_POSITION.UNIT_ALL_ALLY: onAll(casterCamp); break;
            case START_EFFECT_POSITION.UNIT_AFFECTED:
                if (attackIndex < cast.hits.Length)
                    foreach (var hit in cast.hits[attackIndex]) on(scene.getRole(hit.unitId));
                break;
            case START_EFFECT_POSITION.AREA_ALLY: scene.playEffect(area(casterCamp), casterCamp.area?.direction ?? 0, effect); break;
            case START_EFFECT_POSITION.AREA_ENEMY: scene.playEffect(enemyPoint() + offset, enemyCamp.area?.direction ?? 0, effect); break;
            case START_EFFECT_POSITION.AREA_CENTER: scene.playEffect(between(), enemyCamp.area?.direction ?? 0, effect); break;
        }
    }

    /// <summary>The moment of a blow: shots leave, or it lands at once.</summary>
    void onAttack()
    {
        if (ended || config is not { } now) return;
        BubblePlayer.resetPassive();
        if (attackPerformIndex >= cast.hits.Length) return;
        AudioManager.playBattleSound(now.launchSound);
        attackPerformIndex += now.hitPerAttack;
        if (!now.hasBullet)
        {
            onTargetPhase();
            return;
        }
        switch (now.targetEffectType)
        {
            case TARGET_EFFECT_TYPE.UNIT_SELECTED or TARGET_EFFECT_TYPE.UNIT_AFFECTED: projectileMulti(attackIndex); break;
            case TARGET_EFFECT_TYPE.AREA_ENEMY when now.chainLinkToTargetEffect: after(bulletHitTime(now), onTargetPhase); break;
            case TARGET_EFFECT_TYPE.AREA_ENEMY:
                var point = enemyPoint() + offset;
                after(shootAt(point), () => onSpecificTargetPhase(point));
                break;
            case TARGET_EFFECT_TYPE.AREA_CENTER: after(shootAt(between()), onTargetPhase); break;
            default: onTargetPhase(); break;
        }
    }

    float shootAt(Vector3 point)
    {
        float delay = bulletHitTime(config!);
        foreach (var anchor in getShotAnchors()) delay = bulletTo(anchor, point, attackIndex);
        return delay;
    }
}
