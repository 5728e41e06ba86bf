using dbc;
using runtime.payment;

/// <summary>The last word before somebody pays: what it is, what it costs, and which wallet is to pay.</summary>
public sealed class WindowCheckout : WindowBase
{
    [Part] Text nameLabel, priceLabel;
    [Part] RadioButton wechatBtn, qrcodeBtn, alipayBtn;
    [Part] Button buyBtn;

    /// <summary>The wallet that paid last, for the next purchase.</summary>
    static int lastMethod;

    PaymentTemplate? payment;
    PaymentBuyOrder? order;

    RadioButton[] methods => [alipayBtn, wechatBtn, qrcodeBtn];

    protected override void onOpen()
    {
        order = initParam as PaymentBuyOrder;
        payment = order == null ? null : DBC.payments[order.goods.paymentId];
        if (payment == null || order == null) return;
        string name = DBC.paymentPacks.GetValueOrDefault(order.goods.packId)?.name ?? payment.marketId;
        nameLabel.text = order.param < 1 ? name : $"{name} #{order.param}";
        priceLabel.text = PaymentHelper.getPrice(payment);
        methods[lastMethod].selected = true;
        buyBtn.onClick = onBuy;
    }

    protected override void afterOpen()
    {
        if (Config.server.pay_block) View.open(WINDOW_ID.ALERT, new runtime.common.AlertData { content = DBC.text.cur_server_cannot_pay, onOK = Handler.make(close) });
    }

    void onBuy()
    {
        if (Setting.account.method == LOGIN_METHOD.GUEST)
        {
            View.open(WINDOW_ID.ALERT, new runtime.common.AlertData { content = DBC.text.guest_cannot_pay, onOK = Handler.make(View.open, WINDOW_ID.SETTING, (object?)null) });
            close();
            return;
        }
        if (Array.Find(methods, static method => method.selected) is not { } method) return;
        lastMethod = Array.IndexOf(methods, method);
        var (way, isBlocked) = method == alipayBtn ? (PaymentEvent.ALIPAY_BUY, Config.server.alipay_block)
            : (method == wechatBtn ? PaymentEvent.WECHAT_BUY : PaymentEvent.WECHAT_QRCODE, Config.server.wxpay_block);
        if (isBlocked) View.prompt(DBC.text.unsupported_pay_type);
        else sys.dispatch(way, payment!.marketId, order!.param, nameLabel.text);
    }
}
