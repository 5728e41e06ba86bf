using commdef;
using pb_common;
using pb_monster;
using server.game;
using server.modules.monsters;
using Monster = pb_common.Monster;

namespace server.modules.battles;

/// <summary>The team that a player sends into a battle.</summary>
static class Formation
{
    /// <param name="result">How the answer calls a wrong formation; what exactly is wrong goes with it.</param>
    public static void check(Player player, IReadOnlyList<FormationMonster> team, int most, Enum result)
    {
        FORMATION_ERROR fault =
            team.Count > most || !team.Any(static member => member.MonsterId != 0) ? FORMATION_ERROR.FE_WRONG_MONSTER_COUNT
            : team.Any(member => member.Position < 1 || member.Position > most) ? FORMATION_ERROR.FE_POSITION_INVALID
            : team.DistinctBy(static member => member.Position).Count() < team.Count ? FORMATION_ERROR.FE_POSITION_DUPLICATION
            : team.Any(member => member.MonsterId != 0 && player.all<RawMonster>().find(member.MonsterId) == null) ? FORMATION_ERROR.FE_MONSTER_NOT_EXISTS
            : team.Where(static member => member.MonsterId != 0).GroupBy(static member => member.MonsterId).Any(static same => same.Count() > 1) ? FORMATION_ERROR.FE_MONSTER_DUPLICATION
            : team.Count(static member => member.MonsterId == 0) > 1 ? FORMATION_ERROR.FE_AID_TOO_MUCH
            : team.Any(member => member.MonsterId == 0 && AidModule.find(player, member.AidId) == null) ? FORMATION_ERROR.FE_NPC_AID_USED_ALREADY
            : FORMATION_ERROR.FE_NONE;
        if (fault != FORMATION_ERROR.FE_NONE) throw new Refused(result, fault);
    }

    /// <summary>The lent monster of a team; null for most.</summary>
    public static AidMonsterNpc? aid(Player player, IReadOnlyList<FormationMonster> team) =>
        team.FirstOrDefault(static member => member.MonsterId == 0) is { } lent ? AidModule.offers(player).FirstOrDefault(offer => offer.AidId == lent.AidId) : null;

    /// <summary>By position. A monster that has gone since is left out; a lent one has no number.</summary>
    public static List<(int position, Monster monster)> members(Player player, IReadOnlyList<FormationMonster> team) =>
        [.. from member in team
            orderby member.Position
            let monster = member.MonsterId == 0 ? borrowed(aid(player, team)) : player.all<RawMonster>().find(member.MonsterId) is { } own ? MonsterRecords.complete(player, own) : null
            where monster != null
            select (member.Position, monster)];

    static Monster? borrowed(AidMonsterNpc? offer) => offer == null ? null
        : Monster.CreateBuilder().SetBase(offer.Base).SetStar(offer.Star).SetLevel(offer.Level).AddRangeSpell(offer.SpellList).Build();
}
