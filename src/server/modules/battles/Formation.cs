using commdef;
using pb_common;
using pb_kept;
using pb_monster;
using server.game;
using server.modules.monsters;
using Monster = pb_common.Monster;

namespace server.modules.battles;

/// <summary>The teams that a player sends into a battle.</summary>
static class Formation
{
    public static Lineup lineup(IEnumerable<FormationMonster> monsters, int leader = 1) => Lineup.CreateBuilder().SetLeader(leader).AddRangeMonster(monsters).Build();

    /// <param name="result">How the answer calls a wrong formation; what exactly is wrong goes with it.</param>
    /// <param name="most">How many monsters each team may have.</param>
    /// <param name="places">Among how many places they may choose, if there are more.</param>
    /// <param name="once">Whether each kind may come only once, in whatever team.</param>
    /// <param name="mayBorrow">Whether one of all may be lent.</param>
    public static void check(Player player, IReadOnlyList<Lineup> teams, int most, Enum result, int places = 0, bool once = false, bool mayBorrow = true)
    {
        places = Math.Max(most, places);
        var all = teams.SelectMany(static team => team.MonsterList).ToList();
        var (own, lent) = (all.FindAll(static member => member.MonsterId != 0), all.FindAll(static member => member.MonsterId == 0));
        bool any(Func<Lineup, bool> isWrong) => teams.Any(isWrong);
        FORMATION_ERROR fault =
            any(team => team.MonsterCount > most || !team.MonsterList.Any(static member => member.MonsterId != 0)) ? FORMATION_ERROR.FE_WRONG_MONSTER_COUNT
            : any(team => team.MonsterList.Any(member => member.Position < 1 || member.Position > places)) ? FORMATION_ERROR.FE_POSITION_INVALID
            : any(static team => team.MonsterList.DistinctBy(static member => member.Position).Count() < team.MonsterCount) ? FORMATION_ERROR.FE_POSITION_DUPLICATION
            : own.Exists(member => player.all<RawMonster>().find(member.MonsterId) == null) ? FORMATION_ERROR.FE_MONSTER_NOT_EXISTS
            : own.DistinctBy(static member => member.MonsterId).Count() < own.Count ? FORMATION_ERROR.FE_MONSTER_DUPLICATION
            : once && own.DistinctBy(member => player.all<RawMonster>().find(member.MonsterId)!.Base.Template).Count() < own.Count ? FORMATION_ERROR.FE_SAME_MONSTER
            : any(team => team.Leader < 0 || team.Leader > places) ? FORMATION_ERROR.FE_INVALID_LEADER_POSITION
            : lent.Count > 0 && !mayBorrow ? FORMATION_ERROR.FE_AID_NOT_ALLOWED
            : lent.Count > 1 ? FORMATION_ERROR.FE_AID_TOO_MUCH
            : lent is [var helper] ? aidFault(player, helper)
            : FORMATION_ERROR.FE_NONE;
        if (fault != FORMATION_ERROR.FE_NONE) throw new Refused(result, fault);
    }

    static FORMATION_ERROR aidFault(Player player, FormationMonster lent) => offer(player, lent) == null ? FriendAidModule.owns(lent.AidId)
        ? FriendAidModule.fault(player, lent.AidId) : GuildAidModule.fault(player, lent.AidId)
        : AidModule.find(player, lent.AidId) == null ? FORMATION_ERROR.FE_NPC_AID_USED_ALREADY : FORMATION_ERROR.FE_NONE;

    /// <summary>Whoever is lent for this battle has helped today.</summary>
    public static void useAid(Player player, IEnumerable<Lineup> teams)
    {
        if (teams.SelectMany(static team => team.MonsterList).FirstOrDefault(static member => member.MonsterId == 0) is not { } lent) return;
        if (offer(player, lent) is { } aid) AidModule.use(player, aid);
        else if (FriendAidModule.owns(lent.AidId)) FriendAidModule.use(player, lent.AidId);
        else GuildAidModule.use(player, lent.AidId);
    }

    static AidMonsterNpc? offer(Player player, FormationMonster lent) => AidModule.offers(player).FirstOrDefault(offer => offer.AidId == lent.AidId);

    /// <summary>The player's own monsters in it, as they are now.</summary>
    public static IEnumerable<RawMonster> own(Player player, IEnumerable<Lineup> teams) =>
        teams.SelectMany(static team => team.MonsterList).Select(member => player.all<RawMonster>().find(member.MonsterId)).OfType<RawMonster>();

    /// <summary>With everything that counts in a battle. A monster that has gone since is left out.</summary>
    public static Team team(Player player, Lineup lineup)
    {
        var team = techs(player).SetUserId(player.id).SetLeader(lineup.Leader);
        foreach (var place in lineup.MonsterList.OrderBy(static place => place.Position))
            if ((place.MonsterId == 0 ? borrowed(player, place)
                : player.all<RawMonster>().find(place.MonsterId) is { } own ? MonsterRecords.complete(player, own) : null) is { } monster)
                team.AddMember(member(place.Position, monster)
                    .AddRangeSpell(player.all<MonsterAI>().find(monster.Id) is { IsActive: true } settings ? settings.SpellList : []));
        return team.Build();
    }

    /// <summary>Of those who belong to nobody, but fight as players do: the first of them leads.</summary>
    public static Team team(IEnumerable<dbc.Enemy> enemies) => Team.CreateBuilder().SetLeader(1)
        .AddRangeMember(enemies.Where(static enemy => enemy.template != 0).Select(static (enemy, i) => member(i + 1, Monster.CreateBuilder()
            .SetBase(MonsterRecords.body(enemy.template)).SetStar(enemy.star).SetLevel(enemy.level).AddRangeSpell(MonsterRecords.spells(enemy.template)).Build()).Build())).Build();

    static Team.Builder techs(Player player)
    {
        var learned = player.get<pb_shop.S_INIT>();
        return Team.CreateBuilder().AddRangeArenatech(learned.ArenatechList).AddRangeGuildtech(learned.GuildtechList);
    }

    public static Member.Builder member(int position, Monster monster) => Member.CreateBuilder().SetPosition(position).SetMonster(monster);

    static Monster? borrowed(Player player, FormationMonster lent) => offer(player, lent) is not { } offered
        ? (FriendAidModule.owns(lent.AidId) ? FriendAidModule.borrowed(player, lent.AidId) : GuildAidModule.borrowed(player, lent.AidId))?.Build()
        : Monster.CreateBuilder().SetBase(offered.Base).SetStar(offered.Star).SetLevel(offered.Level).AddRangeSpell(offered.SpellList).Build();
}
