/// <summary>How an attack of a skill looks. The template of a skill may hold several.</summary>
[Templated]
public sealed class SkillConfig : Component
{
    /// <summary>What the caster does, what its target does, and how far the caster steps forward.</summary>
    public SKILL_ACTION attackAction, targetPerformAction;
    public float moveForward;
    public bool hasBackswing, keepDirectionOnEnd;

    /// <summary>On the caster: at its feet, where it stood, and at what it throws; and again at each repeated attack.</summary>
    public Template? selfEffect, originEffect, chargeEffect, repeatedEffect;

    /// <summary>More moments of attack: after the last one of the clip, or instead of them.</summary>
    public float[] attackPoints = [];
    public bool attackPointOverride;
    public Guid launchSound, extraLaunchSound;

    public Template? startEffect;
    public bool startEffectOnGround;
    public START_EFFECT_POSITION startEffectPosition;

    public Template? projectile, chain;
    public PROJECTILE_AOE_TYPE projectileAoeType;
    /// <summary>Which places of the caster shots leave from; all if there are none.</summary>
    public int[] shotIndexes = [];
    public bool shotByOrder, throwToBody, oneProjectilePerUnit;
    public int igoreProjectileBeforeAttackIndex, igoreProjectileAtAttackIndex;
    /// <summary>So many of the first groups of hits come as one.</summary>
    public int mergeShootCount;

    public TARGET_EFFECT_TYPE targetEffectType;
    public ENEMY_AREA_CENTER_TYPE enemyAreaCenter;
    public Vector3 enemyAreaOffset;
    public bool useAreaEffectFaceToCaster, chainLinkToTargetEffect;
    /// <summary>On each target: at its body, at its feet, and for what passive skills add.</summary>
    public Template? targetEffect, destEffect, passiveEffect;
    public bool ignoreSelfEffect;

    public Template? hitEffect, subHitEffect;
    public Guid hitSound;
    public bool hitKnock;
    /// <summary>When the hits of one attack land, and how far apart those on several targets are.</summary>
    public float[] hitPoints = [];
    public float targetInterval;
    public bool targetShuffle;

    /// <summary>Times that follow from the caster's clip.</summary>
    public float[] parsedAttackTimes = [], parsedHitTimes = [];
    public float finalAttackTime, attackEndTime, repeatAttackTime, repeatEndTime, coopAttackExtraTime;

    public bool hasBullet => projectile != null || chain != null;
    public int hitPerAttack => Math.Max(1, hitPoints.Length);
    public float getBeginTime() => parsedHitTimes.Length > 0 ? parsedHitTimes[0] : 0;

    public float getEndTime(int hitCount)
    {
        int known = parsedHitTimes.Length, wanted = Math.Max(hitCount, 1);
        return known == 0 ? 1 : wanted <= known ? parsedHitTimes[wanted - 1] : attackEndTime + repeatAttackTime + (wanted - known - 1) * repeatEndTime;
    }
}

/// <summary>Which attacks of a skill's template are used.</summary>
[Templated]
public sealed class SkillConfigOrder : Component
{
    public SKILL_CONFIG_PLAY type;
    /// <summary>For each attack the number of hit groups that it is made for.</summary>
    public int[] attackCounts = [];

    public IEnumerable<SkillConfig> choose(SkillConfig[] all, int hits, int phase) => type switch
    {
        SKILL_CONFIG_PLAY.SINGLE when Array.IndexOf(attackCounts, hits) is >= 0 and var found && found < all.Length => [all[found]],
        SKILL_CONFIG_PLAY.RANDOM => [all[Random.Shared.Next(all.Length)]],
        SKILL_CONFIG_PLAY.PHASE => [all[Math.Clamp(phase, 0, all.Length - 1)]],
        _ => all,
    };
}

/// <summary>The small effect of a skill that another one has set off.</summary>
[Templated]
public sealed class TriggerConfig : Component
{
    public Template? casterEffect, targetEffect, projectile, chain;
    public float attackPoint;
    /// <summary>Between friends the shot flies back.</summary>
    public bool allyReverse;

    public bool hasBullet => projectile != null || chain != null;
}
