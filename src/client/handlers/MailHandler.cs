namespace module.handler;

/// <summary>Whoever has looked into the mailbox has seen all letters.</summary>
public sealed class MailHandler : HandlerBase
{
    public override void start() => sys.listen(MailEvent.CLEAR_NEW, onClearNew);

    void onClearNew()
    {
        if (Runtime.mail == null) return;
        foreach (var letter in Runtime.mail.letters.Values) letter.isNew = false;
    }
}
