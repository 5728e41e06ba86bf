/// <summary>
/// Opens pages of the game server one after another and tells what they say. A page speaks to the game by leading to an address
/// of the scheme "message", at once or by a link that the player chooses.
/// </summary>
public sealed class PageHost
{
    const double timeOut = 15;
    /// <summary>Pages that lead on by themselves, one to the next: more than these run in a circle.</summary>
    const int mostJumps = 5;

    /// <summary>A page has something to read.</summary>
    public required Callback<WebPage> shown;
    public required Callback<WebMessage> said;
    /// <summary>There is no page: the reason, in the player's language.</summary>
    public required Callback<string> failed;
    /// <summary>It belongs to somebody else.</summary>
    public required Callback<Uri> strange;

    Uri? current;
    int visits, jumps;

    /// <summary>A link of the page that is shown, or the first address.</summary>
    public void open(string address)
    {
        jumps = 0;
        follow(address);
    }

    void follow(string address)
    {
        if (WebMessage.of(address) is { } message)
        {
            // Only a page of the server can have led here.
            if (current != null) said(message);
            return;
        }
        if (!Uri.TryCreate(current, address, out var page) || !page.IsAbsoluteUri) failed(DBC.text.access_failed);
        else if (!ServerPages.own(page)) strange(page);
        else visit(page);
    }

    void visit(Uri page)
    {
        int visit = ++visits;
        var asking = Web.get(page, timeOut);
        asking.ended += () =>
        {
            // The player has moved on, or the window is gone.
            if (visit == visits) arrive(asking.result!);
        };
    }

    void arrive(WebAnswer answer)
    {
        if (!answer.good)
        {
            failed(strutil.param(DBC.text.request_failed, answer.error));
            return;
        }
        // The server may have sent us on to somebody else.
        if (!ServerPages.own(answer.from!))
        {
            strange(answer.from!);
            return;
        }
        current = answer.from;
        var content = WebPage.read(answer.text);
        if (content.next != null && jumps++ < mostJumps) follow(content.next);
        else shown(content);
    }

    /// <summary>Whatever still arrives is not wanted any more.</summary>
    public void close() => visits++;
}
