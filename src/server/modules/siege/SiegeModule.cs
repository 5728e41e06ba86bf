using commdef;
using pb_common;
using pb_kept;
using pb_siege;
using protocol;
using server.game;
using server.modules.battles;
using server.modules.chat;
using server.modules.guild;
using Fault = pb_siege.S_ATTACK_KEEP.Types.ERROR_CODE;
using Player = server.game.Player;

namespace server.modules.siege;

/// <summary>Battles of a siege: for a place in a keep, for honour when all is decided, and to try a defence out.</summary>
sealed class SiegeModule(Players players, Guilds guilds, Sieges sieges, SharedDefences shared, Recordings recordings, Random random) : Venue(BATTLE_TYPE.BTL_SIEGE, random)
{
    const int practice = 1, replaysKept = 100;

    public override void register(Router router)
    {
        router.on<C_ATTACK_KEEP>(attack);
        router.on<C_ATTACK_POSTWAR>(raid);
        router.on<C_TEST>((player, asked) => practise(player, team(player, asked.MonsterList, S_TEST.Types.ERROR_CODE.WRONG_FORMATION),
            team(player, asked.RivalList, S_TEST.Types.ERROR_CODE.WRONG_RIVAL_FORMATION), S_TEST.DefaultInstance));
        router.on<C_TEST_GUILD_MEMBER>((player, asked) =>
        {
            if (guilds.of(player.id)?.officeOf(asked.RivalUser) == null) throw new Refused(S_TEST_GUILD_MEMBER.Types.ERROR_CODE.NOT_GUILD_MEMBER);
            var rival = Defences.find(players, asked.RivalUser, asked.FormationId) ?? throw new Refused(S_TEST_GUILD_MEMBER.Types.ERROR_CODE.NOT_EXISTS);
            return practise(player, team(player, asked.MonsterList, S_TEST_GUILD_MEMBER.Types.ERROR_CODE.WRONG_FORMATION), rival, S_TEST_GUILD_MEMBER.DefaultInstance);
        });
        router.on<C_TEST_SHARE>((player, asked) =>
        {
            var rival = shared.find(asked.ShareId) ?? throw new Refused(S_TEST_SHARE.Types.ERROR_CODE.SHARE_EXPIRED);
            return practise(player, team(player, asked.MonsterList, S_TEST_SHARE.Types.ERROR_CODE.WRONG_FORMATION), rival, S_TEST_SHARE.DefaultInstance);
        });
    }

    /// <param name="fault">How the answer calls a wrong team.</param>
    static Team team(Player player, IReadOnlyList<FormationMonster> monsters, Enum fault)
    {
        var lineup = Formation.lineup(monsters);
        Formation.check(player, [lineup], DBC.siegeConstants.battleMonsterMax, fault, once: true, mayBorrow: false);
        return Formation.team(player, lineup);
    }

    T practise<T>(Player player, Team own, Team rival, T answer)
    {
        begin(player, Start.CreateBuilder().SetId(practice).Build(), [own], [rival]);
        return answer;
    }

    /// <summary>Which siege it is, and where the defence stands: its keep or, for one at its base, 0; its number; and its camp.</summary>
    static Start.Builder place(Siege siege, int keep, int defence, int camp) =>
        Start.CreateBuilder().AddOption(siege.number).AddOption(keep).AddOption(defence).AddOption(camp);

    static bool isPractice(Fight fight) => fight.met.Start.Id == practice;
    static Attacking target(Fight fight) =>
        Attacking.CreateBuilder().SetPlayerId(fight.met.GetOwn(0).UserId).SetKeep(fight.met.Start.GetOption(1)).SetSlotUserId(fight.met.GetRival(0).UserId)
            .SetSlotFormationId(fight.met.Start.GetOption(2)).Build();

    /// <summary>Null for somebody who attacks no keep now.</summary>
    public static Attacking? attackOf(Player player) =>
        player.fight is { venue: SiegeModule, battle.isOver: false } fight && !isPractice(fight) && target(fight) is { Keep: not 0 } attack ? attack : null;

