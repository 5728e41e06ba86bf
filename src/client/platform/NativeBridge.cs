/// <summary>Takes what the machine below the game answers, each time one text.</summary>
public static class NativeBridge
{
    static readonly Color magenta = new(1, 0, 1, 1);

    /// <summary>Answers come after the question has been asked, as they do from other programs.</summary>
    internal static void later(Callback<string> message, string text) => Loop.post(() => message(text));

    public static void print(string msg) => Log.print(msg, magenta);

    public static void alert(string msg)
    {
        Log.print(msg);
        View.alert(msg);
    }

    public static void google_sign_in(string json) => pass(LoginEvent.GOOGLE_SIGN_IN, json);
    public static void facebook_sign_in(string json) => pass(LoginEvent.FACEBOOK_SIGN_IN, json);
    public static void wechat_pay_result(string json) => pass(PaymentEvent.WECHAT_PAY_CLIENT_RESULT, json);
    public static void alipay_pay_result(string json) => pass(PaymentEvent.ALIPAY_PAY_CLIENT_RESULT, json);

    public static void qq_callback(string msg) => Log.print(msg);
    public static void qq_error(string msg) => View.alert(msg);

    /// <summary>During a restart nobody is there to hear it.</summary>
    static void pass(string name, string json)
    {
        if (sys.inited) sys.dispatch(name, json);
    }
}
