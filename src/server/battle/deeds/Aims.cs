using commdef;
using static commdef.SPELL_TARGET;

namespace server.battle.deeds;

/// <summary>Whom skills reach: one line for each kind of target, and whatever the server asks about it stands there.</summary>
static class Aims
{
    /// <param name="helps">It is meant for friends.</param>
    /// <param name="reach">Finds them. Who is chosen has been pointed out, or has set off a passive skill.</param>
    public sealed record Aim(bool helps, Func<Ground, Fighter, Fighter?, IReadOnlyList<Fighter>> reach)
    {
        /// <summary>Somebody has to say which one.</summary>
        public bool isChosen { get; init; }
    }

    public static readonly Dictionary<SPELL_TARGET, Aim> all = new()
    {
        [ST_SELF] = new(true, static (_, caster, _) => [caster]),
        [ST_TRIGGER_TARGET] = new(false, static (_, _, chosen) => chosen is { alive: true } ? [chosen] : []),
        [ST_ENEMY] = new(false, only) { isChosen = true },
        [ST_ENEMY_ALL] = new(false, enemies),
        [ST_ENEMY_RANDOM] = new(false, static (ground, caster, chosen) => enemies(ground, caster, chosen) is { Count: > 0 } all ? [ground.pick(all)] : []),
        [ST_ALLY] = new(true, only) { isChosen = true },
        [ST_ALLY_ALL] = new(true, allies),
        [ST_ALLY_LEAST_HP] = new(true, static (ground, caster, chosen) => weakest(allies(ground, caster, chosen))),
        [ST_ALLY_LEAST_HP_EXCEPT_SELF] = new(true, static (ground, caster, chosen) => weakest(allies(ground, caster, chosen).Where(ally => ally != caster))),
        [ST_ALLY_CAN_RESURRECT] = new(true, static (ground, caster, chosen) => chosen?.canReturn() == true ? [chosen] : [.. fallen(ground, caster).Take(1)]) { isChosen = true },
    };

    static IReadOnlyList<Fighter> only(Ground ground, Fighter caster, Fighter? chosen) => chosen is { alive: true, isAway: false } ? [chosen] : [];
    static IReadOnlyList<Fighter> allies(Ground ground, Fighter caster, Fighter? chosen) => [.. ground.around(caster).Where(other => other.camp == caster.camp)];
    static IReadOnlyList<Fighter> enemies(Ground ground, Fighter caster, Fighter? chosen) => [.. ground.around(caster).Where(other => other.camp != caster.camp)];
    static IReadOnlyList<Fighter> weakest(IEnumerable<Fighter> allies) => [.. allies.OrderBy(static ally => (double)ally.hp / ally.maxHp).Take(1)];

    /// <summary>Friends who can still return, the strongest first.</summary>
    public static IEnumerable<Fighter> fallen(Ground ground, Fighter caster) => ground.fighters
        .Where(other => other.camp == caster.camp && other.stage == caster.stage && other.canReturn())
        .OrderByDescending(static other => (other.star, other.level)).ThenBy(static other => other.id);

    /// <summary>
    /// Whom an enemy may point out: the loud before all others, and who hides only if all do. Players are offered the same by their clients.
    /// </summary>
    public static List<Fighter> open(IEnumerable<Fighter> enemies)
    {
        var all = enemies.Where(static enemy => enemy is { alive: true, isAway: false, isReserve: false }).ToList();
        var loud = all.FindAll(static enemy => enemy.has(BUFF_TYPE.BUFF_THREAT));
        if (loud.Count > 0) return loud;
        var seen = all.FindAll(static enemy => !enemy.has(BUFF_TYPE.BUFF_STEALTH));
        return seen.Count > 0 ? seen : all;
    }
}
