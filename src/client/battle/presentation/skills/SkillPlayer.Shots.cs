public sealed partial class SkillPlayer
{
    /// <summary>By group, the next hit to shoot at.</summary>
    readonly Dictionary<int, int> projectileIndexes = [];
    int _shotIndex;

    IEnumerable<Node> getShotAnchors()
    {
        var all = caster.curAnchor.shotAnchors;
        if (config!.shotIndexes.Length > 0) all = [.. config.shotIndexes.Where(i => i >= 0 && i < all.Length).Select(i => all[i])];
        if (!config.shotByOrder || all.Length == 0) return all;
        var next = all[_shotIndex % all.Length];
        _shotIndex = (_shotIndex + 1) % all.Length;
        return [next];
    }

    bool isSkipped(int group) =>
        group < config!.igoreProjectileBeforeAttackIndex || config.igoreProjectileAtAttackIndex >= 1 && group >= config.igoreProjectileAtAttackIndex;

    /// <summary>Remembers who has been shot at, for skills that shoot at each only once.</summary>
    bool mayShootAt(int unitId) => !config!.oneProjectilePerUnit || projectileOnceUsed.Add(unitId);

    float bulletTo(Node from, Vector3 to, int group)
    {
        if (isSkipped(group)) return 0;
        if (config!.projectile is { } projectile)
        {
            var shot = Shots.configOf(projectile);
            float flight = shot.durationScale ? Vector3.Distance(from.position, to) / BattleDefine.BASE_DISTANCE * shot.duration : shot.duration;
            scene.playProjectile(from.position, to, flight, getCasterDiceByIndex(), projectile, caster.config.effectScale);
            return flight;
        }
        scene.playChain(from, to, config.chain!, caster.config.scale);
        return Shots.chainOf(config.chain!).hitTime;
    }

    float shoot(Node from, Node to, bool isSubShot, int dice) => Shots.between(scene, from, to, config!.projectile, config.chain, isSubShot, dice, caster);

    float shootAt(BattleRole role, bool isSubShot, int dice)
    {
        float delay = 0;
        foreach (var anchor in getShotAnchors()) delay = shoot(anchor, role.curAnchor.bodyAnchor!, isSubShot, dice);
        return delay;
    }

    int getCasterDiceByIndex() =>
        config!.projectile != null && attackPerformIndex >= 1 && attackPerformIndex <= cast.dices.Length ? cast.dices[attackPerformIndex - 1] : 0;

    BattleRole? roleOf(int group, int index) => scene.getRole(cast.hits[group][index].unitId);

    /// <summary>Shots at fighters, each kind in its own order.</summary>
    void projectileMulti(int first)
    {
        var now = config!;
        foreach (float time in hitPoints) after(time, BubblePlayer.resetPassive);
        if (now.projectileAoeType == PROJECTILE_AOE_TYPE.SINGLE)
        {
            bulletSingle(first);
            return;
        }
        int group = first;
        foreach (float time in hitPoints)
        {
            if (ended || group >= cast.hits.Length) break;
            int at = group++;
            attackIndex = group;
            if (cast.hits[at].Length == 0) onHitsComplete();
            else launch(now, at, time);
        }
    }

    void launch(SkillConfig now, int group, float time)
    {
        int count = cast.hits[group].Length;
        bool keepsTarget = now.projectileAoeType is PROJECTILE_AOE_TYPE.SPLASH or PROJECTILE_AOE_TYPE.CHAIN;
        if (now.targetShuffle) shuffle(group, keepsTarget ? cast.targetId : -1);
        else if (keepsTarget) makeFirst(group, cast.targetId);
        projectileIndexes[group] = now.projectileAoeType == PROJECTILE_AOE_TYPE.SPLASH ? 1 : 0;
        switch (now.projectileAoeType)
        {
            case PROJECTILE_AOE_TYPE.SHOTGUN: inTurn(group, time, count, now.targetInterval, bulletEach); break;
            case PROJECTILE_AOE_TYPE.SCATTER: inTurn(group, time, count, now.targetInterval, scatterEach); break;
            case PROJECTILE_AOE_TYPE.SPLASH: splash(now, group, time); break;
            case PROJECTILE_AOE_TYPE.CHAIN: after(time, () => chainEach(group)); break;
        }
    }

    /// <summary>The first two leave together.</summary>
    static void inTurn(int group, float time, int count, float interval, Callback<int> shot)
    {
        for (int i = 0; i < count; i++) after(time + Math.Max(0, i - 1) * interval, () => shot(group));
    }

    void bulletSingle(int group)
    {
        if (target == null || isSkipped(group) || !mayShootAt(target.unit.id)) onTargetPhase();
        else after(shootAt(target, false, getCasterDiceByIndex()), onTargetPhase);
    }

    /// <summary>False once all have been served.</summary>
    bool take(int group, out int index)
    {
        index = projectileIndexes.GetValueOrDefault(group);
        if (ended || index >= cast.hits[group].Length) return false;
        projectileIndexes[group] = index + 1;
        return true;
    }

    void bulletEach(int group)
    {
        if (!take(group, out int index)) return;
        if (roleOf(group, index) is { } role && !isSkipped(group) && mayShootAt(role.unit.id)) shootAt(role, false, getCasterDiceByIndex());
        after(bulletHitTime(config!), () => hitUnit(group, index));
    }

    /// <summary>From the target to all others.</summary>
    void scatterEach(int group)
    {
        if (!take(group, out int index)) return;
        if (group < config!.igoreProjectileBeforeAttackIndex)
        {
            hitUnit(group, index);
            return;
        }
        if (target != null && roleOf(group, index) is { } role && !isSkipped(group) && mayShootAt(role.unit.id))
            shoot(target.curAnchor.bodyAnchor!, role.curAnchor.bodyAnchor!, false, getCasterDiceByIndex());
        after(bulletHitTime(config), () => hitUnit(group, index));
    }

    /// <summary>To the first one, and from there to the rest.</summary>
    void splash(SkillConfig now, int group, float time)
    {
        float hit = time + bulletHitTime(now);
        after(time, () =>
        {
            if (!ended && roleOf(group, 0) is { } role) shootAt(role, false, group);
        });
        after(hit, () => hitUnit(group, 0));
        after(hit + now.targetInterval, () =>
        {
            while (take(group, out int index))
            {
                int next = index;
                if (roleOf(group, 0) is { } from && roleOf(group, next) is { } to)
                    shoot(from.curAnchor.bodyAnchor!, to.curAnchor.bodyAnchor!, true, getCasterDiceByIndex());
                after(bulletHitTime(config!), () => hitUnit(group, next));
            }
        });
    }

    /// <summary>From one to the next.</summary>
    void chainEach(int group)
    {
        if (!take(group, out int index)) return;
        float delay = bulletHitTime(config!);
        if (roleOf(group, index) is { } role)
        {
            if (index == 0) delay = shootAt(role, true, group);
            else if (roleOf(group, index - 1) is { } from) delay = shoot(from.curAnchor.bodyAnchor!, role.curAnchor.bodyAnchor!, true, group);
        }
        after(delay, () => hitUnit(group, index));
        after(delay + config!.targetInterval, () => chainEach(group));
    }
}
