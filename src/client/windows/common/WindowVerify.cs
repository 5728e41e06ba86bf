/*
 * Runs onYes only if the typed word matches VERIFY_STR; otherwise it says so and stays open for
 * another try. The button and the Enter key share this check, while the other button runs onNo
 * without it.
 */
using runtime.common;

/// <summary>Before something that cannot be undone: the player has to type a word.</summary>
public sealed class WindowVerify : WindowBase
{
    const string VERIFY_STR = "DELETE";

    [Part] Text titleLabel, contentLabel, sampleLabel;
    [Part] TextInput inputField;
    [Part] Button yesBtn, noBtn;

    VerifyData? data;

    protected override void onAwake()
    {
        base.onAwake();
        inputField.entered += _ => onYes();
    }

    protected override void onOpen()
    {
        data = initParam as VerifyData;
        titleLabel.text = strutil.format(data?.title ?? "");
        contentLabel.text = strutil.format(data?.content ?? "");
        sampleLabel.text = strutil.param(DBC.text.verify_type, strutil.warp(VERIFY_STR, Config.color.fontRed));
        inputField.text = "";
        yesBtn.onClick = onYes;
        noBtn.onClick = onNo;
    }

    protected override void afterOpen() => inputField.focus();
    /// <summary>
    /// From here on the handlers are gone, so onYes and onNo must call theirs before they close.
    /// </summary>
    protected override void onClose() => data = null;

    void onYes()
    {
        // Case does not matter, but spaces do: "delete" passes, "delete " does not.
        if (inputField.text.ToUpperInvariant() != VERIFY_STR)
        {
            View.prompt(DBC.text.verify_code_wrong);
            return;
        }
        data?.onYes?.invoke();
        close();
    }

    void onNo()
    {
        data?.onNo?.invoke();
        close();
    }
}
