using runtime.common;

/// <summary>Tells something. Whoever asked for it hears when it has been read, however it is closed.</summary>
public sealed class WindowAlert : WindowBase
{
    [Part] Text contentLabel;
    [Part] Button okBtn;

    Handler? onOK;

    protected override void onOpen()
    {
        var data = initParam as AlertData ?? new() { content = initParam?.ToString() ?? "", fontSize = 0 };
        onOK = data.onOK;
        contentLabel.text = strutil.format(data.content);
        if (data.fontSize != 0) contentLabel.style = contentLabel.style with { size = data.fontSize };
        okBtn.onClick = Close;
    }

    protected override void onClose()
    {
        (var read, onOK) = (onOK, null);
        read?.invoke();
    }
}
