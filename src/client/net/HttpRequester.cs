/// <summary>
/// Small requests over HTTP: notices, sign-ins, orders. One of the two callbacks gets a text, in a later fixed step: the body
/// of the answer, or what went wrong. They are called even if whoever asked has gone meanwhile.
/// </summary>
public sealed class HttpRequester : Component
{
    public const string CONTENT_FORM = "application/x-www-form-urlencoded", CONTENT_JSON = "application/json";
    const double timeOut = 10;

    sealed record RequestInstance(Op<WebAnswer> exchange, Callback<string> successHandler, Callback<string> failedHandler);

    /// <summary>In the order in which they were made.</summary>
    static readonly List<RequestInstance> requests = [];

    /// <summary>Sends the data as a form of several parts, whatever the headers say.</summary>
    public static void request(string url, IReadOnlyDictionary<string, string> data, IReadOnlyDictionary<string, string>? headers,
        Callback<string> onSuccess, Callback<string> onFailed)
    {
        var form = new MultipartFormDataContent();
        foreach (var (name, value) in data) form.Add(new StringContent(value), name);
        send(url, address => Web.post(address, form, timeOut, CONTENT_JSON), onSuccess, onFailed);
        // The values are passwords and tokens as often as not.
        foreach (string name in data.Keys) Log.print(" param> " + name);
    }

    public static void request(string url, Callback<string> onSuccess, Callback<string> onFailed) =>
        send(url, static address => Web.get(address, timeOut), onSuccess, onFailed);

    static void send(string url, Func<Uri, Op<WebAnswer>> ask, Callback<string> onSuccess, Callback<string> onFailed)
    {
        var address = WebAddress.read(url);
        if (address != null) Log.print("http request: " + WebAddress.forLog(address));
        requests.Add(new(address == null ? refused() : ask(address), onSuccess, onFailed));
    }

    static Op<WebAnswer> refused()
    {
        var exchange = new Op<WebAnswer>();
        exchange.finish(new(0, [], "Network Error"));
        return exchange;
    }

    protected override void onStep()
    {
        if (requests.Count == 0 || !requests.Exists(static r => r.exchange.done)) return;
        var ended = requests.FindAll(static r => r.exchange.done);
        requests.RemoveAll(static r => r.exchange.done);
        foreach (var (exchange, succeeded, failed) in ended)
        {
            var answer = exchange.result!;
            if (answer.good) SafeCall.run(succeeded, answer.text);
            else SafeCall.run(failed, answer.error!);
        }
    }
}
