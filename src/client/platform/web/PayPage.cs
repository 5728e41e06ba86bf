/// <summary>
/// Pays on a page of the game server, where no wallet is installed. The page says at its end whether something was paid; one that was
/// closed before has not.
/// </summary>
public sealed class PayPage
{
    const string complete = "pay-complete", leave = "pay-leave";

    readonly Callback<bool>? ended;
    bool isPaid;

    PayPage(Callback<bool>? ended) => this.ended = ended;

    /// <summary>False if the server has no such page.</summary>
    public static bool open(string address, Callback<bool>? ended = null)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page) || !ServerPages.own(page)) return false;
        var payment = new PayPage(ended);
        View.open(WINDOW_ID.BROWSER, address);
        payment.begin();
        return true;
    }

    void begin()
    {
        sys.listen(GameEvent.WEB_MESSAGE, onMessage);
        sys.listen(GameEvent.WEB_CLOSED, onClosed);
    }

    void onMessage(WebMessage message)
    {
        if (message.path is not (complete or leave)) return;
        isPaid = message.path == complete;
        View.close(WINDOW_ID.BROWSER);
    }

    void onClosed()
    {
        sys.unlistenOf(this);
        ended?.Invoke(isPaid);
    }
}
