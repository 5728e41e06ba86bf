using commdef;

/// <summary>What players of skills ask for, and the circle under who acts.</summary>
public sealed partial class SceneBattle
{
    readonly List<BattleProjectile> projectiles = [];
    readonly Dictionary<int, int> curTurnUnits = [];
    readonly Dictionary<int, Node?> auraTurnDict = [];

    Node ISceneBattle.node => node;

    public Node[]? playEffect(Vector3 position, float direction, Template? template)
    {
        if (PrefabHelper.inst(template, node) is not { } copy) return null;
        if (copy.get<EffectConfig>() is not { } effect)
        {
            copy.destroy();
            return null;
        }
        copy.active = true;
        (copy.position, copy.angles) = (position, new(0, direction, 0));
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
        if (config.horizonLine) from.Y = to.Y = terrain?.battleground.position.Y ?? 0;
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

    public void playChain(Node from, Node to, Template template, float scale) => chain(template, scale, line => line.setAnchor(from, to));
    public void playChain(Node from, Vector3 to, Template template, float scale) => chain(template, scale, line => line.setAnchor(from, to));

    void chain(Template template, float scale, Action<ChainConfig> tie)
    {
        if (PrefabHelper.inst(template, node) is not { } copy) return;
        if (copy.get<ChainConfig>() is not { } line)
        {
            copy.destroy();
            return;
        }
        (copy.position, copy.active) = (default, true);
        line.setScale(scale);
        tie(line);
        line.play();
        BattleClock.invoke(true, line.duration, () => copy.destroy());
    }

    public void vibrate(int level) => vibrator?.addVibration(level);

    public void moveUnit(int unitId, float forward, float seconds) => getRole(unitId)?.castMove(forward, seconds, updateAuraPosition);

    void updateAuraPosition(Vector3 position)
    {
        foreach (var (stageId, unit) in battle.turnUnits)
            if (unit != null && getRole(unit.id) is { } role && auraTurnDict.GetValueOrDefault(stageId) is { } aura) aura.position = role.node.position;
    }

    Node? getTurnAura(int stageId) => auraTurnDict.TryGetValue(stageId, out var aura) ? aura : auraTurnDict[stageId] = PrefabHelper.inst(Config.battle.auraTurn, node);

    public void turnUnit(int unitId)
    {
        if (curTurnUnits.ContainsValue(unitId) || battle.getUnit(unitId) is not { } unit) return;
        curTurnUnits[unit.stageId] = unitId;
        // The bosses of rifts and raids would fill the whole circle.
        if (unit.type == UNIT_TYPE.UNIT_BOSS && battle.info.battleType is BATTLE_TYPE.BTL_RIFT or BATTLE_TYPE.BTL_RAID) return;
        if (getRole(unitId) is { } role) show(getTurnAura(unit.stageId), role, role.node.position);
    }

    static void show(Node? aura, BattleRole role, Vector3 place)
    {
        if (aura == null) return;
        aura.localScale = new(role.config.scale * role.config.colliderRadius);
        aura.position = place;
        aura.active = true;
    }

    public void unturnUnit(int unitId)
    {
        foreach (int stageId in curTurnUnits.Where(pair => pair.Value == unitId).Select(static pair => pair.Key).ToArray())
        {
            curTurnUnits.Remove(stageId);
            if (auraTurnDict.GetValueOrDefault(stageId) is { } aura) aura.active = false;
        }
    }

    void hideAllAura()
    {
        foreach (var aura in auraTurnDict.Values.OfType<Node>()) aura.active = false;
    }
}
