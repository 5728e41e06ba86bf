/*
 * Carries out what rows of skills do beside their blow or healing. Deed.happen checks isDeed, life
 * and chance, then picks the entry by the kind of effect and hands it the deed and the extra;
 * Deed.drink does so for healing within a blow. Entries return nothing: they act through the
 * deed's ground, or change fighters and moves directly and then have the ground say or see it.
 * Counters, invited friends and summons are only noted in lists of the ground here. What harms an
 * enemy's effects or cooldowns passes through against first.
 */
using commdef;
using dbc;
using server.battle.effects;
using static commdef.SPELL_EFFECT;

namespace server.battle.deeds;

/// <summary>What skills can do beside striking and healing: one line for each kind.</summary>
static class Deeds
{
    const int hundred = 100;

    /// <summary>
    /// Deed.happen looks up the kind without a fallback, so one that isDeed lets through and that
    /// has no line here throws. Raising and lowering share a method and differ only in the sign of
    /// param1.
    /// </summary>
    public static readonly Dictionary<SPELL_EFFECT, Action<Deed, SkillExtraEffect>> all = new()
    {
        [SE_APPLY_BUFF] = static (deed, extra) => give(deed, (BUFF_TYPE)extra.param1, extra.param2),
        [SE_APPLY_SHIELD] = shield,
        [SE_APPLY_DEBUFF] = burden,
        [SE_APPLY_SPECIAL_BUFF] = static (deed, extra) => give(deed, (BUFF_TYPE)extra.param1, extra.param2),
        [SE_REMOVE_BUFF] = strip,
        [SE_REMOVE_DEBUFF] = wash,
        [SE_ACTIVE_BUFF] = setOff,
        [SE_INCREASE_BUFF_DURATION] = static (deed, extra) => deed.ground.prolong(deed.target, static effect => effect.helps, extra.param1),
        [SE_DECREASE_DEBUFF_DURATION] = static (deed, extra) => deed.ground.prolong(deed.target, static effect => effect.harms, -extra.param1),
        [SE_INCREASE_DEBUFF_DURATION] = static (deed, extra) => spoil(deed, static effect => effect.harms, extra.param1),
        [SE_DECREASE_BUFF_DURATION] = static (deed, extra) => spoil(deed, static effect => effect.helps, -extra.param1),
        [SE_ADD_STEP] = static (deed, extra) => deed.ground.push(deed.caster, deed.target, extra.param1),
        [SE_REMOVE_STEP] = static (deed, extra) => deed.ground.push(deed.caster, deed.target, -extra.param1, deed.finesse),
        [SE_HEAL] = static (deed, extra) => deed.ground.heal(deed.target, deed.raise(SPELL_LEVELUP_EFFECT.SLE_HEAL_BONUS_RATE100, deed.ofCaster(extra.param1))),
        [SE_REMOVE_HP] = wear,
        [SE_CHANGE_BAR] = share,
        [SE_RESURRECT] = static (deed, extra) => deed.ground.wake(deed.target, extra.param1, deed.caster, deed.move.template),
        [SE_COUNTER] = static (deed, _) => deed.ground.answers.Add((deed.caster, false)),
        [SE_REFLECT_DAMAGE] = static (deed, extra) => deed.ground.giveBack(deed.caster, deed.target, deed.points * extra.param1 / hundred),
        [SE_COMBINE_ATTACK] = invite,
        [SE_ADD_COOLDOWN] = static (deed, extra) => against(deed, () => delay(deed, extra.param1)),
        [SE_REMOVE_COOLDOWN] = hurry,
        [SE_ADD_STACK] = stack,
        [SE_GAIN_TURN] = again,
        [SE_APPOINTED_SUMMON] = static (deed, extra) => deed.ground.saplings.Add((deed.about!, extra.param1)),
        [SE_SWITCH_STANCE] = static (deed, _) => turn(deed),
        [SE_CHANGE_POWER] = static (deed, extra) => power(deed, deed.caster.power + extra.param1),
    };

    /// <summary>The others say how a blow lands, or hold all the time.</summary>
    public static bool isDeed(SkillExtraEffect extra) => extra.effect is not SE_NONE and not SE_EMBELLISH and not SE_PASSIVE_ENHANCE and not SE_CHANGE_DICE;

    /// <summary>
    /// The result can be null, so whoever goes on to change the effect, as burden does, has to
    /// check it first.
    /// </summary>
    static Effect? give(Deed deed, BUFF_TYPE type, int turns) => deed.ground.give(deed.caster, deed.target, type, turns, deed.move.template, deed.finesse);

    /// <summary>What an enemy does not want may fail.</summary>
    static void against(Deed deed, Action what)
    {
        // A reason from withstands is told on the target and the action never runs; null lets it
        // run.
        if (deed.ground.withstands(deed.caster, deed.target, deed.finesse) is { } reason) deed.ground.say(deed.target, reason);
        else what();
    }