    S_ATTACK_KEEP attack(Player player, C_ATTACK_KEEP request)
    {
        var siege = sieges.of(player) ?? throw new Refused(Fault.NOT_IN_WAR);
        if (siege.status != WAR_STATUS.WS_NONE) throw new Refused(Fault.WAR_IS_END);
        if (!siege.isFighting) throw new Refused(Fault.WAR_IS_REST);
        int camp = sieges.campOf(player, siege);
        if (camp == 0) throw new Refused(Fault.NOT_PLAYER);
        var keep = siege.map.find(request.KeepId) ?? throw new Refused(Fault.NO_KEEP);
        if (keep.CampId == camp || !SiegeMap.isStanding(keep, siege.now)) throw new Refused(Fault.WRONG_KEEP);
        var slot = keep.SlotList.FirstOrDefault(slot => slot.UserId == request.UserId && slot.FormationId == request.FormationId) ?? throw new Refused(Fault.NO_SLOT);
        if (SiegeMap.isTaken(slot, camp)) throw new Refused(Fault.SLOT_IS_TAKEN);
        if (!siege.map.isReached(keep, camp, siege.now)) throw new Refused(Fault.NOT_LINKED);
        var own = team(player, request.MonsterList, Fault.WRONG_FORMATION);
        if (!SiegeMap.lets(SiegeMap.limitOf(keep), own)) throw new Refused(Fault.WRONG_FORMATION);
        if (siege.cost(player.id, request.MonsterList.Select(static member => member.MonsterId)) > siege.energy(player.id)) throw new Refused(Fault.NOT_ENOUGH_ENERGY);
        begin(player, place(siege, keep.KeepId, slot.FormationId, keep.CampId).Build(), [own], [siege.defence(slot.UserId, slot.FormationId)!]);
        siege.happen(player.id, request);
        Errands.count(player, GUILDQUEST_CONDITION_TYPE.GQCT_ENTER_SIEGE_N_TIMES);
        return S_ATTACK_KEEP.DefaultInstance;
    }

    S_ATTACK_POSTWAR raid(Player player, C_ATTACK_POSTWAR request)
    {
        var siege = sieges.of(player) ?? throw new Refused(S_ATTACK_POSTWAR.Types.ERROR_CODE.NOT_IN_WAR);
        if (siege.status != WAR_STATUS.WS_POSTWAR) throw new Refused(S_ATTACK_POSTWAR.Types.ERROR_CODE.NOT_POSTWAR_PHASE);
        int camp = sieges.campOf(player, siege);
        if (camp == 0) throw new Refused(S_ATTACK_POSTWAR.Types.ERROR_CODE.NOT_PLAYER);
        var rival = request.CampId != camp && siege.campOf(request.UserId) == request.CampId ? siege.defence(request.UserId, request.FormationId) : null;
        var keep = siege.map.all.FirstOrDefault(keep => keep.CampId == request.CampId
            && keep.SlotList.Any(slot => slot.UserId == request.UserId && slot.FormationId == request.FormationId));
        if (rival == null || !(keep == null ? siege.map.isBaseOpen(request.CampId, camp, siege.now) : siege.map.isReached(keep, camp, siege.now)))
            throw new Refused(S_ATTACK_POSTWAR.Types.ERROR_CODE.NO_RIVAL_FORMATION);
        if (siege.raidedBy(camp).Any(beaten => beaten.UserId == request.UserId && beaten.FormationId == request.FormationId))
            throw new Refused(S_ATTACK_POSTWAR.Types.ERROR_CODE.ALREADY_ATTACKED_FORMATION);
        var own = team(player, request.MonsterList, S_ATTACK_POSTWAR.Types.ERROR_CODE.WRONG_FORMATION);
        if (siege.cost(player.id, request.MonsterList.Select(static member => member.MonsterId)) > siege.energy(player.id))
            throw new Refused(S_ATTACK_POSTWAR.Types.ERROR_CODE.NOT_ENOUGH_ENERGY);
        begin(player, place(siege, 0, request.FormationId, request.CampId).Build(), [own], [rival]);
        siege.happen(player.id, request);
        return S_ATTACK_POSTWAR.DefaultInstance;
    }

