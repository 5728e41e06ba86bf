using commdef;
using pb_demo;
using pb_kept;
using protocol;
using server.battle;
using server.game;
using server.modules.monsters;
using static pb_demo.S_START.Types.ERROR_CODE;

namespace server.modules.battles;

/// <summary>Battles in which players try out a kind of monster that they need not have. They cost nothing and bring nothing.</summary>
sealed class DemoModule(Random random) : Venue(BATTLE_TYPE.BTL_DEMO, random)
{
    const int star = 6, level = 60, rivalStar = 4, rivalLevel = 40;

    public override void register(Router router) => router.on<C_START>(start);

    S_START start(Player player, C_START request)
    {
        if (!DBC.monsters.TryGetValue(request.TemplateId, out var kind) || !kind.canObtain) throw new Refused(INVALID_MONSTER_ID);
        if (isIn(player)) throw new Refused(ALREADY_IN_BATTLE);
        var monster = pb_common.Monster.CreateBuilder().SetBase(MonsterRecords.body(kind.id)).SetStar(star).SetLevel(level)
            .AddRangeSpell(MonsterRecords.spells(kind.id)).Build();
        begin(player, Start.CreateBuilder().SetId(kind.id).Build(),
            [Team.CreateBuilder().SetUserId(player.id).SetLeader(1).AddMember(Formation.member(1, monster)).Build()]);
        return S_START.DefaultInstance;
    }

    /// <summary>One that it beats, one that beats it and one like itself, if it is of water, fire or wood.</summary>
    static IEnumerable<dbc.Enemy> rivals =>
        from kind in DBC.collectableMonstersBySchool.Values.First(static family => family.Count > 3 && family.Values.All(static kind => kind.defaultStar == 3)).Values
        where kind.school is SCHOOL.SCH_WATER or SCHOOL.SCH_FIRE or SCHOOL.SCH_WOOD
        select new dbc.Enemy { template = kind.id, star = rivalStar, level = rivalLevel };

    public override IReadOnlyList<Round> rounds(Encounter met) => Muster.rounds(Muster.team(met.GetOwn(0), scene), [rivals]);

    /// <summary>Here the client loads no enemies of its own accord.</summary>
    public override Message entering(Fight fight) =>
        S_ENTER_BATTLE.CreateBuilder().SetTemplateId(fight.met.Start.Id)
            .AddRangeMonsterTemplate(fight.figures.Concat(rivals.Select(static enemy => enemy.template)).Distinct()).Build();

    protected override Message conclude(Player player, Fight fight) => S_RESULT.CreateBuilder().SetResult(fight.result).Build();
}
