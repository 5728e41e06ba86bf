/*
 * Works out what skills and lasting effects do, changes the fighters on the spot and returns
 * Outcome records that tell of it. A turn starts with beginTurn, which lets regrowth and burning
 * act and counts them down; strike then goes through the active effects of a skill, finds the
 * targets anew for each hit and passes them to hit, which attacks or heals and rolls for the extra
 * effects that apply carries out. Loss of HP goes through hurt and gain through heal, so limits
 * and credit are kept there. The daylight bonuses enter both the damage and the chance to resist,
 * so daylight has to be set before they are meant to count.
 */
using commdef;
using dbc;

namespace server.battle;

/// <summary>What skills and effects do to fighters.</summary>
sealed class Blows(Random random, Rules rules)
{
    const double betterSchool = 1.15, worseSchool = 0.85, glancing = 0.7, least = 0.95, spread = 0.1, toughness = 1.5;
    /// <summary>
    /// Here hundred is an int, so a product of ints loses its fraction when divided by it; where
    /// that matters, a factor is cast to double first.
    /// </summary>
    const int glancingChance = 30, leastResistance = 15, hundred = 100;

    /// <summary>
    /// Raised before use, so ids start at 1 and are unique among the effects made by this instance.
    /// </summary>
    int lastEffect;

    /// <summary>
    /// Until it is set, both of its bonuses are 0.
    /// </summary>
    public Daylight daylight;

    /// <summary>Regrowth and burning, before a fighter does anything.</summary>
    public IEnumerable<Outcome> beginTurn(Fighter fighter)
    {
        var outcomes = new List<Outcome>();
        // A copy, since effects that are over are removed inside the loop.
        foreach (var effect in fighter.effects.Where(static effect => effect.countsAtStart).ToList())
        {
            // A share of body.whole, not of maxHp: with 20000 and a value1 of 15 it is 3000.
            int points = fighter.body.whole * DBC.buffs[effect.type].value1 / hundred;
            // An earlier flame may have brought the fighter down; the remaining effects then
            // neither act nor count.
            if (!fighter.alive) break;
            if (effect.type == BUFF_TYPE.BUFF_HOT) outcomes.Add(heal(fighter, points, regrows: true));
            else
            {
                // The loss equals the points because burning passes by the shield. The caster may
                // be null; then nobody gets credit and the id is 0.
                hurt(effect.caster, fighter, points, points);
                outcomes.Add(new(fighter) { burn = (points, effect.caster?.id ?? 0), died = !fighter.alive });
            }
            // Counted only after it has acted, so an effect with one turn left still works this
            // time.
            if (effect.count()) fighter.effects.Remove(effect);
        }
        return outcomes;
    }

    /// <param name="points">What the client counts; some of them a shield may have taken.</param>
    static void hurt(Fighter? caster, Fighter target, int points, int lost)
    {
        // Credit is for the full points, even those that a shield took, but not for harm to one's
        // own camp.
        if (caster != null && caster.camp != target.camp) caster.damage += points;
        target.hp = Math.Max(0, target.hp - lost);
        // The nature hears of the real loss only, and after the HP have changed.
        target.nature.suffer(target, lost);
    }

    /// <summary>One list for each hit of the skill.</summary>
    /// <param name="standing">All on the same stage.</param>
    public List<IReadOnlyList<Outcome>> strike(Fighter caster, Move move, Fighter? chosen, Fighter[] standing)
    {
        var hits = new List<IReadOnlyList<Outcome>>();
        foreach (var effect in move.row.effects.Where(static effect => effect.isActive))
            for (int i = 0; i < Math.Max(1, effect.attackCount); i++)
            {
                var outcomes = new List<Outcome>();
                // Targets are looked up for each hit, so the fallen drop out and a random enemy is
                // drawn again.
                foreach (var target in targets(effect.target, caster, chosen, standing)) hit(caster, move, effect, target, outcomes);
                // Extra effects come with the last hit, and those for the caster only once.
                if (i == Math.Max(1, effect.attackCount) - 1)
                    foreach (var extra in effect.extraEffects.Where(extra => extra.effect == SPELL_EFFECT.SE_HEAL && effect.action == SPELL_ACTION.SA_ATTACK
                        && caster.alive))
                        outcomes.Add(heal(caster, raise(move, SPELL_LEVELUP_EFFECT.SLE_HEAL_BONUS_RATE100, caster.body.whole * (double)extra.param1 / hundred)));
                // Hits that reach nobody are left out. If the chosen enemy falls to the first of
                // three, the list can be shorter than attackCount.
                if (outcomes.Count > 0) hits.Add(outcomes);
            }
        return hits;
    }

