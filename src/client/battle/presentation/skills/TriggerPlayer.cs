using dbc;

/// <summary>Shows that a skill was set off by something else: a light on its owner, a shot, a light on the target.</summary>
public sealed class TriggerPlayer(ISceneBattle scene)
{
    SkillTemplate? skill;
    BattleRole? caster, target;
    TriggerConfig? config;

    public void play(int casterId, int targetId, int spellId)
    {
        (caster, target) = (scene.getRole(casterId), scene.getRole(targetId));
        if (caster == null || target == null || !DBC.skills.TryGetValue(spellId, out skill) || string.IsNullOrEmpty(skill.triggerEffect)) return;
        string folder = skill.isExternal ? "external" : caster.unit.template.skillUri;
        var copy = PrefabHelper.get(PREFAB_TYPE.SKILL, $"{folder}/{skill.triggerEffect}", scene.node);
        config = copy?.get<TriggerConfig>();
        if (config == null)
        {
            if (copy != null) PrefabHelper.free(copy);
            return;
        }
        caster.playEffect(config.casterEffect, ROLE_ANCHOR.BODY, skill.isExternal, false);
        if (config.attackPoint > 0) BattleClock.invoke(true, config.attackPoint, shoot);
        else shoot();
    }

    void shoot()
    {
        if (config is not { alive: true } || caster is not { alive: true } || target is not { alive: true })
        {
            dispose();
            return;
        }
        if (!config.hasBullet)
        {
            hit();
            return;
        }
        Node from = caster.curAnchor.bodyAnchor!, to = target.curAnchor.bodyAnchor!;
        if (config.allyReverse && caster.unit.camp == target.unit.camp) (from, to) = (to, from);
        BattleClock.invoke(true, Shots.between(scene, from, to, config.projectile, config.chain, isSubShot: true, 0, caster), hit);
    }

    void hit()
    {
        if (target is { alive: true }) target.playEffect(config?.targetEffect, ROLE_ANCHOR.BODY, skill!.isExternal, false);
        dispose();
    }

    public void dispose()
    {
        if (config is { alive: true }) PrefabHelper.free(config.node);
        skill = null;
        caster = null;
        target = null;
        config = null;
    }
}