    static void spoil(Deed deed, Predicate<Effect> concerns, int turns)
    {
        // Looked at before against, so a target with nothing to prolong or shorten is not asked to
        // resist and gets no mark.
        if (deed.target.effects.Exists(concerns)) against(deed, () => deed.ground.prolong(deed.target, concerns, turns));
    }

    static void shield(Deed deed, SkillExtraEffect extra)
    {
        // The kind of shield changes only the flag for cover; the points are reckoned the same way
        // for both.
        bool isHalf = (SPSUB_APPLY_SHIELD)extra.subEffect == SPSUB_APPLY_SHIELD.SUBAS_PARTIAL_SHIELD_BY_CASTER_MAXHP;
        int points = deed.raise(SPELL_LEVELUP_EFFECT.SLE_SHIELD_BONUS_RATE100, deed.ofCaster(extra.param1));
        // The gear's bonus comes on top of the skill's own, and fractions are cut off. A caster
        // with 10000 HP and param1 20 gets 2000 points at full share without level bonus; 15 from
        // gear makes that 2300.
        deed.ground.cover(deed.caster, deed.target, points * (hundred + deed.caster.gear[RELIC_AFFIX_TYPE.RAT_BUFF_ENHANCE_SHIELD]) / hundred, extra.param2, isHalf,
            deed.move.template);
    }

    static void burden(Deed deed, SkillExtraEffect extra)
    {
        // The sub-effect decides what param1 means: for a bomb it is a percentage of the caster's
        // attack, otherwise the type of the debuff.
        bool ticks = (SPSUB_APPLY_DEBUFF)extra.subEffect == SPSUB_APPLY_DEBUFF.SUBAD_APPLY_BOMB_BY_ATTACK;
        // The bomb's worth is fixed now from the present attack: 1500 with param1 80 gives 1200.
        // Without an effect there is nothing to set.
        if (give(deed, ticks ? BUFF_TYPE.DEBUFF_BOMB : (BUFF_TYPE)extra.param1, extra.param2) is { } effect && ticks)
            effect.worth = (int)(deed.caster.attack * extra.param1 / hundred);
    }

    /// <summary>The oldest go first. A thief keeps them, with the turns that are left.</summary>
    static void strip(Deed deed, SkillExtraEffect extra)
    {
        // A list of its own, because removing changes the target's effects. At most param1 are
        // taken, in the order in which they stand there.
        var taken = deed.target.effects.Where(static effect => effect.helps).Take(extra.param1).ToList();
        if (taken.Count == 0) return;
        against(deed, () =>
        {
            deed.ground.say(deed.target, MarkKind.buffsLost);
            // The shield's points are read before anything is removed, since the thief's new
            // shield is made from what the target had left.
            var kept = taken.ConvertAll(effect => (effect, shield: effect.type == BUFF_TYPE.BUFF_SHIELD ? deed.target.shield : 0));
            foreach (var effect in taken) deed.ground.remove(deed.target, effect);
            if ((SPSUB_REMOVE_BUFF)extra.subEffect != SPSUB_REMOVE_BUFF.SUBRB_SNATCH) return;
            foreach (var (effect, shield) in kept)
                if (shield > 0) deed.ground.cover(deed.caster, deed.caster, shield, effect.duration, isHalf: false, deed.move.template);
                else deed.ground.give(deed.caster, deed.caster, effect.type, effect.duration, deed.move.template);
        });
    }

    static void wash(Deed deed, SkillExtraEffect extra)
    {
        // All harmful effects go, whatever param1 says, and against is not asked. FindAll copies
        // them, so they can be removed in the loop.
        var gone = deed.target.effects.FindAll(static effect => effect.harms);
        if (gone.Count == 0) return;
        deed.ground.say(deed.target, MarkKind.debuffsLost);
        foreach (var effect in gone) deed.ground.remove(deed.target, effect);
    }

    static void setOff(Deed deed, SkillExtraEffect extra)
    {
        foreach (var effect in deed.target.effects.FindAll(static effect => effect.type == BUFF_TYPE.DEBUFF_BOMB))
        {
            // It explodes while still on the target, and only then is taken off. The loop runs
            // over a copy, so the removal does not disturb it.
            Ticking.explode(deed.ground, deed.target, effect);
            deed.ground.remove(deed.target, effect);
        }
    }

    static void wear(Deed deed, SkillExtraEffect extra)
    {
        // A percentage of the HP left, but never of more than body.whole: 900 left of a whole 1000
        // with param1 15 costs 135. The long keeps large HP from overflowing before the division.
        int points = (int)(Math.Min(deed.target.hp, deed.target.body.whole) * (long)extra.param1 / hundred);
        if (points < 1) return;
        deed.ground.hurt(deed.target, points, MarkKind.extra, deed.caster);
        // The fall is checked separately, once the points are gone.
        deed.ground.checkFall(deed.target, deed.caster);
    }