    IEnumerable<Fighter> targets(SPELL_TARGET kind, Fighter caster, Fighter? chosen, Fighter[] standing)
    {
        Fighter[] allies = [.. standing.Where(other => other.alive && other.camp == caster.camp)],
            enemies = [.. standing.Where(other => other.alive && other.camp != caster.camp)];
        // The least HP go by share, not by number: 300 of 1000 comes before 200 of 500. ST_ENEMY
        // and ST_ALLY yield nobody if the chosen one is missing or has fallen.
        return kind switch
        {
            SPELL_TARGET.ST_SELF => [caster],
            SPELL_TARGET.ST_ALLY_ALL => allies,
            SPELL_TARGET.ST_ENEMY_ALL => enemies,
            SPELL_TARGET.ST_ENEMY_RANDOM => enemies.Length == 0 ? [] : [enemies[random.Next(enemies.Length)]],
            SPELL_TARGET.ST_ALLY_LEAST_HP => allies.OrderBy(static ally => (double)ally.hp / ally.maxHp).Take(1),
            SPELL_TARGET.ST_ENEMY or SPELL_TARGET.ST_ALLY => chosen is { alive: true } ? [chosen] : [],
            _ => throw new NotSupportedException($"No skill of this game aims at {kind}.")
        };
    }

    /// <summary>
    /// The main action comes first, so a target that it brings down gets no extra effects.
    /// </summary>
    void hit(Fighter caster, Move move, SkillEffect effect, Fighter target, List<Outcome> outcomes)
    {
        if (effect.action == SPELL_ACTION.SA_ATTACK) outcomes.Add(attack(caster, move, effect, target));
        else if (effect.action == SPELL_ACTION.SA_HEAL)
            outcomes.Add(heal(target, raise(move, SPELL_LEVELUP_EFFECT.SLE_HEAL_BONUS_RATE100,
                valueOf(effect.valueType, caster, target) * effect.valueParam1 / hundred)));
        foreach (var extra in effect.extraEffects)
        {
            if (!target.alive || extra.effect == SPELL_EFFECT.SE_NONE) continue;
            // Each extra effect is rolled for each target: a ratePct of 50 and a bonus of 20
            // succeed on 0 to 69, which is 70 percent.
            if (random.Next(hundred) >= extra.ratePct + move.bonus(SPELL_LEVELUP_EFFECT.SLE_EFFECT_TRIGGER_RATE100)) continue;
            if (apply(caster, move, effect, extra, target) is { } outcome) outcomes.Add(outcome);
        }
    }

    static double valueOf(SPELL_VALUE_TYPE type, Fighter caster, Fighter target) => type switch
    {
        SPELL_VALUE_TYPE.SV_ATTACK => caster.attack,
        SPELL_VALUE_TYPE.SV_DEFENSE => caster.defense,
        SPELL_VALUE_TYPE.SV_TARGET_MAX_HP => target.body.whole,
        SPELL_VALUE_TYPE.SV_CASTER_MAX_HP => caster.body.whole,
        _ => throw new NotSupportedException($"No skill of this game counts by {type}.")
    };

    /// <summary>
    /// Adds the percent that the skill has gained and cuts off the fraction: 333 with a bonus of 10
    /// becomes 366.
    /// </summary>
    static int raise(Move move, SPELL_LEVELUP_EFFECT by, double value) => (int)(value * (hundred + move.bonus(by)) / hundred);

