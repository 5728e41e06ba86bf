using pb_ai;
using pb_common;
using pb_monster;
using protocol;
using server.game;
using S_INIT = pb_ai.S_INIT;

namespace server.modules.monsters;

/// <summary>How monsters choose their skills when they fight by themselves.</summary>
sealed class AiModule : IServerModule
{
    /// <summary>Clients always send so many, in each stance, whether the monster has them or not.</summary>
    const int skillsWithOrders = 3, situations = 64;

    public void register(Router router) => router.on<C_SET>(static (player, request) =>
    {
        var monster = player.all<RawMonster>().find(request.MonsterId) ?? throw new Refused(S_SET.Types.ERROR_CODE.NO_MONSTER);
        if (request.SpellCount is not (skillsWithOrders or 2 * skillsWithOrders)) throw new Refused(S_SET.Types.ERROR_CODE.WRONG_SPELL_COUNT);
        if (request.SpellList.Any(static spell => spell.Number is < 1 or > skillsWithOrders)) throw new Refused(S_SET.Types.ERROR_CODE.INVALID_SPELL_NUMBER);
        if (request.SpellList.Any(spell => spell.Number <= monster.SpellCount && spell.Situation is < 0 or > situations))
            throw new Refused(S_SET.Types.ERROR_CODE.INVALID_SITUATION);
        var setting = MonsterAI.CreateBuilder().SetId(monster.Id).SetIsActive(request.IsActive).AddRangeSpell(request.SpellList).Build();
        player.all<MonsterAI>().put(monster.Id, setting);
        return S_SET.CreateBuilder().SetMonsterAi(setting).Build();
    });

    public IEnumerable<Message> initial(Player player)
    {
        yield return S_INIT.CreateBuilder().AddRangeMonster(player.all<MonsterAI>()
            .Select(ai => player.all<RawMonster>().find(ai.Key) is { } monster ? complete(ai.Value, monster) : null).OfType<MonsterAI>()).Build();
    }

    /// <summary>Some orders are older than the other stance of their monster. There it does what all do at first.</summary>
    static MonsterAI complete(MonsterAI orders, RawMonster monster) =>
        DBC.monsters[monster.Base.Template].stance is not { } other || orders.SpellCount != skillsWithOrders ? orders
        : orders.ToBuilder().AddRangeSpell(Enumerable.Range(0, skillsWithOrders).Select(i =>
            SpellAI.CreateBuilder().SetNumber(i + 1).SetStance(other.stance).SetPriority((commdef.SPELL_PRIORITY)i).SetSituation(0).Build())).Build();
}
