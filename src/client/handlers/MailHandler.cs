using runtime.reward;

namespace module.handler;

/// <summary>Whoever has looked into the mailbox has seen all letters.</summary>
public sealed class MailHandler : HandlerBase
{
    public override void start() => sys.listen(MailEvent.CLEAR_NEW, onClearNew);

    void onClearNew()
    {
        if (Runtime.mail?.letters.Values.Any(static letter => letter.isNew) != true) return;
        foreach (var letter in Runtime.mail.letters.Values) letter.isNew = false;
        sys.dispatch(UserEvent.SETTING_SAVE, Seen.setting, nameof(WINDOW_ID.MAIL));
    }
}
