using commdef;
using pb_common;

namespace server.battle;

/// <summary>How fighters decide when nobody tells them.</summary>
static class Choice
{
    const int needsHelp = 70, hundred = 100;

    /// <summary>
    /// The last skill that is ready and of use; the first one always is. Owners can say which they prefer, and when.
    /// </summary>
    public static Move move(Fighter fighter, IReadOnlyCollection<Fighter> standing)
    {
        bool useful(Move move) => move.ready && (!move.heals || isHurt(fighter.camp, needsHelp, standing));
        if (fighter.settings.Count == 0) return Array.FindLast(fighter.moves, useful) ?? fighter.moves[0];
        var wanted = from move in fighter.moves
                     let setting = fighter.settings.FirstOrDefault(setting => setting.Number == move.number && setting.Stance == fighter.vitals.stance)
                     where setting is not { Situation: > 0 } ? useful(move) : move.ready && fits(fighter, setting, standing)
                     // Until somebody chooses, later skills are used more eagerly.
                     orderby (int?)setting?.Priority ?? move.number - 1 descending, move.number descending
                     select move;
        return wanted.FirstOrDefault() ?? fighter.moves[0];
    }

    static bool isHurt(int camp, int percent, IEnumerable<Fighter> standing) =>
        standing.Any(other => other.camp == camp && other.hp * (long)hundred < other.maxHp * (long)percent);

    static bool fits(Fighter fighter, SpellAI setting, IEnumerable<Fighter> standing)
    {
        var row = DBC.skillSituations.GetValueOrDefault(setting.Situation);
        return row?.situation switch
        {
            AI_SITUATION.AS_HP_LE => isHurt(fighter.camp, row.param[0], standing),
            AI_SITUATION.AS_ALIVE_ENEMY_COUNT_GE => standing.Count(other => other.camp != fighter.camp) >= row.param[0],
            null or AI_SITUATION.AS_ANY => true,
            _ => throw new NotSupportedException($"No monster of this game waits for {row.situation}.")
        };
    }

    /// <summary>Null for a skill that needs nobody chosen.</summary>
    /// <param name="wanted">Whom to attack or help, if possible.</param>
    public static Fighter? target(Fighter fighter, Move move, IEnumerable<Fighter> standing, Rules rules, params ReadOnlySpan<int> wanted)
    {
        if (move.choice == SPELL_TARGET.ST_NONE) return null;
        bool helps = move.choice == SPELL_TARGET.ST_ALLY;
        var open = standing.Where(other => other.camp == fighter.camp == helps).ToList();
        if (!helps && open.Exists(other => other.position <= rules.frontLine)) open.RemoveAll(other => other.position > rules.frontLine);
        foreach (int id in wanted)
            if (open.Find(other => other.id == id) is { } chosen) return chosen;
        return helps ? open.MinBy(static other => ((double)other.hp / other.maxHp, other.id))
            : open.MinBy(other => (-rules.advantage(fighter, other), other.hp, other.id));
    }
}
