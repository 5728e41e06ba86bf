/// <summary>Shows what went wrong in the program, and sends it to its makers unless the player does not want that.</summary>
public sealed class WindowError : WindowBase
{
    [Part] Text contentLabel;
    [Part] Button nosendBtn, okBtn;

    string content = "";

    protected override void onAwake()
    {
        base.onAwake();
        // Names of generic types look like tags.
        contentLabel.markup = false;
        okBtn.onClick = Close;
        nosendBtn.onClick = onNoSend;
    }

    protected override void onOpen() => contentLabel.text = content = initParam?.ToString() ?? "";

    protected override void onClose()
    {
        if (LogReceiver.reportError && content != "") LogReceiver.report(content);
    }

    /// <summary>Neither this one nor any other, until the next start.</summary>
    void onNoSend()
    {
        LogReceiver.reportError = false;
        close();
    }
}
