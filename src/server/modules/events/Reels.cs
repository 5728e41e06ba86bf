using commdef;
using pb_common;
using pb_loopevent;
using server.game;
using static commdef.FRUIT_MACHINE_SYMBOL;

namespace server.modules.events;

/// <summary>Three reels. What is seen most often wins; bombs beside it make that more, and three of them bring turns that cost nothing.</summary>
sealed class Reels(Random random) : IFairGame
{
    public void register(Router router) => router.on<C_FM_DRAW>(draw);

    S_FM_DRAW draw(Player player, C_FM_DRAW request)
    {
        Fair.enter(player, LOOPEVENT_TYPE.LET_FRUIT_MACHINE);
        int free = player.get<Fruitmachine>().BonusTimeRemain;
        if (free == 0 && !Fair.pay(player, DBC.loopeventConstants.FMCost)) throw new Refused(S_FM_DRAW.Types.ERROR_CODE.NOT_ENOUGH_POINT);
        FRUIT_MACHINE_SYMBOL[] symbols = [roll(), roll(), roll()];
        int bombs = symbols.Count(static symbol => symbol == FMS_BOMB);
        var (times, more) = find(FMS_BOMB, bombs) is { } bang ? (Math.Max(1, bang.multiplier), bang.bonusTime) : (1, 0);
        free = Math.Max(0, free - 1) + more;

        var goods = new Goods(player);
        // Groups come in the order in which their first symbol stands, and the first of the largest counts.
        if (symbols.Where(static symbol => symbol != FMS_BOMB).GroupBy(static symbol => symbol).MaxBy(static group => group.Count()) is { } best
            && find(best.Key, best.Count()) is { } row)
            goods.add(row.reward.type, row.reward.param, row.reward.count * times);
        player.set(Fruitmachine.CreateBuilder().SetBonusTimeRemain(free).Build());
        var answer = S_FM_DRAW.CreateBuilder().SetSymbol1(symbols[0]).SetSymbol2(symbols[1]).SetSymbol3(symbols[2]).SetBonusTimeRemain(free);
        var loot = goods.loot.Build();
        return (loot.Equals(Loot.DefaultInstance) ? answer : answer.SetLoot(loot)).Build();
    }

    FRUIT_MACHINE_SYMBOL roll() => (FRUIT_MACHINE_SYMBOL)random.Next((int)FMS_GOLD, (int)FMS_MAX);

    static dbc.FruitmachineTemplate? find(FRUIT_MACHINE_SYMBOL symbol, int count) => Array.Find(DBC.fruitmachines, row => row.symbol == symbol && row.count == count);
}
