/// <summary>A text to take along.</summary>
public sealed class WindowSharemsg : WindowBase
{
    [Part] TextInput inputField;
    [Part] Button copyBtn;

    protected override void onAwake()
    {
        base.onAwake();
        copyBtn.onClick = onCopy;
    }

    protected override void onOpen()
    {
        // A limit taken from the shared chat constants, the same for every opener.
        inputField.limit = DBC.chatConstants.contentLength;
        // The opener may pass any object; its string form is shown, and null leaves the field
        // empty.
        inputField.text = initParam?.ToString() ?? "";
    }

    void onCopy()
    {
        // Reads the field and not initParam, so an edit made here is copied too.
        Device.clipboard = inputField.text;
        View.prompt(DBC.text.text_copied);
    }
}
