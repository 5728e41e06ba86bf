using commdef;
using server.battle.deeds;

namespace server.battle;

/// <summary>How effects come to fighters and leave them, and what keeps them off.</summary>
static class Enchantments
{
    const int leastResistance = 15, mostOfAKind = 5;

    /// <summary>Not even a whole team could turn a giant into something small.</summary>
    static readonly BUFF_TYPE[] tooSmallForGiants = [BUFF_TYPE.DEBUFF_SHEEP, BUFF_TYPE.SPBUFF_PETRIFIED, BUFF_TYPE.SPBUFF_TRANSFORM_DEVOURED];

    /// <summary>Null if it has not taken hold.</summary>
    public static Effect? give(this Ground ground, Fighter? caster, Fighter target, BUFF_TYPE type, int turns, int skill = 0, Finesse? finesse = null)
    {
        if (ground.refuses(caster, target, type, finesse) is { } reason)
        {
            ground.say(target, reason);
            return null;
        }
        var effect = ground.add(target, type, turns, out bool isNew);
        if (isNew || effect.caster == null) (effect.caster, effect.skill) = (caster, skill);
        ground.say(target, new EffectMark(MarkKind.gained, EffectChange.of(effect, isNew)));
        effect.manner.come(ground, target, effect);
        return effect;
    }

    /// <summary>A shield with so many points; one that is already there stays if it is stronger.</summary>
    /// <param name="isHalf">It takes only a part of each blow.</param>
    public static void cover(this Ground ground, Fighter caster, Fighter target, int points, int turns, bool isHalf, int skill)
    {
        if (ground.give(caster, target, isHalf ? BUFF_TYPE.SPBUFF_PARTIAL_SHIELD : BUFF_TYPE.BUFF_SHIELD, turns, skill) == null) return;
        ref int shield = ref isHalf ? ref target.body.halfShield : ref target.body.shield;
        shield = Math.Max(shield, points);
        ground.see(target);
    }

    static MarkKind? refuses(this Ground ground, Fighter? caster, Fighter target, BUFF_TYPE type, Finesse? finesse) =>
        target.type == UNIT_TYPE.UNIT_BOSS && tooSmallForGiants.Contains(type) || type == BUFF_TYPE.SPBUFF_TRANSFORM_DEVOURED && !ground.hasCompany(target)
        ? MarkKind.immune : DBC.buffs[type].category switch
        {
            BUFF_CATEGORY.BFC_BUFF when target.has(BUFF_TYPE.DEBUFF_PREVENT_BUFF) => MarkKind.refused,
            BUFF_CATEGORY.BFC_DEBUFF => ground.withstands(caster, target, finesse),
            _ => null
        };

    /// <summary>What is done to an enemy against its will can always fail.</summary>
    public static MarkKind? withstands(this Ground ground, Fighter? caster, Fighter target, Finesse? finesse = null) =>
        target.has(BUFF_TYPE.BUFF_IMMUNE_DEBUFF) && finesse is not { ignoresImmunity: true } ? MarkKind.immune
        : finesse is { isIrresistible: true } ? null
        : ground.chance(Math.Max(leastResistance, target.resistance - (caster?.accuracy ?? 0) - ground.daylight.accuracyBonus)) ? MarkKind.resisted
        : null;

    /// <summary>The same again renews the first, and the longer time counts; only some kinds add up.</summary>
    public static Effect add(this Ground ground, Fighter target, BUFF_TYPE type, int turns, out bool isNew)
    {
        var same = target.effects.FindAll(effect => effect.type == type);
        isNew = same.Count < (DBC.buffs[type].stackable ? mostOfAKind : 1);
        var effect = isNew ? ground.create(type, turns) : same.MinBy(static effect => effect.duration)!;
        effect.duration = Math.Max(effect.duration, turns);
        // Of the turn that is running nothing is left for it.
        effect.hasExtra = ground.acting?.body == target.body && effect.row.countsAtEnd;
        if (isNew) target.effects.Add(effect);
        return effect;
    }

    public static void remove(this Ground ground, Fighter target, Effect effect)
    {
        if (!target.effects.Remove(effect)) return;
        effect.manner.end(ground, target, effect);
        ground.say(target, new EffectMark(MarkKind.lost, EffectChange.of(effect)));
    }

    /// <summary>Its time is over. Clients count too, so nobody tells them.</summary>
    public static void expire(this Ground ground, Fighter target, Effect effect)
    {
        if (target.effects.Remove(effect)) effect.manner.end(ground, target, effect);
    }

    /// <summary>Some effects stay longer, or go sooner.</summary>
    public static void prolong(this Ground ground, Fighter target, Predicate<Effect> concerns, int turns)
    {
        var changed = target.effects.FindAll(effect => concerns(effect) && !effect.row.noDuration);
        if (changed.Count == 0) return;
        ground.say(target, turns > 0 ? MarkKind.lengthened : MarkKind.shortened);
        foreach (var effect in changed)
        {
            effect.duration += turns;
            if (effect.duration > 0) ground.say(target, new EffectMark(MarkKind.changed, EffectChange.of(effect)));
            else ground.remove(target, effect);
        }
    }

    /// <summary>Nobody can push whose turn only time brings nearer.</summary>
    public static void push(this Ground ground, Fighter? caster, Fighter target, int percent, Finesse? finesse = null)
    {
        if (target.isSlowed)
        {
            ground.say(target, MarkKind.stuck);
            return;
        }
        if (percent < 0 && (target.isEnhanced(SPSUB_ENHANCE.SUBENH_IMMUNE_ATB_DECREASE_EFFECT) ? MarkKind.immune : ground.withstands(caster, target, finesse)) is { } reason)
        {
            ground.say(target, reason);
            return;
        }
        target.gauge = Math.Clamp(target.gauge + Fighter.fullGauge * percent / 100, 0, Fighter.fullGauge);
        ground.say(target, percent > 0 ? MarkKind.hastened : MarkKind.delayed);
    }
}
