using runtime.common;

/// <summary>
/// An invitation that somebody has sent. It goes after a while without an answer; the chat still offers it until its own time
/// is over.
/// </summary>
[Templated]
public sealed class WidgetRequest : Component
{
    const double patience = 10, farewell = 1;

    [Part] Text contentLabel;
    [Part] Button acceptBtn, rejectBtn, hideBtn;

    ConfirmData? _data;

    protected override void onAwake()
    {
        node.active = false;
        acceptBtn.onClick = onAccept;
        rejectBtn.onClick = onReject;
        hideBtn.onClick = hide;
    }

    public void show(ConfirmData data)
    {
        cancel(hide);
        cancel(disableSelf);
        node.active = true;
        node.get<Animator>()?.trigger(Trigger.Show);
        _data = data;
        contentLabel.text = data.content;
        later(patience, hide);
    }

    public void hide()
    {
        cancel(hide);
        cancel(disableSelf);
        if (!node.active) return;
        node.get<Animator>()?.trigger(Trigger.Hide);
        later(farewell, disableSelf);
    }

    void disableSelf() => node.active = false;

    void onAccept() => answer(_data?.onYes);
    void onReject() => answer(_data?.onNo);

    void answer(Handler? handler)
    {
        if (handler == null) return;
        // One answer only, however quick the fingers are.
        _data = null;
        handler.invoke();
        hide();
    }
}
