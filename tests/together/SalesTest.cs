using commdef;
using dbc;
using pb_payment;
using pb_shop;
using protocol;
using runtime.shop;
using server.game;

namespace tests.together;

public sealed class SalesTest(GameTables tables) : IClassFixture<GameTables>
{
    /// <summary>Something that the player may have now.</summary>
    /// <param name="name">Another one for each time.</param>
    sealed record Offer(string name, Message request);

    /// <summary>Goods of the shops, with all that the client knows of them.</summary>
    sealed record Goods(string name, SHOP_BUY_LIMIT limit, int most, int bought, Message request);

    /// <summary>Somebody takes all that his client offers, on the ends of days, weeks and a month, and finds it there again when its time has come.</summary>
    [Fact]
    public void whatever_is_on_offer_can_be_had()
    {
        _ = tables;
        using var town = new Neighbours();
        // A Friday. The next month begins on a Monday.
        var first = new DateTime(2100, 1, 29, 23, 50, 0);
        town.setClock(first);
        var fennel = town.join("Fennel");
        var taken = new List<string>();
        (int passed, bool isAway)[] days = [(0, false), (1, false), (2, false), (3, false), (9, true), (13, true)];
        for (int day = 1; day <= days.Length; day++)
        {
            var (passed, isAway) = days[day - 1];
            if (isAway) town.leave(fennel);
            town.setClock(first.AddDays(passed));
            if (isAway) fennel = town.join("Fennel");
            town.agree();
            town.give(fennel, enrich);
            while (fennel.ask(take, day) is { } offer)
            {
                town.runUntil(() => fennel.ask(static (string offer, int day) => !View.isWaitingOpcode && offers(day).All(other => other.name != offer), offer,
                    day), () => $"It was refused on day {day}: {offer}.");
                taken.Add(offer[..offer.IndexOf(':')]);
            }
            town.agree();
        }
        var periods = new Dictionary<SHOP_BUY_LIMIT, int> { [SHOP_BUY_LIMIT.SBL_DAILY] = days.Length, [SHOP_BUY_LIMIT.SBL_WEEKLY] = 3, [SHOP_BUY_LIMIT.SBL_MONTHLY] = 2, [SHOP_BUY_LIMIT.SBL_ACCUMULATE] = 1 };
        Runtime.shop = new();
        var limited = goods().Where(static goods => goods.most > 0).ToList();
        Assert.NotEmpty(limited);
        Assert.All(limited, goods => Assert.Equal((goods.name, goods.most * periods[goods.limit]), (goods.name, taken.Count(name => name == goods.name))));
    }

    static void enrich(Player player)
    {
        const int plenty = 10_000_000;
        // Whoever is full of energy cannot buy more.
        player.user = player.user.ToBuilder().SetDecienergy(0).SetGold(plenty).SetDiamond(plenty).SetGlory(plenty).SetGuildpoint(plenty).SetToken(plenty).SetRtapoint(plenty).Build();
        foreach (int essence in DBC.essences.Keys) player.gainEssence(essence, plenty);
        player.set(player.get<pb_monster.S_INIT>().ToBuilder().SetBagBuyCount(100).Build());
    }

    /// <summary>Asks for the first offer; null if there is none.</summary>
    static string? take(int day)
    {
        var offer = offers(day).FirstOrDefault();
        if (offer != null) Network.send(Opcodes.of(offer.request.GetType())!.Value, offer.request);
        return offer?.name;
    }

    /// <param name="day">What has no limit is taken once on each of them.</param>
    static IEnumerable<Offer> offers(int day) =>
    [
        .. goods().Where(goods => goods.bought < (goods.most > 0 ? goods.most : day)).Select(static goods => new Offer($"{goods.name}: {goods.bought}", goods.request)),
        .. techs(),
        .. payments(day),
        .. Runtime.welfare.items.Values.Where(static gift => !gift.isGetted)
            .Select(static gift => new Offer($"gift {gift.id}: ", pb_welfare.C_GET.CreateBuilder().SetId(gift.id).Build())),
        .. Runtime.mail.letters.Keys.Select(static id => new Offer($"letter: {id}", pb_mail.C_RECEIVE.CreateBuilder().SetMailId(id).Build())),
        .. DBC.urlRewards.Keys.Except(Runtime.reward.claimedUrlRewards).Select(static id => new Offer($"page {id}: ", pb_reward.C_GET_URL_REWARD.CreateBuilder().SetId(id).Build()))
    ];

