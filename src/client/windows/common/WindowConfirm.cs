/*
 * Buttons and escape key all end in answer, with the matching handler from ConfirmData; other
 * parameters leave an empty question without handlers.
 */
using runtime.common;

/// <summary>Asks yes or no. The escape key says no.</summary>
public class WindowConfirm : WindowBase
{
    [Part] Text contentLabel;
    [Part] Button yesBtn, noBtn;

    protected ConfirmData? data;

    protected override void onOpen()
    {
        data = initParam as ConfirmData;
        contentLabel.text = strutil.format(data?.content ?? "");
        yesBtn.onClick = onYes;
        noBtn.onClick = Escape;
    }

    public override void Escape() => answer(data?.onNo);
    void onYes() => answer(data?.onYes);

    void answer(Handler? handler)
    {
        // The handler was taken from data before this call, so it still runs after closing.
        close();
        handler?.invoke();
    }
}
