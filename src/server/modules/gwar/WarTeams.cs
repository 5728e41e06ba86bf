using dbc;
using pb_common;
using pb_guildwar;
using pb_kept;
using server.game;
using server.modules.battles;
using server.modules.monsters;
using Monster = pb_common.Monster;

namespace server.modules.gwar;

/// <summary>The two teams with which somebody defends his guild, one for each round.</summary>
static class WarTeams
{
    static int size => DBC.gwarConstants.battleMonsterMax;

    /// <summary>Null for somebody who has none.</summary>
    public static WarGuard? guard(Players players, long userId)
    {
        if (players.about(userId) is not { } person) return null;
        var teams = Residents.find(userId) is { } resident ? of(resident) : of(players.open(userId)!);
        return teams.Any(static team => team.MemberCount == 0) ? null
            : WarGuard.CreateBuilder().SetUserId(userId).SetName(person.name).SetLevel(person.level).SetTier(person.tier).AddRangeTeam(teams).Build();
    }

    /// <summary>The same question, for those who ask it every second.</summary>
    public static bool defends(Players players, long userId)
    {
        if (Residents.find(userId) is { } resident) return resident.daysAway == 0;
        if (players.open(userId) is not { } player) return false;
        var (defence, monsters) = (player.get<C_SET_DEFENSE>(), player.all<pb_monster.RawMonster>());
        return defence.Round1List.Any(member => monsters.find(member.MonsterId) != null) && defence.Round2List.Any(member => monsters.find(member.MonsterId) != null);
    }

    static Team[] of(Player player)
    {
        var defence = player.get<C_SET_DEFENSE>();
        return [Formation.team(player, Formation.lineup(defence.Round1List)), Formation.team(player, Formation.lineup(defence.Round2List))];
    }

    public static Team[] of(Resident resident) => [.. MonsterRecords.of(resident).Chunk(size).Take(2).Select(monsters => team(resident.id, monsters))];

    static Team team(long userId, IEnumerable<Monster> monsters) =>
        Team.CreateBuilder().SetUserId(userId).SetLeader(1).AddRangeMember(monsters.Select(static (monster, i) => Formation.member(i + 1, monster).Build())).Build();

    public static IEnumerable<int> kinds(Team team) => team.MemberList.Select(static member => member.Monster.Base.Template);

    /// <summary>As a rival sees it.</summary>
    public static IEnumerable<MonsterEnemy> show(Team team) => team.MemberList.Select(static member => MonsterEnemy.CreateBuilder()
        .SetPosition(member.Position).SetTemplate(member.Monster.Base.Template).SetStar(member.Monster.Star).SetLevel(member.Monster.Level)
        .SetTalentStar(member.Monster.TalentStar).Build());

    /// <summary>As a mate sees it: with all that the monsters wear and have learned.</summary>
    public static IEnumerable<WarriorMonster> showWhole(Team team) => team.MemberList.Select(static member =>
    {
        var monster = member.Monster;
        return WarriorMonster.CreateBuilder().SetPosition(member.Position).SetMonsterTemplate(monster.Base.Template)
            .SetPhysiqueHp(monster.Base.PhysiqueHp).SetPhysiqueDefense(monster.Base.PhysiqueDefense).SetPhysiqueAttack(monster.Base.PhysiqueAttack)
            .SetStar(monster.Star).SetLevel(monster.Level).SetTalentStar(monster.TalentStar).AddRangeSpell(monster.SpellList).AddRangeRune(monster.RuneList)
            .AddRangeRelic(monster.RelicList)
            .AddRangeTalentLevel(monster.TalentLevelList.Select(static talent => WarriorMonster.Types.TalentLevelEntry.CreateBuilder().SetKey(talent.Key)
                .SetValue(talent.Value).Build())).Build();
    });
}
