using commdef;
using dbc;

namespace module.handler;

/// <summary>Finds out which packs the player has come far enough for, and reports purchases to who counts them.</summary>
public sealed class PaymentHandler : HandlerBase
{
    public override void start()
    {
        sys.listen(PaymentNotification.PURCHSE_SUCCESS, onPurchase);
        sys.listen(PaymentNotification.RECHECK_CONDITION_PACK_ALL, recheckAll);
        sys.listen(PaymentNotification.RECHECK_CONDITION_PACK, recheck);
    }

    void onPurchase(int paymentId)
    {
        if (!Config.server.isAppsflyer || !DBC.payments.TryGetValue(paymentId, out var payment)) return;
        Native.appsflyer_pay(PaymentHelper.getName(payment), payment.marketId, DBC.prices[payment.priceId].rmbPrice);
        if (!string.IsNullOrEmpty(payment.customEvent)) Native.appsflyer_event(payment.customEvent);
    }

    void recheckAll()
    {
        foreach (var condition in Runtime.payment?.progressPacks.Keys.ToArray() ?? []) recheck(condition);
    }

    void recheck(PROGRESS_PACK_CONDITION condition)
    {
        if (Runtime.payment?.progressPacks.GetValueOrDefault(condition) is { bought: false, achieved: false } pack) pack.achieved = hasReached(pack.template);
    }

    static bool hasReached(ProgressGoods pack) => pack.condition switch
    {
        PROGRESS_PACK_CONDITION.PPC_CLEAR_SCENARIO_HELL_ANY_LAST_FLOOR =>
            Runtime.scenario?.progresses.Values.Any(static road => road is { Difficulty: DIFFICULTY.DIFF_HELL, Floor: runtime.scenario.Data.lastFloor }) == true,
        PROGRESS_PACK_CONDITION.PPC_CLEAR_NORMAL_TOWER => Runtime.tower?.normalProgressHistory > ProgressGoods.towerTop,
        PROGRESS_PACK_CONDITION.PPC_CLEAR_ANY_DUNGEON_B5 => Runtime.dungeon?.progresses.Values.Any(static floor => floor >= ProgressGoods.deepDungeon) == true,
        PROGRESS_PACK_CONDITION.PPC_ARENA_TALLY_GOLD1 => Runtime.arena?.best.tier >= TIER.TIER_GOLD1,
        PROGRESS_PACK_CONDITION.PPC_FIRST_TIME_SUMMON_NAT5 =>
            Runtime.monster?.collection.Any(static id => DBC.monsters.GetValueOrDefault(id)?.defaultStar >= MonsterHelper.bestBornStar) == true,
        PROGRESS_PACK_CONDITION.PPC_OWN_6STAR_MONSTER => Runtime.monster?.bag.Count(static monster => monster.star > MonsterHelper.bestBornStar) >= pack.conditionParam,
        _ => false
    };
}
