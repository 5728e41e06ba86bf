using commdef;
using pb_battle;

/// <summary>What flies, flashes and falls down on the field.</summary>
public sealed class BattleEffects(SceneBattle scene) : BattlePart(scene)
{
    const float heapInterval = 0.1f, coinScale = 0.6f;

    readonly List<BattleProjectile> projectiles = [];

    /// <summary>Also of those that are still to come.</summary>
    public void setSpeed(int speed)
    {
        EffectConfig.speed = speed;
        ProjectileConfig.speed = speed;
        ChainConfig.speed = speed;
        foreach (var shot in projectiles) shot.setSpeed(speed);
    }

    public Node[]? playEffect(Vector3 position, float direction, Template? template)
    {
        if (PrefabHelper.inst(template, node) is not { } copy) return null;
        if (copy.get<EffectConfig>() is not { } effect)
        {
            copy.destroy();
            return null;
        }
        copy.active = true;
        copy.position = position;
        copy.angles = new(0, direction, 0);
        effect.autoDestroy = true;
        effect.play();
        return effect.chainLinks ?? [];
    }

    public void playProjectile(Vector3 from, Vector3 to, float duration, int dice, Template template, float scale)
    {
        if (PrefabHelper.inst(template, node) is not { } copy) return;
        if (copy.get<ProjectileConfig>() is not { } config)
        {
            copy.destroy();
            return;
        }
        if (config.reverse) (from, to) = (to, from);
        if (config.horizonLine) from.Y = to.Y = scene.terrain?.battleground.position.Y ?? 0;
        copy.position = from;
        copy.localScale = new(scale);
        copy.active = true;
        var shot = copy.add<BattleProjectile>();
        projectiles.Add(shot);
        config.autoDestroy = true;
        config.setDice(dice);
        config.play();
        // Ways in turn are counted by the template, not by its copies.
        shot.startNavigate(Shots.configOf(template).getCurve(), config.randomRotate, to, duration, config.realDuration);
        BattleClock.invoke(true, config.realDuration, () => projectiles.Remove(shot));
    }

    public void playChain(Template template, float scale, Action<ChainConfig> tie)
    {
        if (PrefabHelper.inst(template, node) is not { } copy) return;
        if (copy.get<ChainConfig>() is not { } line)
        {
            copy.destroy();
            return;
        }
        copy.position = default;
        copy.active = true;
        line.setScale(scale);
        tie(line);
        line.play();
        BattleClock.invoke(true, line.duration, () => copy.destroy());
    }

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

    public void onProcBomb(int unitId)
    {
        if (getRole(unitId) is not { } role) return;
        AudioManager.playBattleSound(Config.battle.bombProcSound);
        role.playEffect(Config.battle.procBombEffect, ROLE_ANCHOR.BODY, true, false);
    }

    /// <summary>What enemies leave behind.</summary>
    public void onKillDrop(int unitId, KillLoot loot)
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
