/*
 * Casts a skill template with made-up hits, so that its look can be judged. A click on attack
 * reads the fields, makes a fresh copy of the template and hands its configs, with hits rolled by
 * chance, to a SkillPlayer. This component passes itself to that player as the battle, and so
 * supplies the roles, effects, shots and chains the player may ask for. These are copied from
 * templates onto the stage, and shots and chains are destroyed again by the battle clock.
 */
using commdef;
using pb_battle;
using runtime.battle;
using Camp = runtime.battle.Camp;

/// <summary>
/// For those who make skills: an attacker, some targets and hits that chance makes up, without a server. It follows
/// <see cref="SkillPlayer"/> as a battle does.
/// </summary>
[Templated]
public sealed partial class SceneSkillEditor : Component, ISceneBattle
{
    const int skillId = 18, lowest = 100, highest = 1000;

    [Part] public Button attackBtn, shakeBtn, healBtn;
    /// <summary>Whom the cast means: all of them, or one.</summary>
    [Part] public DataList attackList, healList;
    /// <summary>How often it strikes, and how many hits each target takes then.</summary>
    [Part] public TextInput attackCount;
    [Part] public TextInput[] hitCounts = [];
    [Part] public Box floatingCanvas;

    /// <summary>The skill that is looked at.</summary>
    public Template? skill;

    /// <summary>By the number of the fighter. The second place stays empty.</summary>
    readonly List<BattleRole?> units = [];

    /// <summary>
    /// The copy of the last cast. It stays after the click because the configs given to the player
    /// belong to nodes below it; only the next valid click destroys it.
    /// </summary>
    Node? skillCfgObj;

    public void onAttackClick()
    {
        if (!int.TryParse(attackCount.text, out int attacks) || attacks <= 0) return;
        skillCfgObj?.destroy();
        skillCfgObj = PrefabHelper.inst(skill, stage);
        if (skillCfgObj == null) return;
        // The first entry, or no choice, gives 0 for all. Entry 1 gives enemyIdStart and entry 2
        // the number after it, hence the minus one.
        int target = attackList.selectedIndex <= 0 ? 0 : attackList.selectedIndex + enemyIdStart - 1;
        new SkillPlayer(this).play(new(CastInfo.CreateBuilder().Build())
        {
            skillId = skillId,
            targetId = target,
            configs = [.. skillCfgObj.below<SkillConfig>(hidden: true)],
            hits = [.. Enumerable.Range(0, attacks).Select(_ => makeHits())],
            dices = new int[attacks],
        });
    }

    Hit[] makeHits()
    {
        var hits = new List<Hit>();
        for (int i = 0; i < hitCounts.Length; i++)
        {
            // A field that holds no number leaves count at 0, so that target takes no hit, and
            // neither does a negative one.
            _ = int.TryParse(hitCounts[i].text, out int count);
            // The index is read before the hit is added and runs on across targets: counts of 2
            // and 1 give 0 and 1 to the first target and 2 to the second.
            for (int j = 0; j < count; j++) hits.Add(new() { unitId = enemyIdStart + i, index = hits.Count, bubbles = [makeBubble(enemyIdStart + i)] });
        }
        return [.. hits];
    }

    static Bubble makeBubble(int unitId)
    {
        var bubble = Bubble.CreateBuilder().SetUnitId(unitId);
        int amount = Random.Shared.Next(lowest, highest);
        // Each of the four kinds is equally likely. Upper bounds are exclusive: amounts go from
        // 100 to 999, buffs from 1 to 14 or from 21 to 31.
        return (Random.Shared.Next(4) switch
        {
            0 => bubble.SetDamage(AttackDamage.CreateBuilder().SetDamage(amount).SetType(DAMAGE_TYPE.DMG_CRITICAL).SetIgnoreDefense(false).Build()),
            1 => bubble.AddBuff((BUFF_TYPE)Random.Shared.Next(1, 15)),
            2 => bubble.AddBuff((BUFF_TYPE)Random.Shared.Next(21, 32)),
            _ => bubble.AddHealPoint(amount),
        }).Build();
    }

    public void onHealClick() { }
    public void onShakeClick() => terrain.playAnimation("up_down");

    public BattleRole? getRole(int unitId) => units.ElementAtOrDefault(unitId);
    public Vector3 getCampCenter(Camp camp, bool local) => default;
    public void vibrate(int level) => terrain.vibrator?.addVibration(level);
    public void moveUnit(int unitId, float forward, float seconds) { }
    Node ISceneBattle.node => stage;

    /// <summary>
    /// Returns the chain links of the copy, or null if no copy could be made or it has no
    /// EffectConfig. It is placed before it is made active, so it does not show elsewhere first.
    /// </summary>
    public Node[]? playEffect(Vector3 position, float direction, Template? template)
    {
        if (PrefabHelper.inst(template, stage) is not { } copy) return null;
        copy.position = position;
        copy.angles = new(0, direction, 0);
        copy.localScale = Vector3.One;
        copy.active = true;
        return copy.get<EffectConfig>()?.chainLinks;
    }

    public void playProjectile(Vector3 from, Vector3 to, float duration, int dice, Template template, float scale)
    {
        if (PrefabHelper.inst(template, stage) is not { } copy || copy.get<ProjectileConfig>() is not { } config) return;
        if (config.horizonLine) from.Y = to.Y = 0;
        (copy.position, copy.active) = (from, true);
        config.play();
        // The position must be set by now, because the navigator takes its start from this node
        // and stretches its path from there to the target.
        copy.add<BattleProjectile>().startNavigate(config.getCurve(), config.randomRotate, to, duration, config.realDuration);
        BattleClock.invoke(true, duration, () => copy.destroy());
    }

    public void playChain(Node from, Node to, Template template, float scale) => chain(template, line => line.setAnchor(from, to));
    public void playChain(Node from, Vector3 to, Template template, float scale) => chain(template, line => line.setAnchor(from, to));

    /// <summary>
    /// Both kinds of chain come through here and differ only in how they tie the ends. The copy
    /// goes when its duration is over, which is also when its width curve reaches its last value.
    /// </summary>
    void chain(Template template, Action<ChainConfig> tie)
    {
        if (PrefabHelper.inst(template, stage) is not { } copy || copy.get<ChainConfig>() is not { } line) return;
        copy.active = true;
        tie(line);
        line.play();
        BattleClock.invoke(true, line.duration, () => copy.destroy());
    }
}
