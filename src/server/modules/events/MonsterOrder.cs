using commdef;
using pb_loopevent;
using runtime.loopevent;
using server.game;
using server.modules.monsters;

namespace server.modules.events;

/// <summary>Monsters of one school come to be looked at. The player takes one of them home.</summary>
sealed class MonsterOrder(Random random) : IFairGame
{
    const LOOPEVENT_TYPE game = LOOPEVENT_TYPE.LET_CUSTOM_MONSTER;

    public void register(Router router)
    {
        router.on<C_MC_SUMMON>(call);
        router.on<C_MC_SUMMON_REPEAT>(callAgain);
        router.on<C_MC_GET>(take);
    }

    S_MC_SUMMON call(Player player, C_MC_SUMMON request)
    {
        var now = Fair.enter(player, game);
        var state = player.get<MonsterCustom>();
        int[] others = state.GettedId != 0 ? []
            : [.. DBC.monsters.Values.Where(monster => monster.canSummon && monster.school == now.school).Select(static monster => monster.id)
                .Except(state.MonsterList.Select(static called => called.Monster.Template))];
        if (others.Length == 0) throw new Refused(S_MC_SUMMON.Types.ERROR_CODE.NO_MONSTER_LEFT);
        if (!Fair.pay(player, MonstercustomInfo.prices(now.row, now.school).summon)) throw new Refused(S_MC_SUMMON.Types.ERROR_CODE.NOT_ENOUGH_POINT);
        return S_MC_SUMMON.CreateBuilder().SetMonster(appear(player, state, others[random.Next(others.Length)])).Build();
    }

    /// <summary>Another one of a kind that has been here.</summary>
    S_MC_SUMMON_REPEAT callAgain(Player player, C_MC_SUMMON_REPEAT request)
    {
        var now = Fair.enter(player, game);
        var state = player.get<MonsterCustom>();
        if (state.GettedId != 0 || state.MonsterList.All(called => called.Monster.Template != request.MonsterId))
            throw new Refused(S_MC_SUMMON_REPEAT.Types.ERROR_CODE.MONSTER_NOT_EXISTS);
        if (!Fair.pay(player, MonstercustomInfo.prices(now.row, now.school).repeat)) throw new Refused(S_MC_SUMMON_REPEAT.Types.ERROR_CODE.NOT_ENOUGH_POINT);
        return S_MC_SUMMON_REPEAT.CreateBuilder().SetMonster(appear(player, state, request.MonsterId)).Build();
    }

    SummonedMonster appear(Player player, MonsterCustom state, int template)
    {
        var physique = MonsterRules.rollPhysique(random);
        var called = SummonedMonster.CreateBuilder().SetSummonId(state.MonsterCount + 1)
            .SetMonster(MonsterRecords.body(template, physique.Hp, physique.Defense, physique.Attack)).Build();
        player.set(state.ToBuilder().AddMonster(called).Build());
        return called;
    }

    static S_MC_GET take(Player player, C_MC_GET request)
    {
        Fair.change(player, game, static ended => ended.MonsterCustom, static (ended, state) => ended.SetMonsterCustom(state), state =>
        {
            if (state.GettedId != 0) throw new Refused(S_MC_GET.Types.ERROR_CODE.ALREADY_RECEIVED);
            var chosen = state.MonsterList.FirstOrDefault(called => called.SummonId == request.SummonId)
                ?? throw new Refused(S_MC_GET.Types.ERROR_CODE.MONSTER_NOT_EXISTS);
            Leavings.take(player, chosen.Monster);
            return state.ToBuilder().SetGettedId(chosen.SummonId).Build();
        });
        return S_MC_GET.CreateBuilder().SetGettedId(request.SummonId).Build();
    }
}
