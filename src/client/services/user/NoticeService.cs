using pb_notice;

namespace module.service;

/// <summary>The lines that run over the chat.</summary>
public sealed class NoticeService : ServiceBase
{
    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_UPDATE>(static message => change(notices => notices.addNotice(message.Notice)));
        recv<S_REMOVE>(static message => change(notices => notices.removeNotice(message.Id)));
    }

    static void change(Action<runtime.notice.Data> change)
    {
        if (Runtime.notice == null) return;
        change(Runtime.notice);
        // An open chat shows them over its lines, together with the rest of the server.
        sys.dispatch(GameEvent.MAINTAIN_UPDATE);
    }

    void initHandler(S_INIT message)
    {
        Runtime.notice = new();
        foreach (var notice in message.NoticeList) Runtime.notice.addNotice(notice);
    }
}
