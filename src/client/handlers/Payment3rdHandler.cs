using System.Globalization;
using op;
using runtime.payment;

namespace module.handler;

/// <summary>
/// Orders from those who take payments, and hands the order to the player's wallet or shows it as a code. That something was
/// paid is up to the game server to say.
/// </summary>
public sealed class Payment3rdHandler : HandlerBase
{
    const int codeSize = 1024, failed = 1, paid = 0, paidStatus = 9000;

    /// <summary>What is on order. Whoever taps again wants no second one, and who has chosen something else meanwhile wants only that.</summary>
    (Type, string, int)? ordered;

    public override void start()
    {
        sys.listen(PaymentEvent.WECHAT_BUY, onWechatBuy);
        sys.listen(PaymentEvent.WECHAT_QRCODE, onWechatQrcode);
        sys.listen(PaymentEvent.WECHAT_PAY_CLIENT_RESULT, onWechatResult);
        sys.listen(PaymentEvent.ALIPAY_BUY, onAlipayBuy);
        sys.listen(PaymentEvent.ALIPAY_PAY_CLIENT_RESULT, onAlipayResult);
    }

    void onWechatBuy(string product, int param, string name) =>
        order<WxPrepayResponse>(Config.server.buy.wechat, product, param, name, static (_, text) => Native.wx_pay(text));
    void onAlipayBuy(string product, int param, string name) =>
        order<ZfbOrderResponse>(Config.server.buy.alipay, product, param, name, static (answer, _) => Native.zfb_pay(answer.order));
    void onWechatQrcode(string product, int param, string name) =>
        order<WxNativeResponse>(Config.server.buy.wxnative, product, param, name,
            static (answer, _) => View.open(WINDOW_ID.QRCODE, new CodeMatrix(answer.code_url, codeSize)));

    /// <param name="goOn">With the answer, and how it was written.</param>
    void order<T>(string address, string product, int param, string name, Callback<T, string> goOn) where T : OrderResponse
    {
        var wish = (typeof(T), product, param);
        if (ordered == wish) return;
        ordered = wish;
        var form = new Dictionary<string, string>
        {
            ["user_id"] = Runtime.user.id.ToString(CultureInfo.InvariantCulture), ["product_id"] = product, ["product_name"] = name, ["param"] = param.ToString(CultureInfo.InvariantCulture),
        };
        HttpRequester.request(address, form, new Dictionary<string, string> { ["Content-Type"] = HttpRequester.CONTENT_FORM }, text =>
        {
            if (ordered != wish) return;
            ordered = null;
            if (Json.tryRead<T>(text) is not { } answer) refuse(DBC.text.create_prepay_failed);
            else if (!answer.success) refuse(answer.reason);
            else
            {
                // The answer itself is as good as money.
                Log.print($"{typeof(T).Name}: ordered {product}");
                goOn(answer, text);
            }
        }, error =>
        {
            if (ordered != wish) return;
            ordered = null;
            refuse($"{DBC.text.create_prepay_failed}\n{error}");
        });
    }

    static void refuse(string reason)
    {
        View.open(WINDOW_ID.ALERT, reason);
        removeMask();
    }

    /// <summary>Whoever waits for the payment can go on.</summary>
    static void removeMask() => sys.dispatch(SystemEvent.MSG_RECEIVED, OPCODE.PAYMENT_C_PURCHASE);

    void onWechatResult(string json)
    {
        Log.print("Wechat Pay Result:\n" + json);
        if (Json.tryRead<WxPayClientResponse>(json) is not { } answer) return;
        if (answer.code == failed) View.open(WINDOW_ID.ALERT, "WX pay error. Message:" + answer.message);
        if (answer.code != paid) removeMask();
    }

    void onAlipayResult(string json)
    {
        Log.print("Alipay Pay Result:\n" + json);
        if (Json.tryRead<ZfbPayClientResponse>(json) is not { status: not paidStatus } answer) return;
        View.open(WINDOW_ID.ALERT, answer.message);
        removeMask();
    }
}