    Outcome attack(Fighter caster, Move move, SkillEffect effect, Fighter target)
    {
        // Ends before anything is rolled or the shield is touched. The extra effects of the skill
        // are still tried in hit.
        if (target.has(BUFF_TYPE.BUFF_INVINCIBLE)) return new(target) { remarks = Remark.untouchable };
        int school = rules.advantage(caster, target);
        // The critical roll is only reached if the blow does not glance. With the worse school and
        // a critRate of 20, that leaves 70 percent of 20, so 14 percent.
        var kind = school < 0 && random.Next(hundred) < glancingChance ? HitKind.glancing : random.Next(hundred) < caster.critRate ? HitKind.critical : HitKind.normal;
        // An attack of 1000 at a valueParam1 of 200 gives 2000; a defense of 1000 leaves 1000 /
        // 2500 of it, 800, and a critical hit with a critDamage of 50 makes it 1200. Chance then
        // moves that between 95 and 105 percent.
        double points = valueOf(effect.valueType, caster, target) * effect.valueParam1 / hundred
            * (hundred + move.bonus(SPELL_LEVELUP_EFFECT.SLE_DAMAGE_BONUS_RATE100)) / hundred
            * (hundred + daylight.damageBonus) / hundred
            * 1000 / (1000 + toughness * target.defense)
            * (school > 0 ? betterSchool : school < 0 ? worseSchool : 1)
            * (kind == HitKind.critical ? 1 + caster.critDamage / (double)hundred : kind == HitKind.glancing ? glancing : 1)
            * (least + random.NextDouble() * spread);
        // Every attack that gets here does at least 1. A shield of 300 takes 300 of 500 points,
        // and 200 reach the HP.
        int damage = Math.Max(1, (int)points), absorbed = Math.Min(target.shield, damage);
        target.shield -= absorbed;
        hurt(caster, target, damage, damage - absorbed);
        // A shield that is used up goes, and pain wakes.
        var gone = target.effects.Where(e => e.type == BUFF_TYPE.DEBUFF_SLEEP && damage > absorbed || e.type == BUFF_TYPE.BUFF_SHIELD && target.shield == 0).ToList();
        return new(target)
        {
            hit = (damage, kind),
            died = !target.alive,
            remarks = absorbed > 0 ? Remark.shielded : Remark.none,
            changes = remove(target, gone)
        };
    }

    /// <summary>
    /// The HP stop at maxHp, but the outcome names all points: 300 for somebody at 900 of 1000 is
    /// told as 300.
    /// </summary>
    static Outcome heal(Fighter target, int points, bool regrows = false)
    {
        if (target.has(BUFF_TYPE.DEBUFF_PREVENT_HEAL)) return new(target) { remarks = Remark.healPrevented };
        target.hp = Math.Min(target.maxHp, target.hp + points);
        return regrows ? new(target) { regrowth = points } : new(target) { heal = points };
    }

    static List<EffectChange> remove(Fighter target, IEnumerable<Effect> effects)
    {
        // The changes are collected before anything is removed, since the argument may be a query
        // over the very list that shrinks.
        List<EffectChange> changes = [.. effects.Select(static effect => new EffectChange(effect, false, true, 0, false))];
        foreach (var change in changes) target.effects.Remove(change.effect);
        return changes;
    }

