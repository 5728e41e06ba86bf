/// <summary>
/// Asks for a page, at several addresses if there are several, and twice at each, because a single request may get lost. The
/// first answer that can be read is taken. Only when all have failed is that told.
/// </summary>
/// <param name="unreadable">What to say of an answer that makes no sense; without it, what exactly is wrong with it.</param>
sealed class Inquiry<T>(Func<string, T> read, Callback<string, T> succeeded, Callback<string> failed, string? unreadable = null)
{
    const double timeOut = 15;
    const int tries = 2;

    int left;
    string reason = "";
    bool ended;

    /// <param name="page">Follows directly behind each address.</param>
    public void ask(IReadOnlyList<string> addresses, string page)
    {
        left = addresses.Count * tries;
        foreach (string address in addresses)
            for (int i = 0; i < tries; i++) ask(address, page);
        if (left == 0 && !ended) fail();
    }

    void ask(string address, string page)
    {
        if (WebAddress.read(address + page) is not { } full)
        {
            reason = "This address is not safe.";
            left--;
            return;
        }
        Log.print("load by webrequest:" + WebAddress.forLog(full));
        var request = Web.get(full, timeOut);
        request.ended += () => take(address, request.result!);
    }

    void take(string address, WebAnswer answer)
    {
        if (ended) return;
        if (answer.good && tryRead(answer.text, out var result))
        {
            ended = true;
            succeeded(address, result!);
            return;
        }
        if (!answer.good) reason = answer.error!;
        if (--left == 0) fail();
    }

    bool tryRead(string text, out T? result)
    {
        result = default;
        try
        {
            result = read(text);
            return true;
        }
        catch (Exception e) when (e is System.Text.Json.JsonException or InvalidDataException or NotSupportedException)
        {
            Log.printWarning(e.Message);
            if (unreadable != "") reason = unreadable ?? e.Message;
            return false;
        }
    }

    void fail()
    {
        ended = true;
        failed(reason);
    }
}
