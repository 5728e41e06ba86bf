using commdef;
using dbc;
using pb_payment;
using pb_quest;
using server.game;
using server.modules.battles;
using server.modules.gear;
using static pb_payment.S_VOUCHER_BUY.Types.ERROR_CODE;
using ERROR_CODE = pb_payment.S_VOUCHER_BUY.Types.ERROR_CODE;
using S_INIT = pb_payment.S_INIT;

namespace server.modules.payment;

/// <summary>What one payment is for. Whoever sells it asks first whether the player may have it, and delivers it afterwards.</summary>
sealed class Offer
{
    readonly PaymentGoods goods;
    readonly PaymentPack pack;
    public PaymentTemplate payment { get; }

    Offer(PaymentGoods goods, PaymentPack pack)
    {
        this.goods = goods;
        this.pack = pack;
        payment = DBC.payments[goods.paymentId];
    }

    public PriceTemplate price => DBC.prices[payment.priceId];
    public string name => pack.name;

    /// <summary>Null if it is not for sale here, or if nobody could deliver it.</summary>
    public static Offer? find(int payment)
    {
        var goods = ((IEnumerable<PaymentGoods>)[.. DBC.beginnerGoods.Values, .. DBC.paymentGoods.Values, .. DBC.paymentChallengeGoods.Values,
            .. DBC.progressGoods.Values])
            .FirstOrDefault(goods => goods.paymentId == payment);
        return goods != null && DBC.paymentPacks.TryGetValue(goods.packId, out var pack)
            && Array.TrueForAll(pack.items, static item => Goods.isKnown(item.type)) ? new(goods, pack) : null;
    }

    public static Offer? find(string product) => DBC.payments.Values.FirstOrDefault(payment => payment.marketId == product) is { } payment ? find(payment.id) : null;

    /// <summary>Why the player cannot have it; OK if he can.</summary>
    /// <param name="choice">The kind of runes that he wants, for packs with runes or stones.</param>
    /// <param name="waiting">How many of them are paid already and on their way.</param>
    public ERROR_CODE check(Player player, int choice, int waiting = 0)
    {
        bool isChosen = DBC.runeSchools.Values.Any(school => school.typeAlmighty == choice);
        if (pack.itemType != 0 && !isChosen) return INVALID_MARKET_ID;
        var state = player.get<S_INIT>();
        return goods switch
        {
            BeginnerGoods row => waiting > 0 || state.BeginnerPackBuyRecordList.Contains(row.id) ? NEWBIE_PACK_ALREADY_RECEIVED
                : player.user.Level < row.needLevel ? INVALID_MARKET_ID : OK,
            ProgressGoods row => waiting > 0 || state.ProgressPackBuyRecordList.Contains(row.id) ? PROGRESS_PACK_ALREADY_RECEIVED : hasReached(player, row) ? OK
                : PROGRESS_PACK_CONDITION_LIMITED,
            PaymentChallengeGoods row => waiting > 0 || player.all<S_BATTLEPASS_ADD>().find(row.battlepassId) != null ? CHALLENGE_PACK_ALREADY_RECEIVED : OK,
            { showNum: 0 } => INVALID_MARKET_ID,
            _ when cards.Any(card => waiting > 0 || MonthCards.isRunning(player, card)) => COUNT_LIMITED,
            _ => goods.limitType != PAYSHOP_LIMIT.PSL_NONE && goods.limitCount > 0 && bought(state) + waiting >= goods.limitCount ? COUNT_LIMITED : OK
        };
    }

    IEnumerable<int> cards => pack.items.Where(static item => item.type == PAYMENT_BUNDLE_ITEM_TYPE.PBIT_SUBSCRIBE).Select(static item => item.param);

    int bought(S_INIT state) => state.ShopBuyRecordList.FirstOrDefault(record => record.Id == goods.id && !PaymentModule.isOver(record))?.BuyCount ?? 0;