    /// <summary>
    /// Null means that there is nothing to tell. A case whose condition fails ends in the default
    /// too, so removing buffs from somebody without any costs no roll.
    /// </summary>
    Outcome? apply(Fighter caster, Move move, SkillEffect effect, SkillExtraEffect extra, Fighter target)
    {
        switch (extra.effect)
        {
            case SPELL_EFFECT.SE_APPLY_BUFF:
                return new(target) { changes = [add(caster, target, (BUFF_TYPE)extra.param1, extra.param2)] };
            case SPELL_EFFECT.SE_APPLY_SHIELD:
                int shield = raise(move, SPELL_LEVELUP_EFFECT.SLE_SHIELD_BONUS_RATE100, caster.body.whole * (double)extra.param1 / hundred);
                // Shields do not add up; the larger one stays. With 500 left, a new one of 300
                // changes only the turns.
                target.shield = Math.Max(target.shield, shield);
                return new(target) { changes = [add(caster, target, BUFF_TYPE.BUFF_SHIELD, extra.param2)] };
            case SPELL_EFFECT.SE_APPLY_DEBUFF:
                return withstands(caster, target) is { } reason ? new(target) { withstood = reason }
                    : new(target) { changes = [add(caster, target, (BUFF_TYPE)extra.param1, extra.param2)] };
            case SPELL_EFFECT.SE_REMOVE_BUFF when target.effects.Exists(static e => !e.harms):
                if (withstands(caster, target) is { } excuse) return new(target) { withstood = excuse };
                // New effects are added at the end of the list, so the oldest buffs go first, at
                // most param1 of them.
                var stripped = target.effects.Where(static e => !e.harms).Take(extra.param1).ToList();
                // The points belong to the fighter and not to the effect, so they would go on
                // absorbing after the buff is gone.
                if (stripped.Exists(static e => e.type == BUFF_TYPE.BUFF_SHIELD)) target.shield = 0;
                return new(target) { changes = remove(target, stripped), remarks = Remark.buffRemoved };
            case SPELL_EFFECT.SE_REMOVE_DEBUFF when target.effects.Exists(static e => e.harms):
                return new(target) { changes = remove(target, target.effects.Where(static e => e.harms).ToList()), remarks = Remark.debuffRemoved };
            case SPELL_EFFECT.SE_ADD_STEP:
                target.gauge = Math.Min(Fighter.fullGauge, target.gauge + Fighter.fullGauge * extra.param1 / hundred);
                return new(target) { gaugeRose = true };
            case SPELL_EFFECT.SE_REMOVE_STEP:
                if (withstands(caster, target) is { } refusal) return new(target) { withstood = refusal };
                target.gauge = Math.Max(0, target.gauge - Fighter.fullGauge * extra.param1 / hundred);
                return new(target) { gaugeRose = false };
            // With an attack this heals the caster instead; strike does that once for the last
            // hit, not for each target.
            case SPELL_EFFECT.SE_HEAL when effect.action != SPELL_ACTION.SA_ATTACK:
                return heal(target, raise(move, SPELL_LEVELUP_EFFECT.SLE_HEAL_BONUS_RATE100, caster.body.whole * (double)extra.param1 / hundred));
            default:
                return null;
        }
    }

    /// <summary>
    /// Null means that the effect gets through. Immunity needs no roll; otherwise a resistance of
    /// 60 against an accuracy of 20 and a daylight bonus of 10 resists in 30 percent, and never in
    /// less than leastResistance.
    /// </summary>
    Withstood? withstands(Fighter caster, Fighter target) =>
        target.has(BUFF_TYPE.BUFF_IMMUNE_DEBUFF) ? Withstood.immune
        : random.Next(hundred) < Math.Max(leastResistance, target.resistance - caster.accuracy - daylight.accuracyBonus) ? Withstood.resisted
        : null;

    /// <summary>A second one of a kind renews the first, if its kind does not add up.</summary>
    public EffectChange add(Fighter? caster, Fighter target, BUFF_TYPE type, int turns)
    {
        var known = DBC.buffs[type].stackable ? null : target.effects.Find(effect => effect.type == type);
        // A renewed effect keeps its id, its place in the list and its first caster.
        var effect = known ?? new Effect(++lastEffect, type, turns) { caster = caster };
        // Renewing never shortens: 3 turns left and 2 new ones stay 3.
        effect.duration = Math.Max(effect.duration, turns);
        effect.hasExtra = caster == target && effect.countsAtEnd;
        if (known == null) target.effects.Add(effect);
        return new(effect, known == null, false, effect.duration, effect.hasExtra);
    }
}
