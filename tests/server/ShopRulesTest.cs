using pb_addiction;
using pb_mail;
using pb_payment;
using pb_user;
using protocol;
using server.game;
using Linking = pb_user.S_BIND_ACCOUNT.Types.ERROR_CODE;

namespace tests.server;

/// <summary>What is sold and given away, by the rules of the server alone.</summary>
public sealed class ShopRulesTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    const int monthCard = 9, handful = 1;
    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    static void pass(int days) => Now.shift += days * 86_400_000L;

    bool buy(int payment) => game.ask<S_PAY_TEST>(C_PAY_TEST.CreateBuilder().SetPaymentId(payment).Build()).Result == default;

    [Fact]
    public void a_month_card_brings_a_share_for_each_day_also_for_those_that_were_missed()
    {
        _ = tables;
        int gems = 0, days = DBC.subscribes[1].durationDays, share = DBC.subscribes[1].items[0].count;
        void read(IEnumerable<Message> told) =>
            gems += told.OfType<S_ADD>().SelectMany(static letters => letters.MailDataList).SelectMany(static letter => letter.ItemList)
                .Where(static item => item.Type == commdef.MAIL_ITEM_TYPE.MI_DIAMOND).Sum(static item => item.Count);
        read(game.send(C_PAY_TEST.CreateBuilder().SetPaymentId(monthCard).Build()));
        Assert.Equal(share, gems);
        pass(3);
        read(game.tick());
        Assert.Equal(4 * share, gems);
        Assert.False(buy(monthCard));
        pass(days + 5);
        read(game.tick());
        Assert.Equal(days * share, gems);
        Assert.True(buy(monthCard));
    }

    [Fact]
    public void a_voucher_pays_for_one_thing_of_its_price()
    {
        var request = C_VOUCHER_BUY.CreateBuilder().SetPaymentId(handful).Build();
        Assert.Equal(S_VOUCHER_BUY.Types.ERROR_CODE.NO_VOUCHER, game.ask<S_VOUCHER_BUY>(request).Result);
        game.give(static player => player.set(player.get<pb_payment.S_INIT>().ToBuilder()
            .AddVoucher(Voucher.CreateBuilder().SetId(DBC.payments[handful].priceId).SetCount(1)).Build()));
        int diamonds = game.user.Diamond;
        Assert.Equal(default, game.ask<S_VOUCHER_BUY>(request).Result);
        Assert.Equal(S_VOUCHER_BUY.Types.ERROR_CODE.NO_VOUCHER, game.ask<S_VOUCHER_BUY>(request).Result);
        Assert.Equal(diamonds + DBC.payments[handful].refundDiamond, game.user.Diamond);
    }

    [Fact]
    public void a_guest_links_one_account_that_is_free()
    {
        game.world.store.execute("INSERT INTO account VALUES ('lantern-free', x'00'), ('lantern-taken', x'00'), ('guest-free', x'00')");
        Assert.Equal(default, game.world.create("lantern-taken", "Fennel"));
        Linking link(string account) => game.ask<S_BIND_ACCOUNT>(C_BIND_ACCOUNT.CreateBuilder().SetNewAccount(account).Build()).Result;
        Assert.Equal((Linking.INVALID_NAME, Linking.INVALID_NAME, Linking.ALREADY_IN_USE), (link("guest-free"), link("lantern-missing"), link("lantern-taken")));
        Assert.Equal((Linking.OK, Linking.ALREADY_BIND), (link("lantern-free"), link("lantern-free")));
    }
}
