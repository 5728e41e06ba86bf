using commdef;
using pb_common;
using pb_kept;
using pb_siege;
using server.game;
using server.modules.battles;
using server.modules.gwar;
using Guild = server.game.Guild;
using Player = server.game.Player;

namespace server.modules.siege;

/// <summary>The teams with which members defend keeps of their guild. Each has a number of its own among those of its owner.</summary>
static class Defences
{
    public static IEnumerable<(int number, Team team)> of(Players players, long userId)
    {
        if (Residents.find(userId) is { } resident) return resident.daysAway > 0 ? [] : WarTeams.of(resident).Index().Select(static one => (one.Index + 1, one.Item));
        return players.open(userId) is { } player
            ? player.all<FormationInit>().Select(defence => (defence.Key, team: Formation.team(player, Formation.lineup(defence.Value.MonsterList))))
            .Where(static defence => defence.team.MemberCount > 0) : [];
    }

    /// <summary>Null if he has no such defence.</summary>
    public static Team? find(Players players, long userId, int number) => of(players, userId).FirstOrDefault(defence => defence.number == number).team;

    /// <summary>Members as a siege knows them, without those who are gone for good.</summary>
    public static IEnumerable<WarGuard> guards(Players players, IEnumerable<long> members) =>
        members.Select(member => players.about(member) is { } person ? guard(players, person) : null).OfType<WarGuard>();

    static WarGuard guard(Players players, Person person)
    {
        var defences = of(players, person.id).ToList();
        return WarGuard.CreateBuilder().SetUserId(person.id).SetName(person.name).SetLevel(person.level).SetTier(person.tier)
            .AddRangeTeam(defences.Select(static defence => defence.team)).AddRangeDefence(defences.Select(static defence => defence.number)).Build();
    }

    const int runeSlots = 6;

    /// <summary>As mates see it.</summary>
    public static FormationBrief.Builder show(int number, Team team) => FormationBrief.CreateBuilder().SetId(number)
        .AddRangeMonster(team.MemberList.Select(member => MonsterBrief.CreateBuilder()
        .SetPosition(member.Position).SetTemplate(member.Monster.Base.Template).SetStar(member.Monster.Star).SetLevel(member.Monster.Level)
        .SetTalentStar(member.Monster.TalentStar)
        // Nobody has to remind residents who have none yet.
        .SetHasEmptyRune(Residents.find(team.UserId) == null && member.Monster.RuneCount < runeSlots).Build()));

    public static IEnumerable<MonsterAlly> showWhole(Team team) => team.MemberList.Select(static member =>
    {
        var monster = member.Monster;
        return MonsterAlly.CreateBuilder().SetPosition(member.Position).SetBase(monster.Base).SetStar(monster.Star).SetLevel(monster.Level)
            .SetSoulLevel(monster.SoulLevel).SetTalentStar(monster.TalentStar)
            .AddRangeSpell(monster.SpellList).AddRangeRune(monster.RuneList).AddRangeRelic(monster.RelicList)
            .AddRangeTalentLevel(monster.TalentLevelList.Select(static talent => MonsterAlly.Types.TalentLevelEntry.CreateBuilder().SetKey(talent.Key)
                .SetValue(talent.Value).Build())).Build();
    });

    /// <summary>How often a defence has held and lost in all sieges of its guild, with the one that is on.</summary>
    public static (int held, int lost) record(Guild? guild, Siege? siege, long userId, int number)
    {
        var (held, lost) = siege == null || guild?.get<SiegeSeason>().IsOver == true ? default : siege.record(userId, number);
        var before = guild?.all<SiegeRecord>().find((int)userId)?.DefenceList.FirstOrDefault(defence => defence.Number == number);
        return before == null ? (held, lost) : (held + before.Held, lost + before.Lost);
    }

    /// <summary>A siege is over, and the next one will come. Those that were taken apart meanwhile are forgotten.</summary>
    public static void keepRecords(Guild guild, Siege siege, IEnumerable<WarGuard> guards)
    {
        foreach (var guard in guards.Where(guard => guild.officeOf(guard.UserId) != null))
            guild.all<SiegeRecord>().put((int)guard.UserId, SiegeRecord.CreateBuilder().AddRangeDefence(guard.DefenceList.Select(number =>
            {
                var (held, lost) = record(guild, siege, guard.UserId, number);
                return SiegeRecord.Types.Defence.CreateBuilder().SetNumber(number).SetHeld(held).SetLost(lost).Build();
            })).Build());
    }

    /// <summary>What the player's own client knows of them.</summary>
    public static IEnumerable<FormationInit> own(Player player) => player.all<FormationInit>().Select(static defence => defence.Value);

    public static bool contain(Player player, int monster) => own(player).Any(defence => defence.MonsterList.Any(member => member.MonsterId == monster));

    public static SIEGE_KEEP_LIMIT limitOf(Preset preset) => DBC.siegePresets[preset.Number].type;
}