    public override Message entering(Fight fight) => isPractice(fight)
        ? S_ENTER_BATTLE_TEST.CreateBuilder().SetUserId(fight.met.GetRival(0).UserId).AddRangeMonsterTemplate(fight.figures).Build()
        : S_ENTER_BATTLE.CreateBuilder().AddRangeMonsterTemplate(fight.figures).Build();

    /// <summary>Nobody looks on while somebody practises.</summary>
    public override Message? watching(Fight fight, SpectateCommon whom) =>
        isPractice(fight) ? null : S_ENTER_SPECTATE.CreateBuilder().SetCommon(whom).AddRangeMonsterTemplate(fight.figures).Build();
    public override Message watched(Fight fight) => S_SPECTATE_RESULT.CreateBuilder().SetResult(fight.result).Build();
    public override Message replaying(Fight fight) => S_ENTER_REPLAY.CreateBuilder().SetUserId(fight.met.GetOwn(0).UserId).AddRangeMonsterTemplate(fight.figures).Build();
    public override Message replayed(Fight fight) => S_REPLAY_RESULT.CreateBuilder().SetResult(fight.result).Build();

    /// <summary>A battle between residents, as it was. Null for another number.</summary>
    public List<Message>? replay(long id) => sieges.find(Siege.ofReplay(id))?.meet(id) is { } met ? repeat(met) : null;

    protected override Message conclude(Player player, Fight fight)
    {
        if (isPractice(fight)) return S_TEST_RESULT.CreateBuilder().SetResult(fight.result).Build();
        if (guilds.of(player.id) == null) return failed(S_BATTLE_RESULT.Types.ERROR_CODE.NOT_IN_GUILD);
        var (attack, own, rival) = (target(fight), fight.met.GetOwn(0), fight.met.GetRival(0));
        int camp = fight.met.Start.GetOption(3);
        // What began in the war counts only in the war, and so do last skirmishes only among themselves.
        if (sieges.of(player) is not { } siege || siege.number != fight.met.Start.GetOption(0)
            || siege.status != (attack.Keep == 0 ? WAR_STATUS.WS_POSTWAR : WAR_STATUS.WS_NONE)) return failed(S_BATTLE_RESULT.Types.ERROR_CODE.EXPIRED);
        var keep = siege.map.find(attack.Keep);
        if (keep != null && (keep.CampId != camp || !keep.SlotList.Any(slot => slot.UserId == attack.SlotUserId && slot.FormationId == attack.SlotFormationId)))
            return failed(S_BATTLE_RESULT.Types.ERROR_CODE.INVALID);
        long replay = recordings.keep(kind, fight.record(), replaysKept, siege.begin.SideList.Select(static side => side.GuildId));
        bool isWon = fight.result == BATTLE_RESULT.BR_WIN;
        siege.finish(attack, camp, own, rival, isWon, replay);
        int worth = isWon ? DBC.siegeConstants.victoryContributionAttack : 0;
        var result = S_BATTLE_RESULT.CreateBuilder().SetError(S_BATTLE_RESULT.Types.ERROR_CODE.OK).SetBattleResult(fight.result)
            .SetTargetGuildName(siege.sideOf(camp).Name).SetTargetUserId(attack.SlotUserId).SetTargetFormationId(attack.SlotFormationId);
        return (keep == null ? result.SetPostwarContribution(worth) : result.SetKeepBefore(keep).SetContribution(worth)).Build();
    }

    static S_BATTLE_RESULT failed(S_BATTLE_RESULT.Types.ERROR_CODE reason) => S_BATTLE_RESULT.CreateBuilder().SetError(reason).Build();
}
