using runtime.payment;
using tests.boot;

namespace tests.services;

/// <summary>Paying with the whole client, on the pages of a till that takes no money.</summary>
public sealed class PaymentTest : Session
{
    const string firstLink = "linkList/renderer_0";

    [Fact]
    public void who_links_an_account_can_pay_in_each_way()
    {
        client.startWhole();
        client.signIn(server.address);
        choose("alipayBtn");
        client.tap("buyBtn");
        Assert.Equal(DBC.text.guest_cannot_pay, read(WINDOW_ID.ALERT));
        client.tap("okBtn");
        client.tap("btnBind");
        client.tap(firstLink);
        Assert.Equal(DBC.text.account_bind_success, read(WINDOW_ID.ALERT));
        client.tap("okBtn");
        View.close(WINDOW_ID.SETTING);

        foreach (string way in (string[])["alipayBtn", "wechatBtn", "qrcodeBtn"])
        {
            int diamonds = Runtime.user.diamond;
            choose(way);
            // Whoever taps twice pays once.
            var buy = WholeClient.find("buyBtn")!.get<Button>()!.onClick!;
            buy();
            buy();
            if (way == "qrcodeBtn") client.tap("codeBtn");
            client.tap(firstLink);
            client.runUntil(() => Runtime.user.diamond == diamonds + DBC.payments[1].refundDiamond);
            client.runUntil(static () => !View.isOpen(WINDOW_ID.QRCODE) && !View.isOpen(WINDOW_ID.CHECKOUT));
            Assert.False(View.isOpen(WINDOW_ID.ALERT));
        }
        Assert.Equal(3, Runtime.payment.shopRecords[1].buyCount);
    }

    [Fact]
    public void what_a_letter_brings_can_be_spent_in_the_shop()
    {
        client.startWhole();
        client.signIn(server.address);
        View.open(WINDOW_ID.MAIL);
        int diamonds = Runtime.user.diamond;
        client.tap("getBtn");
        client.runUntil(static () => Runtime.mail.letters.Count == 0);
        Assert.True(Runtime.user.diamond > diamonds);
        View.close(WINDOW_ID.MAIL);

        var (gold, goods) = (Runtime.user.gold, DBC.diamondGoods[3]);
        View.open(WINDOW_ID.SHOP);
        client.tap(() => View.getOpenedWindow(WINDOW_ID.SHOP)!.node.below<GoodsRenderer>().FirstOrDefault(cell => cell.data == goods)?.node as Box);
        client.tap("yesBtn");
        client.runUntil(() => Runtime.user.gold == gold + goods.count);
    }

    void choose(string way)
    {
        View.open(WINDOW_ID.CHECKOUT, new PaymentBuyOrder { goods = DBC.paymentGoods[1] });
        client.tap(way);
    }
}
