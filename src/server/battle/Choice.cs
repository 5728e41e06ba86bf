/*
 * Finds a skill and somebody to use it on for a fighter without orders. First move picks the
 * skill, by the owner's settings if there are any and otherwise by its place in the list, and asks
 * isUseful or fits whether the moment is right; target then takes that move and looks for whom it
 * should reach. Nothing is kept here between calls, and near has to be gathered by the caller. The
 * order of the moves matters, because later ones are preferred and the first one is the way out
 * when nothing else fits.
 */
using commdef;
using dbc;
using pb_common;
using server.battle.deeds;

namespace server.battle;

/// <summary>How fighters decide when nobody tells them.</summary>
static class Choice
{
    const int needsHelp = 70, hundred = 100;

    /// <summary>
    /// The last skill that is ready and of use; the first one always is. Owners can say which they prefer, and when.
    /// </summary>
    /// <param name="near">All on its stage, and fallen friends who can return.</param>
    public static Move move(Fighter fighter, IReadOnlyCollection<Fighter> near)
    {
        bool possible(Move move) => move.ready && fighter.mayUse(move) && fighter.power >= move.row.requirePower;
        bool useful(Move move) => possible(move) && move.deeds.Any(row => isUseful(row, fighter, near));
        // What never has to rest can wait.
        Move? last(Predicate<Move> fits) => Array.FindLast(fighter.moves, move => move.row.cooldown > 0 && fits(move)) ?? Array.FindLast(fighter.moves, fits);
        // Three tries, each less strict: a useful skill that is not wasted on a single enemy, then
        // any useful one, then the first without a check. Each of the first two prefers skills
        // with a cooldown.
        if (fighter.settings.Count == 0) return last(move => useful(move) && !isForMany(move, fighter, near)) ?? last(useful) ?? fighter.moves[0];
        // A setting counts only for the stance that the fighter is in now. If it names a
        // situation, that replaces the question of use. A skill without a setting gets its number
        // less 1 as priority, so skill 3 counts as 2 and comes before skill 2 with a chosen
        // priority of 1.
        var wanted = from move in fighter.moves
                     let setting = fighter.settings.FirstOrDefault(setting => setting.Number == move.number && setting.Stance == fighter.vitals.stance)
                     where setting is not { Situation: > 0 } ? useful(move) : possible(move) && fits(fighter, setting, near)
                     // Until somebody chooses, later skills are used more eagerly.
                     orderby (int?)setting?.Priority ?? move.number - 1 descending, move.number descending
                     select move;
        return wanted.FirstOrDefault() ?? fighter.moves[0];
    }

    /// <summary>It strikes all enemies, and only one is left: there may be something better for him.</summary>
    static bool isForMany(Move move, Fighter fighter, IReadOnlyCollection<Fighter> near) =>
        move.number > 1 && move.deeds[0].target == SPELL_TARGET.ST_ENEMY_ALL && near.Count(other => other.alive && other.camp != fighter.camp) == 1;

    /// <summary>Whether it would change anything for anybody.</summary>
    static bool isUseful(SkillEffect row, Fighter fighter, IReadOnlyCollection<Fighter> near)
    {
        if (row.action == SPELL_ACTION.SA_ATTACK) return true;
        // If nobody is hurt enough, this does not rule the row out: its extra effects may still be
        // of use.
        if (row.action == SPELL_ACTION.SA_HEAL && isHurt(fighter.camp, needsHelp, near)) return true;
        if (row.target == SPELL_TARGET.ST_ALLY_CAN_RESURRECT) return near.Any(isFallen);
        bool helps = Aims.all[row.target].helps;
        // The comparison runs from left to right: same camp or not, and then whether that equals
        // helps. So it finds friends for a row that helps and enemies for any other.
        Fighter[] concerned = row.target == SPELL_TARGET.ST_SELF ? [fighter] : [.. near.Where(other => other.alive && other.camp == fighter.camp == helps)];
        return Array.Exists(row.extraEffects, extra => brings(extra, fighter.camp, concerned));
    }

