using runtime.battle;
using runtime.monster;

/// <summary>
/// Shows one cast that the server has already decided: approach, blows, shots, and at each hit what it does. All times are
/// seconds of the battle.
/// </summary>
public sealed partial class SkillPlayer(ISceneBattle scene)
{
    /// <summary>What a rune adds comes a little later.</summary>
    public const float EXTRA_DELAY = 0.2f;

    static int baseId;

    public readonly int id = baseId++;
    /// <summary>It ends the battle.</summary>
    public bool isLastKill;

    Cast cast = null!;
    Skill? skill;
    BattleRole caster = null!;
    BattleRole? target;
    SkillConfig? config;
    Camp casterCamp = null!, enemyCamp = null!;

    /// <summary>Groups of hits: the next to be shown, those that blows have launched, and those that are over.</summary>
    int attackIndex, attackPerformIndex, attackCompleteCount;
    int[] hittedCount = [];
    int configIndex, curConfigAttackEndCount;
    bool configFirstAttack, attackActionEnd, backswingBegin, backswingEnd, extraExhausted, ended;
    float prevConfigEndTime;
    List<float> hitPoints = [], additionAttackPoints = [];
    HashSet<int> projectileOnceUsed = [];

    public void play(Cast cast)
    {
        if (scene.getRole(cast.casterId) is not { } role)
        {
            // Somebody else has taken it from the field since. Its stage must go on.
            showAtOnce(cast);
            return;
        }
        this.cast = cast;
        caster = role;
        cast.playerId = id;
        hittedCount = new int[cast.hits.Length];
        caster.registerAction(onAnimateAttack, onAttackComplete, onBackswingComplete);
        if (Runtime.battle.isTrain) sys.dispatch(IntroEvent.OCCUR, INTRO_ELEMENT.ATTACK, cast.casterId, cast.targetId);
        nameSkill();
        if (Runtime.battle.getStage(caster.unit.stageId) is { } stage)
            (casterCamp, enemyCamp) = caster.unit.camp == BATTLE_CAMP.ALLY ? (stage.camps.ally, stage.camps.enemy) : (stage.camps.enemy, stage.camps.ally);
        // A skill that finds somebody by itself goes to the first whom it reaches.
        int meant = cast.targetId != 0 ? cast.targetId : cast.hits.SelectMany(static group => group).FirstOrDefault()?.unitId ?? 0;
        target = meant == 0 ? null : scene.getRole(meant);
        playNext();
    }

    void showAtOnce(Cast cast)
    {
        cast.playerId = id;
        foreach (var hit in cast.hits.SelectMany(static group => group))
            foreach (var bubble in hit.bubbles) BubblePlayer.play(bubble, null, false, false);
        sys.dispatch(BattleEvent.SKILL_COMPLETE, cast);
    }

    /// <summary>Everybody's first skill is known, but a boss has to say what comes.</summary>
    void nameSkill()
    {
        skill = caster.unit.skillDict.GetValueOrDefault(cast.skillId);
        if (skill == null) return;
        if (!skill.template.isHidden && (skill.number > 1 || caster.unit.type == commdef.UNIT_TYPE.UNIT_BOSS))
            BubblePlayer.play(new BubbleEntity(caster.unit.id, BUBBLE_TYPE.SKILL) { value = cast.skillId });
        setNormalSpeed(skill.template.always1xSpeed);
    }

    static void setNormalSpeed(bool value)
    {
        if (Runtime.battle.speed1xFlag == value) return;
        Runtime.battle.speed1xFlag = value;
        sys.dispatch(BattleEvent.SPEED_CHANGE, Runtime.battle.speedScale);
    }

    void playNext()
    {
        BubblePlayer.resetPassive();
        if (configIndex < cast.configs.Count) configFirstAttack = true;
        else configIndex = cast.configs.Count - 1;
        if (config != null) prevConfigEndTime = config.attackEndTime;
        config = cast.configs[configIndex++];
        mergeHits(config.mergeShootCount);
        projectileOnceUsed = [];

        if (configFirstAttack) curConfigAttackEndCount = Math.Max(1, config.parsedHitTimes.Length) + (extraExhausted ? 1 : 0);
        // A repeated blow that shows nothing would repeat for ever.
        else curConfigAttackEndCount += Math.Max(1, config.parsedAttackTimes.Length);

        hitPoints = config.hitPoints.Length > 0 ? [.. config.hitPoints] : [0];
        additionAttackPoints = config.attackPointOverride ? [.. config.attackPoints]
            : [.. config.attackPoints.Where(static (time, i) => i > 0 || time != 0).Select(time => time + config.finalAttackTime)];
        addRuneHit(config);
        playAttack();
    }

    void mergeHits(int count)
    {
        if (count <= 1 || cast.hits.Length < 2) return;
        cast.hits = [[.. cast.hits.Take(count).SelectMany(static group => group)], .. cast.hits.Skip(count)];
        hittedCount = new int[cast.hits.Length];
    }

    void addRuneHit(SkillConfig config)
    {
        int at = cast.runeExtraHitIndex;
        if (extraExhausted || at < 1 || curConfigAttackEndCount < at) return;
        extraExhausted = true;
        float delay = EXTRA_DELAY + getCastDelay(cast, at - 1);
        if (config.hitPoints.Length >= 2)
        {
            at = Math.Min(at, hitPoints.Count);
            for (int i = at; i < hitPoints.Count; i++) hitPoints[i] += delay;
            hitPoints.Insert(at, hitPoints[at - 1] + delay);
            curConfigAttackEndCount++;
        }
        else if (curConfigAttackEndCount == at)
        {
            additionAttackPoints.Add(delay + config.parsedAttackTimes.LastOrDefault());
            curConfigAttackEndCount++;
        }
    }

    /// <summary>How much longer the last shots need to bring a group of hits.</summary>
    public static float getCastDelay(Cast cast, int hitIndex)
    {
        if (cast.runeExtraHitIndex < 1 || cast.configs.Count == 0 || hitIndex >= cast.hits.Length || hitIndex < 0) return 0;
        var last = cast.configs[^1];
        return last.projectileAoeType switch
        {
            PROJECTILE_AOE_TYPE.SPLASH => bulletHitTime(last),
            PROJECTILE_AOE_TYPE.CHAIN => Math.Max(cast.hits[hitIndex].Length - 1, 0) * bulletHitTime(last),
            _ => 0,
        };
    }

    static float bulletHitTime(SkillConfig config) =>
        config.projectile != null ? Shots.configOf(config.projectile).hitTime : config.chain != null ? Shots.chainOf(config.chain).hitTime : 0;

    static void after(float seconds, Callback call) => BattleClock.invoke(true, seconds, call);
}
