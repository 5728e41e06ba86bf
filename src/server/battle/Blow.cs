/*
 * Carries one damage from the caster's strength to the target's HP and settles what follows from
 * it. Its land method lets the effects of both sides react, rolls the kind of blow and multiplies
 * out its strength; hit then lets the target's effects take their part, lowers the HP and deals
 * with falls, shares for others, leech and reflection. Manners get the blow itself as argument, so
 * what one of them changes in escape, damage or left is what the next one and the final steps see.
 * Nothing resets these fields, so an instance is good for one call of land.
 */
using commdef;
using dbc;
using server.battle.deeds;
using server.battle.effects;

namespace server.battle;

/// <summary>One damage on its way: from the strength behind it, past all that may change it, to the HP of its target.</summary>
/// <param name="share">How much of its usual strength it has, in percent.</param>
/// <param name="skillCount">Tells the skills of a battle apart.</param>
sealed class Blow(Ground ground, Fighter caster, Fighter target, Finesse finesse, int share, int skillCount)
{
    const double betterSchool = 1.15, worseSchool = 0.85, glancing = 0.7, spread = 0.1, toughness = 1.45;
    const int glancingChance = 30;
    /// <summary>
    /// A double, so that the percentages below divide without losing their fractions.
    /// </summary>
    const double hundred = 100;

    /// <summary>What stands between a blow and the HP: these come last, in this order.</summary>
    static readonly BUFF_TYPE[] defences = [BUFF_TYPE.BUFF_GUARD, BUFF_TYPE.SPBUFF_DMGLINK, BUFF_TYPE.SPBUFF_PARTIAL_SHIELD, BUFF_TYPE.BUFF_SHIELD];

    readonly List<(Fighter fighter, int points, MarkKind kind)> passed = [];
    readonly List<Effect> broken = [];

    public Ground ground { get; } = ground;
    public Fighter caster { get; } = caster;
    public Fighter target { get; } = target;
    public Finesse finesse { get; } = finesse;
    public int skillCount { get; } = skillCount;

    /// <summary>Why it hits nobody; null if it does.</summary>
    public MarkKind? escape;
    /// <summary>What it is worth for the target, and what is left of that for its HP.</summary>
    public int damage, left;
    public bool isEscorted;
    int absorbed;

    /// <summary>
    /// True only if this very call makes the blow miss. It has to come before land looks at escape,
    /// since nothing reads that field afterwards.
    /// </summary>
    public bool dodge()
    {
        if (escape != null || finesse.neverMisses) return false;
        if (target.has(BUFF_TYPE.DEBUFF_ENSNARE))
        {
            ground.say(target, MarkKind.stuck);
            return false;
        }
        escape = MarkKind.dodged;
        return true;
    }

    /// <summary>
    /// Lowers left but not damage, so absorbed points still count for the marks, the credit and the
    /// leech. With 500 in both, absorb(200) leaves 500 and 300, while soften(200) leaves 300 and
    /// 300. Nothing is clamped here: the caller must not take more than is left.
    /// </summary>
    public int absorb(int points)
    {
        (absorbed, left) = (absorbed + points, left - points);
        return points;
    }

    /// <summary>
    /// The effect stays with the target until the HP are taken and the fall is checked.
    /// </summary>
    public void breaks(Effect effect) => broken.Add(effect);

    public void soften(int points) => (damage, left) = (damage - points, left - points);

    /// <summary>Somebody else takes it. Nothing is passed on twice.</summary>
    public void pass(Fighter other, int points, MarkKind kind) => passed.Add((other, points, kind));

    /// <summary>A part of the damage comes back when the skill is over.</summary>
    public void giveBack(int percent) => ground.giveBack(target, caster, (int)(damage * percent / hundred));

