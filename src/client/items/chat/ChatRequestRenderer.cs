using runtime.common;

/// <summary>Somebody waits for the player's answer, for a while.</summary>
public sealed class ChatRequestRenderer : ChatBaseRenderer
{
    const double tick = 0.2;

    [Part] Text contentLabel, countdownLabel;
    [Part] Button acceptBtn, rejectBtn;

    ConfirmData? _data;

    protected override void onAwake()
    {
        acceptBtn.onClick = () => _data?.onYes?.invoke();
        rejectBtn.onClick = () => _data?.onNo?.invoke();
    }

    public void setData(ConfirmData request)
    {
        _data = request;
        contentLabel.text = request.content;
    }

    /// <summary>Only while it is shown: in the pool the time of an old request would end newer ones.</summary>
    protected override void onEnable() => every(0, tick, updateTime);
    protected override void onDisable() => cancel(updateTime);

    void updateTime()
    {
        if (_data?.remain is { remainSecond: > 0 } remain)
        {
            countdownLabel.text = timeutil.H_M_S(remain.remainSecond);
            return;
        }
        cancel(updateTime);
        sys.dispatch(ChatEvent.REQUEST_TIMEOUT);
    }
}
