using commdef;
using dbc;
using pb_kept;
using protocol;
using server.game;
using server.modules.battles;
using server.modules.monsters;
using Battle = server.battle.Battle;
using Monster = pb_common.Monster;

namespace server.modules.clears;

/// <summary>
/// How residents have cleared stages: whoever wins there with his own monsters has done it lately. Nothing of it is stored, for the
/// same battle can be fought again. It takes a while to find out, so it is remembered for the day.
/// </summary>
sealed class ResidentClears(IEnumerable<Expedition> venues)
{
    const int team = 4, raidTeam = 3;
    const long stages = 100_000_000, lists = 10;

    sealed record Attempt(Resident resident, Clear clear, bool won);

    readonly Dictionary<Stage, List<Attempt>> known = [];
    int knownDay;

    public IEnumerable<Listed> find(Stage stage, WALKTHROUGH_TYPE list)
    {
        if (knownDay != Now.day) known.Clear();
        knownDay = Now.day;
        if (!known.TryGetValue(stage, out var all)) known[stage] = all = attempt(stage);
        foreach (var (resident, clear, won) in all)
        {
            if (!won && list == WALKTHROUGH_TYPE.PASS) continue;
            long id = (resident.id * stages + stage.number) * lists + (int)list;
            yield return new(id, id, clear);
        }
    }

    /// <summary>Null for a number that no clear of a resident has.</summary>
    public Clear? find(long id) => read(id) is var (stage, resident) ? find(stage, (WALKTHROUGH_TYPE)(id % lists)).FirstOrDefault(listed => listed.id == id).clear : null;

    static (Stage, Resident)? read(long id) => Residents.find(id / lists / stages) is { } resident ? (Stage.of(id / lists % stages), resident) : null;

    /// <summary>Null if there is none.</summary>
    public List<Message>? replay(long id) =>
        find(id) is { } clear && read(id) is var (stage, resident) && venue(stage) is { } place ? place.repeat(meet(place, stage, resident, clear.At)) : null;

    Expedition? venue(Stage stage) => venues.FirstOrDefault(venue => venue.kind == stage.kind);

    /// <summary>Heroic floors are too much for all of them.</summary>
    List<Attempt> attempt(Stage stage) => stage.option > 0 || venue(stage) is not { } place ? []
        : [.. DBC.residents.Values.Select(resident => attempt(place, stage, resident)).Where(attempt => attempt.won || stage.kind == BATTLE_TYPE.BTL_RIFT)];

    static Attempt attempt(Expedition place, Stage stage, Resident resident)
    {
        long at = momentOf(stage, resident);
        var met = meet(place, stage, resident, at);
        var battle = new Battle(new(met.Id), place.rounds(met), place.rules(met));
        battle.playOut();
        return new(resident, ClearModule.describe(met, resident.name, resident.level, battle, place.score(battle)).SetAt(at)
            .SetClearMs(battle.turnCount * Fight.msForTurn)
            .SetEnergy(met.OwnList.SelectMany(static team => team.MemberList)
                .Sum(static member => DBC.energyCosts[DBC.monsters[member.Monster.Base.Template].defaultStar].cost) * Player.energyUnit / met.OwnList.Sum(static team => team.MemberCount)).Build(), battle.winner == 1);
    }

    /// <summary>This month, or last month if it is still to come. It does not pass while the day lasts.</summary>
    static long momentOf(Stage stage, Resident resident)
    {
        var month = Now.today.AddDays(1 - Now.today.Day);
        long at = moment(month);
        return at < Now.at(Now.today) ? at : moment(month.AddMonths(-1));

        long moment(DateTime month) => Residents.moment("clear", Now.at(month), Now.at(month.AddMonths(1)) - Now.at(month), resident, (int)stage.number);
    }

    static Encounter meet(Expedition place, Stage stage, Resident resident, long at)
    {
        var monsters = MonsterRecords.of(resident);
        if (stage.kind == BATTLE_TYPE.BTL_ATTRGEON) monsters = monsters.ConvertAll(monster => turn(monster, (SCHOOL)stage.place));
        IEnumerable<Monster[]> teams = stage.kind switch { BATTLE_TYPE.BTL_RIFT => [[.. monsters]], BATTLE_TYPE.BTL_RAID => monsters.Chunk(raidTeam), _ => [[.. monsters.Take(team)]] };
        return Encounter.CreateBuilder().SetId(Residents.chance("clear", at, resident, (int)stage.number).Next(1, int.MaxValue)).SetKind(stage.kind)
            .SetStart(place.start(stage.place, stage.floor))
            .AddRangeOwn(teams.Select(members => Team.CreateBuilder().SetUserId(resident.id).SetLeader(1)
                .AddRangeMember(members.Select(static (monster, i) => Formation.member(i + 1, monster).Build())).Build())).Build();
    }

    /// <summary>Grottoes take one school only. He has the same families in each.</summary>
    static Monster turn(Monster monster, SCHOOL school)
    {
        var template = DBC.monsters[monster.Base.Template];
        var other = DBC.monsters.Values.FirstOrDefault(row => row.familyId == template.familyId && row.school == school && row.canObtain) ?? template;
        return monster.ToBuilder().SetBase(monster.Base.ToBuilder().SetTemplate(other.id)).Build();
    }
}
