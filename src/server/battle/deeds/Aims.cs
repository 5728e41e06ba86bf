using commdef;
using static commdef.SPELL_TARGET;

namespace server.battle.deeds;

/// <summary>Whom a skill reaches.</summary>
static class Aims
{
    /// <param name="chosen">Whom somebody has pointed out, or who has set off a passive skill.</param>
    public static IReadOnlyList<Fighter> of(Ground ground, SPELL_TARGET kind, Fighter caster, Fighter? chosen)
    {
        var near = ground.around(caster);
        List<Fighter> allies() => [.. near.Where(other => other.camp == caster.camp)];
        List<Fighter> enemies() => [.. near.Where(other => other.camp != caster.camp)];
        return kind switch
        {
            ST_SELF => [caster],
            ST_TRIGGER_TARGET => chosen is { alive: true } ? [chosen] : [],
            ST_ENEMY or ST_ALLY => chosen is { alive: true, isAway: false } ? [chosen] : [],
            ST_ALLY_ALL => allies(),
            ST_ENEMY_ALL => enemies(),
            ST_ENEMY_RANDOM => enemies() is { Count: > 0 } all ? [ground.pick(all)] : [],
            ST_ALLY_LEAST_HP => weakest(allies()),
            ST_ALLY_LEAST_HP_EXCEPT_SELF => weakest(allies().Where(ally => ally != caster)),
            ST_ALLY_CAN_RESURRECT => chosen?.canReturn() == true ? [chosen] : [.. fallen(ground, caster).Take(1)],
            _ => throw new NotSupportedException($"No skill of this game aims at {kind}.")
        };
    }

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