    /// <summary>
    /// A shield is worth it only if nobody concerned has one yet, but another buff or debuff as
    /// soon as one of them lacks it.
    /// </summary>
    static bool brings(SkillExtraEffect extra, int camp, Fighter[] concerned) => extra.effect switch
    {
        SPELL_EFFECT.SE_NONE or SPELL_EFFECT.SE_EMBELLISH => false,
        SPELL_EFFECT.SE_HEAL => isHurt(camp, needsHelp, concerned),
        SPELL_EFFECT.SE_APPLY_SHIELD => !Array.Exists(concerned, static other => other.shield > 0 || other.body.halfShield > 0),
        SPELL_EFFECT.SE_APPLY_BUFF when (BUFF_TYPE)extra.param1 == BUFF_TYPE.BUFF_HOT => isHurt(camp, needsHelp, concerned),
        SPELL_EFFECT.SE_APPLY_BUFF or SPELL_EFFECT.SE_APPLY_DEBUFF or SPELL_EFFECT.SE_APPLY_SPECIAL_BUFF =>
            Array.Exists(concerned, other => !other.has((BUFF_TYPE)extra.param1)),
        SPELL_EFFECT.SE_REMOVE_DEBUFF or SPELL_EFFECT.SE_DECREASE_DEBUFF_DURATION => Array.Exists(concerned, static other => other.effects.Exists(static effect => effect.harms)),
        SPELL_EFFECT.SE_INCREASE_BUFF_DURATION => Array.Exists(concerned, static other => other.effects.Exists(static effect => effect.helps)),
        SPELL_EFFECT.SE_REMOVE_COOLDOWN => false,
        SPELL_EFFECT.SE_CHANGE_BAR => isHurt(camp, needsHelp, concerned),
        _ => true
    };

    /// <summary>
    /// The camp is not asked for, so near must not hold fallen enemies, or a revival would seem
    /// useful because of them.
    /// </summary>
    static bool isFallen(Fighter fighter) => !fighter.alive;

    /// <summary>
    /// Multiplied crosswise as long, so nothing is rounded or overflows. The limit itself is not
    /// hurt: at 70 percent, 699 of 1000 counts and 700 does not.
    /// </summary>
    static bool isHurt(int camp, int percent, IEnumerable<Fighter> near) =>
        near.Any(other => other.alive && other.camp == camp && other.hp * (long)hundred < other.maxHp * (long)percent);

    static bool fits(Fighter fighter, SpellAI setting, IReadOnlyCollection<Fighter> near)
    {
        // A setting that is missing from the table leaves row null and fits at any time.
        var row = DBC.skillSituations.GetValueOrDefault(setting.Situation);
        bool any(bool isFriend, Predicate<Fighter> fits) => near.Any(other => other.alive && other.camp == fighter.camp == isFriend && fits(other));
        return row?.situation switch
        {
            AI_SITUATION.AS_HP_LE => isHurt(fighter.camp, row.param[0], near),
            AI_SITUATION.AS_ALIVE_ENEMY_COUNT_GE => near.Count(other => other.alive && other.camp != fighter.camp) >= row.param[0],
            AI_SITUATION.AS_CAN_REVIVE => near.Any(isFallen),
            AI_SITUATION.AS_SELF_HP_LE => isHurt(fighter.camp, row.param[0], [fighter]),
            AI_SITUATION.AS_HAS_BUFF => any(false, static enemy => enemy.effects.Exists(static effect => effect.helps)),
            AI_SITUATION.AS_HAS_DEBUFF => any(true, static friend => friend.effects.Exists(static effect => effect.harms)),
            AI_SITUATION.AS_ATB_GE => any(false, enemy => enemy.gauge * hundred >= Fighter.fullGauge * (double)row.param[0]),
            null or AI_SITUATION.AS_ANY => true,
            _ => throw new NotSupportedException($"No monster of this game waits for {row.situation}.")
        };
    }

    /// <summary>Null for a skill that needs nobody chosen.</summary>
    /// <param name="wanted">Whom to attack or help, if possible.</param>
    public static Fighter? target(Ground ground, Fighter fighter, Move move, params ReadOnlySpan<int> wanted)
    {
        if (move.choice == SPELL_TARGET.ST_NONE) return null;
        // Null here too if nobody has fallen.
        if (move.choice == SPELL_TARGET.ST_ALLY_CAN_RESURRECT) return Aims.fallen(ground, fighter).FirstOrDefault();
        bool helps = Aims.all[move.choice].helps;
        var near = ground.around(fighter).Where(other => other.camp == fighter.camp == helps);
        var open = helps ? [.. near] : Aims.open(near);
        int frontLine = ground.rules.frontLine;
        // As long as an open enemy stands in the front line, those behind it cannot be chosen.
        // With a frontLine of 2 and enemies at 1 and 4, only the first remains.
        if (!helps && open.Exists(other => other.position <= frontLine)) open.RemoveAll(other => other.position > frontLine);
        // The first wanted id that is open wins; ids of others are passed over without a word.
        foreach (int id in wanted)
            if (open.Find(other => other.id == id) is { } chosen) return chosen;
        // The tuples compare from left to right, and the id settles ties, so the same state gives
        // the same choice. False comes before true, which puts invincible enemies last, and the
        // minus puts the best advantage first. If nobody is open, the result is null.
        return helps ? open.MinBy(static other => ((double)other.hp / other.maxHp, other.id))
            : open.MinBy(other => (other.has(BUFF_TYPE.BUFF_INVINCIBLE), -ground.rules.advantage(fighter, other), other.hp, other.id));
    }
}
