using commdef;

namespace server.battle;

/// <summary>How fighters decide when nobody tells them.</summary>
static class Choice
{
    const int needsHelp = 70;

    /// <summary>The last skill that is ready and of use; the first one always is.</summary>
    public static Move move(Fighter fighter, IEnumerable<Fighter> standing)
    {
        bool hurt = standing.Any(other => other.camp == fighter.camp && other.hp * 100L < other.maxHp * (long)needsHelp);
        return fighter.moves.LastOrDefault(move => move.ready && (hurt || !move.heals)) ?? fighter.moves[0];
    }

    /// <summary>Null for a skill that needs nobody chosen.</summary>
    public static Fighter? target(Fighter fighter, Move move, IEnumerable<Fighter> standing, int wanted)
    {
        if (move.choice == SPELL_TARGET.ST_NONE) return null;
        bool helps = move.choice == SPELL_TARGET.ST_ALLY;
        var open = standing.Where(other => other.camp == fighter.camp == helps).ToList();
        return open.Find(other => other.id == wanted)
            ?? (helps ? open.MinBy(static other => ((double)other.hp / other.maxHp, other.id))
                : open.MinBy(other => (-Blows.advantage(fighter, other), other.hp, other.id)));
    }
}