    static IEnumerable<Goods> goods()
    {
        var shop = Runtime.shop;
        static Goods of(string name, int id, SHOP_BUY_LIMIT limit, int most, Dictionary<int, ShopRecord> records, Message request) =>
            new($"{name} {id}", limit, most, records.GetValueOrDefault(id)?.buyCount ?? 0, request);
        return
        [
            .. DBC.diamondGoods.Values.Select(row => of("gems", row.id, row.limitType, row.limitCount, shop.diamondShopRecords,
                C_DIAMONDSHOP_BUY.CreateBuilder().SetId(row.id).Build())),
            .. DBC.gloryGoods.Values.Select(row => of("glory", row.id, row.limitType, row.limitCount, shop.gloryShopRecords,
                C_ARENASHOP_BUY.CreateBuilder().SetId(row.id).Build())),
            .. DBC.guildGoods.Values.Where(static row => row.requireOfficial == default)
                .Select(row => of("guild", row.id, row.limitType, row.limitCount, shop.guildShopRecords, C_GUILDSHOP_BUY.CreateBuilder().SetId(row.id).Build())),
            .. DBC.tokenGoods.Values.Select(row => of("token", row.id, row.limitType, row.limitCount, shop.tokenShopRecords,
                C_TOKENSHOP_BUY.CreateBuilder().SetId(row.id).Build())),
            .. DBC.essenceGoods.Values.Select(row => of("essence", row.id, row.limitType, row.limitCount, shop.essenceShopRecords,
                C_ESSENCESHOP_BUY.CreateBuilder().SetId(row.id).Build())),
            .. DBC.rtaGoods.Values.Where(static row => row.tierLimit == default)
                .Select(row => of("duels", row.id, row.limitType, row.limitCount, shop.rtaShopRecords, C_RTASHOP_BUY.CreateBuilder().SetId(row.id).Build()))
        ];
    }

    static IEnumerable<Offer> techs() =>
    [
        .. DBC.gloryTeches.Values.Select(static tech => (tech, level: Runtime.tech.getTechLevel(Runtime.user.id, tech.id)))
            .Where(static next => DBC.techLevelGlory[next.tech.effect].ContainsKey(next.level + 1))
            .Select(static next => new Offer($"glory tech {next.tech.id}: {next.level}", C_ARENATECH_BUY.CreateBuilder().SetId(next.tech.id).Build())),
        .. DBC.guildTeches.Values.Select(static tech => (tech, level: Runtime.tech.getGuildTechLevel(Runtime.user.id, tech.id)))
            .Where(static next => DBC.techLevelGuild[next.tech.effect].ContainsKey(next.level + 1))
            .Select(static next => new Offer($"guild tech {next.tech.id}: {next.level}", C_GUILDTECH_BUY.CreateBuilder().SetId(next.tech.id).Build()))
    ];

    static IEnumerable<Offer> payments(int day)
    {
        var payment = Runtime.payment;
        int bought(PaymentGoods goods) => payment.shopRecords.GetValueOrDefault(goods.id)?.buyCount ?? 0;
        bool isOpen(PaymentGoods goods) => goods switch
        {
            BeginnerGoods row => !payment.beginnersBoughtIds.Contains(row.id) && row.needLevel <= Runtime.user.level,
            ProgressGoods row => payment.progressPacks[row.condition] is { achieved: true, bought: false },
            PaymentChallengeGoods row => !payment.challengeBoughtIds.Contains(row.id),
            { category: PAYMENT_ITEM_TYPE.PIT_SUBSCRIBE } => payment.subscribeDict.Count == 0,
            _ => bought(goods) < (goods.limitCount > 0 ? goods.limitCount : day)
        };
        int choice = DBC.runeSchools.Values.First(static school => school.typeAlmighty > 0).typeAlmighty;
        return
        [
            .. ((IEnumerable<PaymentGoods>)[.. DBC.beginnerGoods.Values, .. DBC.paymentGoods.Values, .. DBC.paymentChallengeGoods.Values,
                .. DBC.progressGoods.Values]).Where(isOpen)
                    .Select(goods => new Offer($"payment {goods.id}: {bought(goods)}",
                pb_addiction.C_PAY_TEST.CreateBuilder().SetPaymentId(goods.paymentId).SetParam(DBC.paymentPacks[goods.packId].itemType == 0 ? 0 : choice)
                    .Build())),
            .. payment.giftQuests.Values.Where(static gift => gift is { active: true, completed: true, getted: false })
                .Select(static gift => new Offer($"gift of day {gift.day}: ", C_GET_POINT_REWARD.DefaultInstance))
        ];
    }
}
