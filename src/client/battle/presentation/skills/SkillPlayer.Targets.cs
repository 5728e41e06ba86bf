using runtime.battle;

public sealed partial class SkillPlayer
{
    void onSpecificTargetPhase(Vector3 point)
    {
        if (ended) return;
        if (config!.enemyAreaCenter == ENEMY_AREA_CENTER_TYPE.RANDOM_POSITION) scene.playEffect(point, enemyCamp.area?.direction ?? 0, config.destEffect);
        onTargetPhase();
    }

    void onTargetPhase()
    {
        if (ended || config is not { } now) return;
        Node[]? links = null;
        switch (now.targetEffectType)
        {
            case TARGET_EFFECT_TYPE.UNIT_SELECTED: effectUnit(target); break;
            case TARGET_EFFECT_TYPE.UNIT_SELF: effectUnit(caster); break;
            case TARGET_EFFECT_TYPE.AREA_ALLY: links = onArea(casterCamp); break;
            case TARGET_EFFECT_TYPE.AREA_CENTER: links = scene.playEffect(between(), casterCamp.area?.direction ?? 0, now.destEffect); break;
            case TARGET_EFFECT_TYPE.AREA_ENEMY when now.enemyAreaCenter != ENEMY_AREA_CENTER_TYPE.RANDOM_POSITION:
                var center = now.enemyAreaCenter == ENEMY_AREA_CENTER_TYPE.UNIT_CENTER ? scene.getCampCenter(enemyCamp, false) : area(enemyCamp);
                links = scene.playEffect(center, now.useAreaEffectFaceToCaster ? towards(caster.node.position - area(enemyCamp))
                    : enemyCamp.area?.direction ?? 0, now.destEffect);
                break;
            case TARGET_EFFECT_TYPE.AREA_BOTH:
                onArea(casterCamp);
                links = onArea(enemyCamp);
                break;
        }
        if (links != null && now.chainLinkToTargetEffect)
            foreach (var (anchor, link) in getShotAnchors().Zip(links)) shoot(anchor, link, false, getCasterDiceByIndex());
        if (now.targetEffectType == TARGET_EFFECT_TYPE.UNIT_AFFECTED) targetAll();
        else beginTargetHits();
    }

    Node[]? onArea(Camp camp) => scene.playEffect(area(camp), camp.area?.direction ?? 0, config!.destEffect);
    static float towards(Vector3 way) => MathF.Atan2(way.X, way.Z) * 180 / MathF.PI;

    void effectUnit(BattleRole? role)
    {
        if (ended || role == null || config is not { } now || role == caster && now.ignoreSelfEffect) return;
        role.playEffect(now.targetEffect, ROLE_ANCHOR.BODY, true, false);
        role.playEffect(now.destEffect, ROLE_ANCHOR.FOOT, true, false);
    }

    /// <summary>All hits of a moment land together.</summary>
    void beginTargetHits()
    {
        foreach (float time in hitPoints)
        {
            int group = attackIndex++;
            after(time, () => hitAll(group));
        }
    }

    void hitAll(int group)
    {
        if (ended || group >= cast.hits.Length) return;
        BubblePlayer.resetPassive();
        if (cast.hits[group].Length == 0) onHitsComplete();
        for (int i = 0; !ended && i < cast.hits[group].Length; i++) hitUnit(group, i);
    }

    /// <summary>One target after the other.</summary>
    void targetAll()
    {
        var met = new HashSet<int>();
        foreach (float point in hitPoints)
        {
            if (attackIndex >= cast.hits.Length) break;
            int group = attackIndex++;
            float time = point;
            after(time, BubblePlayer.resetPassive);
            if (cast.hits[group].Length == 0) after(time, onHitsComplete);
            if (config!.targetShuffle) shuffle(group, cast.targetId);
            for (int i = 0; i < cast.hits[group].Length; i++, time += config.targetInterval)
            {
                int index = i, unit = cast.hits[group][i].unitId;
                if (met.Add(unit)) after(time, () => effectUnit(scene.getRole(unit)));
                after(time, () => hitUnit(group, index));
            }
        }
    }

    void onHitsComplete()
    {
        attackCompleteCount++;
        checkNext();
    }

    void hitUnit(int group, int index)
    {
        if (ended || config is not { } now) return;
        var hit = cast.hits[group][index];
        var role = scene.getRole(hit.unitId);
        if (hit.isAttackHit)
        {
            if (now.subHitEffect != null && role != target) role?.playEffect(now.subHitEffect, ROLE_ANCHOR.FOOT, true, false);
            else role?.playEffect(now.hitEffect ?? Config.battle.hitEffect, ROLE_ANCHOR.BODY, true, false);
        }
        if (hit.isDamageHit) AudioManager.playBattleSound(now.hitSound);
        foreach (var bubble in hit.bubbles)
        {
            BubblePlayer.play(bubble, caster.unit, isLastKill && group == cast.hits.Length - 1, now.hitKnock);
            if (bubble.SpellDamageCount > 0) scene.getRole(bubble.UnitId)?.playEffect(now.passiveEffect, ROLE_ANCHOR.BODY, true, false);
        }
        if (++hittedCount[group] == cast.hits[group].Length) onHitsComplete();
    }

    /// <summary>By chance, but a certain one stays in front; -1 for nobody.</summary>
    void shuffle(int group, int firstUnit)
    {
        var hits = cast.hits[group];
        Random.Shared.Shuffle(hits);
        makeFirst(group, firstUnit);
        for (int i = 0; i < hits.Length; i++) hits[i].index = i;
    }

    void makeFirst(int group, int unitId)
    {
        var hits = cast.hits[group];
        int at = Array.FindIndex(hits, hit => hit.unitId == unitId);
        if (at <= 0) return;
        var first = hits[at];
        Array.Copy(hits, 0, hits, 1, at);
        hits[0] = first;
    }
}