    public void land(SkillEffect row, Move move)
    {
        // Both loops run over copies, because a manner may add or remove effects while it reacts.
        foreach (var effect in caster.effects.ToArray()) effect.manner.strike(this, effect);
        foreach (var effect in target.effects.ToArray()) effect.manner.meet(this, effect);
        if (escape is { } way)
        {
            ground.say(target, way);
            return;
        }
        int school = ground.rules.advantage(caster, target);
        // Glancing is rolled first, and only from the worse school; a critical hit gets its roll
        // only when that fails. A blow that never misses cannot glance, but still suffers from
        // worseSchool below.
        var kind = !finesse.neverMisses && school < 0 && ground.chance(glancingChance) ? MarkKind.glancing
            : ground.chance(caster.critRate + finesse.crit) && !target.has(BUFF_TYPE.BUFF_PREVENT_CRIT) ? MarkKind.critical : MarkKind.struck;
        // Strength 1000 at full share against a defense of 1000 keeps 1000 / 2450 of itself, and
        // 1.15 for the better school makes it about 469, if no other factor changes it.
        double points = Formulas.value(row, caster, target) * share / hundred
            * (hundred + move.bonus(SPELL_LEVELUP_EFFECT.SLE_DAMAGE_BONUS_RATE100)) / hundred
            * (hundred + finesse.more(target)) / hundred
            * (hundred + ground.daylight.damageBonus) / hundred
            * (hundred + caster.gear.against(target.template.school)) / hundred
            * (hundred - target.gear.coverFrom(caster.template.school)) / hundred
            * (finesse.ignoresDefence ? 1 : 1000 / (1000 + toughness * target.defense))
            * (school > 0 ? betterSchool : school < 0 ? worseSchool : 1)
            * (kind == MarkKind.critical ? (hundred + Math.Max(0, caster.critDamage - target.gear[RELIC_AFFIX_TYPE.RAT_RECEIVE_LESS_CRIT_DMG])) / hundred
                : kind == MarkKind.glancing ? glancing : 1)
            * target.softness / hundred
            * ground.spread(spread);
        // The fixed block comes off after all percentages, and 1 point remains even if it is
        // larger: 50 points against a block of 80 do 1.
        hit(Math.Max(1, (int)points - target.gear[RELIC_AFFIX_TYPE.RAT_BLOCK_FIXED_DAMAGE]), kind);
    }

    void hit(int points, MarkKind kind)
    {
        // The extra damage depends on share but on none of the factors in land. The HP are noted
        // now because outright needs them as they were before the loss.
        int extra = (int)(finesse.extra(caster, target) * share / hundred), before = target.hp;
        damage = left = points + extra;
        // IndexOf gives -1 for types that are not in defences, so these effects act first, in
        // their own order, and the defences after them.
        foreach (var effect in target.effects.OrderBy(static effect => Array.IndexOf(defences, effect.type)))
            if (!(finesse.ignoresShields && effect.manner is Shield or HalfShield)) effect.manner.suffer(this, effect);
        // Has to be asked before lose changes the HP on which the answer depends.
        bool isEndured = Lives.endures(target, left);
        int lost = ground.lose(target, left);
        Lives.credit(caster, target, damage);

        if (absorbed > 0) ground.say(target, MarkKind.shielded);
        // Softening can push damage below extra; without this limit the main mark would show
        // negative points.
        extra = Math.Min(extra, damage);
        ground.say(target, new PointsMark(kind, damage - extra, isPiercing: finesse.ignoresDefence));
        if (extra > 0) ground.say(target, new PointsMark(MarkKind.extra, extra));
        if (isEndured) ground.say(target, MarkKind.endured);
        // Against weaker ones it would be nothing to talk about.
        bool outright = kind == MarkKind.critical && !target.alive && before == target.maxHp && target.level >= caster.level;
        ground.checkFall(target, caster, finesse.forGood);
        if (outright && target.isDown) ground.say(target, MarkKind.outright);
        if (isEscorted) ground.say(target, MarkKind.escorted);
        foreach (var effect in broken) ground.remove(target, effect);
        // A blow that cost no HP, such as one fully absorbed, is not felt.
        if (lost > 0 && target.alive)
            foreach (var effect in target.effects.ToArray()) effect.manner.feel(this, effect);
        foreach (var (fighter, part, way) in passed) passOn(fighter, part, way);
        drink();
        ground.giveBack(target, caster, target.gear[RELIC_AFFIX_TYPE.RAT_REFLECT_FIXED_DAMAGE]);
        if (!finesse.ignoresPassives) ground.happens(SPELL_OCCASION.SPO_AFTER_TAKE_DAMAGE, target, caster, damage);
    }

    void passOn(Fighter other, int points, MarkKind kind)
    {
        if (!other.alive || points < 1) return;
        ground.hurt(other, points, kind, caster);
        ground.checkFall(other, caster);
    }

    /// <summary>
    /// Counts from the whole damage, absorbed points included. With 1000 damage, 20 percent leech
    /// and 50 percent enhancement it heals 1000 * 20 * 150 / 100 / 100 = 300.
    /// </summary>
    void drink()
    {
        int percent = finesse.leech + caster.gear[RUNE_SET_ATTR.RSA_LEECH_RATE100];
        if (percent > 0 && caster.alive)
            ground.heal(caster, damage * percent * (hundred + caster.gear[RELIC_AFFIX_TYPE.RAT_LEECH_ENHANCE_RATE100]) / hundred / hundred, MarkKind.drunk);
    }
}
