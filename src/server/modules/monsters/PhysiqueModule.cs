using pb_common;
using pb_monster;
using server.game;

namespace server.modules.monsters;

/// <summary>What a monster was born with can be rolled again, or taken from another one of its kind.</summary>
sealed class PhysiqueModule(Random random) : IServerModule
{
    public void register(Router router)
    {
        router.on<C_RESET_PHYSIQUE>(reset);
        router.on<C_CONFIRM_PHYSIQUE>(confirm);
        router.on<C_TRANSFER>(transfer);
        router.on<C_TRANSFER_STORAGE>(transferFromBank);
    }

    /// <summary>The roll waits, also over a login, until the player has taken or left it. A newer one takes its place.</summary>
    S_RESET_PHYSIQUE reset(Player player, C_RESET_PHYSIQUE request)
    {
        var monster = player.all<RawMonster>().find(request.MonsterId) ?? throw new Refused(S_RESET_PHYSIQUE.Types.ERROR_CODE.NO_MONSTER);
        if (player.user.MushroomCount < 1) throw new Refused(S_RESET_PHYSIQUE.Types.ERROR_CODE.NOT_ENOUGH_MUSHROOM);
        if (!player.pay(gold: DBC.monsterConstants.monsterPowerupCost)) throw new Refused(S_RESET_PHYSIQUE.Types.ERROR_CODE.NOT_ENOUGH_GOLD);
        player.change(user => user.MushroomCount--);
        var rolled = MonsterRules.rollPhysique(random);
        player.set(player.get<S_INIT>().ToBuilder().SetResetPhysique(InitResetPhysique.CreateBuilder().SetMonsterId(monster.Id).SetNewPhysique(rolled)).Build());
        return S_RESET_PHYSIQUE.CreateBuilder().SetMonsterId(monster.Id).SetNewPhysique(rolled).Build();
    }

    static S_CONFIRM_PHYSIQUE confirm(Player player, C_CONFIRM_PHYSIQUE request)
    {
        var state = player.get<S_INIT>();
        if (!state.HasResetPhysique) throw new Refused(S_CONFIRM_PHYSIQUE.Types.ERROR_CODE.NO_PHYSIQUE);
        player.set(state.ToBuilder().ClearResetPhysique().Build());
        // The monster may be gone by now; then there is nothing left to decide.
        if (request.Accept && player.all<RawMonster>().find(state.ResetPhysique.MonsterId) is { } monster) give(player, monster, state.ResetPhysique.NewPhysique);
        return S_CONFIRM_PHYSIQUE.CreateBuilder().SetAccept(request.Accept).Build();
    }

    static void give(Player player, RawMonster monster, MonsterPhysique physique) =>
        player.all<RawMonster>().put(monster.Id,
            monster.ToBuilder().SetBase(MonsterRecords.body(monster.Base.Template, physique.Hp, physique.Defense, physique.Attack)).Build());

    /// <summary>A grown monster takes over the body of another one of its kind, which is gone afterwards.</summary>
    static S_TRANSFER transfer(Player player, C_TRANSFER request)
    {
        if (request.DestMonsterId == request.SrcMonsterId || player.all<RawMonster>().find(request.DestMonsterId) is not { RuneCount: 0, RelicCount: 0 } giver
            || Duties.of(player, giver) != 0)
            throw new Refused(S_TRANSFER.Types.ERROR_CODE.DEST_NOT_EXIST);
        var taker = checkTaker(player, request.SrcMonsterId, giver.Base.Template, giver.Star);
        player.all<RawMonster>().remove(giver.Id);
        var (old, taken) = (MonsterRules.physique(taker.Base), MonsterRules.physique(giver.Base));
        give(player, taker, taken);
        return S_TRANSFER.CreateBuilder().SetMonsterId(taker.Id).SetOldPhysique(old).SetNewPhysique(taken).Build();
    }

    static S_TRANSFER_STORAGE transferFromBank(Player player, C_TRANSFER_STORAGE request)
    {
        var key = request.DestStorage;
        if (!player.takeFromBank(key)) throw new Refused(S_TRANSFER_STORAGE.Types.ERROR_CODE.DEST_NOT_EXIST);
        var taker = checkTaker(player, request.SrcMonsterId, key.TemplateId, DBC.monsters[key.TemplateId].defaultStar);
        var old = MonsterRules.physique(taker.Base);
        var taken = MonsterPhysique.CreateBuilder().SetHp(key.PhsiqueHp).SetDefense(key.PhsiqueDef).SetAttack(key.PhsiqueAtk).Build();
        give(player, taker, taken);
        return S_TRANSFER_STORAGE.CreateBuilder().SetMonsterId(taker.Id).SetOldPhysique(old).SetNewPhysique(taken).Build();
    }

    /// <summary>Both requests name their refusals alike, with the same numbers.</summary>
    static RawMonster checkTaker(Player player, int id, int template, int star)
    {
        var taker = player.all<RawMonster>().find(id) ?? throw new Refused(S_TRANSFER.Types.ERROR_CODE.SRC_NOT_EXIST);
        if (taker.Base.Template != template) throw new Refused(S_TRANSFER.Types.ERROR_CODE.MUST_BE_SAME_MONSTER);
        if (taker.Star < MonsterHelper.topStar) throw new Refused(S_TRANSFER.Types.ERROR_CODE.SRC_MUST_FULL_STAR);
        if (taker.Level < MonsterRules.maxLevel(taker)) throw new Refused(S_TRANSFER.Types.ERROR_CODE.SRC_MUST_FULL_LEVEL);
        if (taker.Star <= star) throw new Refused(S_TRANSFER.Types.ERROR_CODE.SRC_MUST_HIGHER_THAN_DEST);
        if (!player.pay(gold: DBC.monsterConstants.transferCostGold)) throw new Refused(S_TRANSFER.Types.ERROR_CODE.NOT_ENOUGH_GOLD);
        return taker;
    }
}