    /// <summary>All of the side end up with the same part of their HP. It is done as soon as the first one is reached.</summary>
    static void share(Deed deed, SkillExtraEffect extra)
    {
        // The row meets each ally with a deed of its own, but only the one for the first in this
        // list goes on. Otherwise the values already rounded down would be averaged again.
        var allies = deed.ground.around(deed.caster).Where(ally => ally.camp == deed.caster.camp).ToList();
        if (deed.target != allies[0]) return;
        // The mean of the parts, not of the points: 100 of 1000 and 1800 of 2000 are 0.1 and 0.9,
        // so both go to 0.5, which is 500 and 1000.
        double part = allies.Sum(static ally => (double)ally.hp / ally.mostHp) / allies.Count;
        foreach (var ally in allies)
        {
            // At least 1, so that rounding down fells nobody. Who gains gets a mark with the
            // difference; who loses is only looked at again.
            int before = ally.hp, now = Math.Max(1, (int)(ally.mostHp * part));
            if (now == before) continue;
            ally.hp = now;
            if (now > before) deed.ground.say(ally, new PointsMark(MarkKind.healed, now - before));
            else deed.ground.see(ally);
        }
    }

    /// <summary>The strongest friend who can act comes along.</summary>
    static void invite(Deed deed, SkillExtraEffect extra)
    {
        // With equal attack the lowest id wins. If nobody can act, MaxBy gives null and nothing is
        // added; if the strongest is already invited, no other takes the place.
        if (deed.ground.around(deed.caster).Where(ally => ally.camp == deed.caster.camp && ally != deed.caster && !ally.misses)
            .MaxBy(static ally => (ally.attack, -ally.id)) is { } friend && !deed.ground.friends.Contains(friend)) deed.ground.friends.Add(friend);
    }

    static void delay(Deed deed, int turns)
    {
        // Skills that are ready count too: a cooldown of 0 becomes 2 with two turns more. Nothing
        // here holds it to maxCooldown.
        var skills = deed.target.moves.Where(static move => move.maxCooldown > 0 && !move.row.isPassive).ToList();
        if (skills.Count == 0) return;
        deed.ground.say(deed.target, MarkKind.cooldownsRaised);
        foreach (var move in skills) wait(deed, move, move.cooldown + turns);
    }

    static void hurry(Deed deed, SkillExtraEffect extra)
    {
        var cooling = deed.target.moves.Where(static move => move.cooldown > 0).ToList();
        if (cooling.Count == 0) return;
        deed.ground.say(deed.target, MarkKind.cooldownsLowered);
        // Only one cooling skill is picked, while delay touches all that have a cooldown. It stops
        // at 0: 1 less 2 stays 0.
        var one = deed.ground.pick(cooling);
        wait(deed, one, Math.Max(0, one.cooldown - extra.param1));
    }

    static void wait(Deed deed, Move move, int turns)
    {
        move.cooldown = turns;
        // The mark carries the new cooldown itself, not the difference.
        deed.ground.say(deed.target, new RestMark(move.number, turns));
    }

    static void stack(Deed deed, SkillExtraEffect extra)
    {
        // The count belongs to the move and outlasts this deed. Occasions.holds compares it with a
        // trigger's limit, so a change here can open or close passive skills.
        deed.move.stacks += extra.param1;
        deed.ground.say(deed.caster, new StackMark(deed.move.number, deed.move.stacks));
    }

    /// <summary>What has gathered for it is used up.</summary>
    static void again(Deed deed, SkillExtraEffect extra)
    {
        (deed.target.extraTurns, deed.target.gauge) = (1, Fighter.fullGauge);
        // extraTurns is set to 1, not counted up, so two gains before the next turn still give
        // one. Turns.next puts its owner first, and Turns.begin clears it.
        deed.ground.say(deed.target, MarkKind.extraTurn);
        if (deed.caster.power > 0) power(deed, 0);
    }

    static void turn(Deed deed)
    {
        // The new shape is told only if switchStance says that something changed.
        if (deed.target.switchStance()) deed.ground.sayShape(deed.target);
    }

    static void power(Deed deed, int value)
    {
        // Callers pass the new total, not a difference. With a maxPoint of 5, 4 and 2 more end at
        // 5; a template without a row in monsterPowers has no upper limit.
        deed.caster.power = Math.Min(value, DBC.monsterPowers.GetValueOrDefault(deed.caster.template.id)?.maxPoint ?? value);
        deed.ground.see(deed.caster);
    }
}