    /// <summary>The client looks for the same before it offers the pack.</summary>
    static bool hasReached(Player player, ProgressGoods row) => row.condition switch
    {
        PROGRESS_PACK_CONDITION.PPC_CLEAR_SCENARIO_HELL_ANY_LAST_FLOOR =>
            player.get<pb_scenario.S_INIT>().ProgressList.Any(static road => road is { Difficulty: DIFFICULTY.DIFF_HELL, Floor: runtime.scenario.Data.lastFloor }),
        PROGRESS_PACK_CONDITION.PPC_CLEAR_NORMAL_TOWER => player.get<pb_tower.S_INIT>().NormalProgressHistory > ProgressGoods.towerTop,
        PROGRESS_PACK_CONDITION.PPC_CLEAR_ANY_DUNGEON_B5 => Depths.known(player, BATTLE_TYPE.BTL_DUNGEON).ProgressList.Any(static depth => depth.Floor >= ProgressGoods.deepDungeon),
        PROGRESS_PACK_CONDITION.PPC_ARENA_TALLY_GOLD1 => player.get<pb_arena.S_INIT>().HistoryBest.Tier >= TIER.TIER_GOLD1,
        PROGRESS_PACK_CONDITION.PPC_FIRST_TIME_SUMMON_NAT5 =>
            player.get<pb_monster.S_INIT>().CollectedMonsterList.Any(static id => DBC.monsters.GetValueOrDefault(id)?.defaultStar >= MonsterHelper.bestBornStar),
        PROGRESS_PACK_CONDITION.PPC_OWN_6STAR_MONSTER => player.all<pb_monster.RawMonster>().Count(static monster => monster.Value.Star > MonsterHelper.bestBornStar) >= row.conditionParam,
        _ => false
    };

    /// <summary>The client hears of the things first, then that they were bought, and last what was in the pack.</summary>
    /// <param name="isPaid">Real money was paid, or would have been.</param>
    public void deliver(Player player, int choice, bool isPaid)
    {
        var parcel = new Goods(player, LOOT_FROM.LF_PAYMENT, choice);
        foreach (var item in pack.items) parcel.add(item.type, item.param, item.count);
        var state = player.get<S_INIT>().ToBuilder();
        switch (goods)
        {
            case BeginnerGoods:
                state.AddBeginnerPackBuyRecord(goods.id);
                player.tell(S_BEGINNER_PACK_RECORD_ADD.CreateBuilder().SetPackId(goods.id).Build());
                break;
            case ProgressGoods:
                state.AddProgressPackBuyRecord(goods.id);
                player.tell(S_PROGRESS_PACK_RECORD_ADD.CreateBuilder().SetPackId(goods.id).Build());
                break;
            case PaymentChallengeGoods pass:
                state.AddChallengePackBuyRecord(goods.id);
                player.tell(S_CHALLENGE_PACK_RECORD_ADD.CreateBuilder().SetPackId(goods.id).Build());
                player.all<S_BATTLEPASS_ADD>().put(pass.battlepassId, S_BATTLEPASS_ADD.CreateBuilder().SetBattlepass(pass.battlepassId).Build());
                break;
            default:
                var record = BuyRecord.CreateBuilder().SetId(goods.id).SetBuyCount(bought(state.Build()) + 1);
                if (PaymentModule.renewal(goods.limitType) is { } next) record.SetRefreshUtc(next);
                var others = state.ShopBuyRecordList.Where(other => other.Id != goods.id).ToList();
                state.ClearShopBuyRecord().AddRangeShopBuyRecord(others).AddShopBuyRecord(record);
                break;
        }
        if (isPaid) state.SetPointReward(state.PointReward.ToBuilder().SetTodayPoint(state.PointReward.TodayPoint + payment.refundDiamond));
        player.set(state.Build());
        if (isPaid) player.tell(S_PURCHASE.CreateBuilder().SetPaymentId(payment.id).Build());
        player.tell(LootModule.pack(player, parcel.loot.Build()));
    }
}
