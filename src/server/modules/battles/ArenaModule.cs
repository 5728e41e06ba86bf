using commdef;
using dbc;
using pb_arena;
using pb_common;
using protocol;
using server.battle;
using server.game;
using server.modules.duels;
using server.modules.quests;
using Encounter = pb_kept.Encounter;
using Start = pb_kept.Start;

namespace server.modules.battles;

/// <summary>Duels with the regulars of the arena, each of whom can be beaten once a day.</summary>
sealed class ArenaModule(Random random) : Expedition(BATTLE_TYPE.BTL_ARENA_NPC, random)
{
    protected override int teamSize => DBC.arenaConstants.battleMonsterMax;
    protected override bool takesEnergy(Start start) => false;

    public override void register(Router router) =>
        router.on<C_ENTER_NPC>((player, request) => begin(player,
            Start.CreateBuilder().SetId(request.Id).SetFloor(player.user.Level).AddLineup(Formation.lineup(request.MonsterList)).Build(),
            S_ENTER_NPC.DefaultInstance));

    /// <summary>Another module says how the player stands in the arena.</summary>
    public override void arrive(Player player) => tick(player);

    public override void tick(Player player)
    {
        var arena = player.get<S_INIT>();
        if (Now.seconds < arena.RefreshNpcUtc) return;
        player.set(arena.ToBuilder().SetRefreshNpcUtc(Now.tomorrow).ClearNpcList()
            .AddRangeNpcList(arena.NpcListList.Select(static npc => npc.ToBuilder().SetIsVictory(false).Build())).Build());
    }

    public override Message entering(Fight fight) => S_ENTER_BATTLE_NPC.CreateBuilder().SetNpcId(fight.met.Start.Id).AddRangeMonsterTemplate(fight.figures).Build();

    protected override Message ending(Start start, ContinuousResult result) =>
        S_NPC_RESULT.CreateBuilder().SetResult(result.Result.Result).SetNpcId(start.Id).AddRangeLoot(result.Result.LootList).Build();

    static Npc? known(Player player, int id) => player.get<S_INIT>().NpcListList.FirstOrDefault(npc => npc.Id == id);

    protected override void check(Player player, Start start)
    {
        if (!DBC.arenaNpcs.ContainsKey(start.Id)) throw new Refused(S_ENTER_NPC.Types.ERROR_CODE.NO_NPC);
        if (known(player, start.Id) is { IsVictory: true }) throw new Refused(S_ENTER_NPC.Types.ERROR_CODE.ALREADY_VICTORY);
        if (player.user.Invitation < DBC.arenaConstants.battleCostInvitation) throw new Refused(S_ENTER_NPC.Types.ERROR_CODE.NOT_ENOUGH_INVITATION);
    }

    protected override void charge(Player player, Start start)
    {
        player.change(user => user.Invitation -= DBC.arenaConstants.battleCostInvitation);
        Feats.duelBegun(player);
    }

    protected override IEnumerable<IEnumerable<Enemy>> waves(Encounter met) => [DBC.arenaNpcs[met.Start.Id].getEnemies(met.Start.Floor)];
    public override IReadOnlyList<Round> rounds(Encounter met) => Muster.rounds(met.OwnList, waves(met).Select(Formation.team), scene);

    protected override bool remember(Player player, Start start, int clearMs)
    {
        var arena = player.get<S_INIT>();
        var before = known(player, start.Id);
        player.set(arena.ToBuilder().ClearNpcList().AddRangeNpcList(arena.NpcListList.Where(npc => npc != before))
            .AddNpcList(Npc.CreateBuilder().SetId(start.Id).SetIsVictory(true).SetFirstClear(true)).Build());
        ArenaNews.tell(player);
        return before is not { FirstClear: true };
    }

    /// <summary>The client adds the glory of each win to what it is told.</summary>
    protected override void reward(Spoils spoils, Start start, bool isFirst)
    {
        var npc = DBC.arenaNpcs[start.Id];
        spoils.addGlory(npc.rewardGlory, isExtra: false);
        if (isFirst && npc.firstGlory > 0) spoils.addGlory(npc.firstGlory, isExtra: true);
        else if (isFirst) spoils.addScrolls(DBC.summonConstants.scrollMystic, npc.firstMystic);
    }
}
