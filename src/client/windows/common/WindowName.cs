using runtime.common;

/// <summary>Asks for a name, which has to be fit for others to read.</summary>
public sealed class WindowName : WindowBase
{
    [Part] Text titleLabel, promptLabel, errorLabel;
    [Part] TextInput inputField;
    [Part] Button doneBtn;

    InputData? data;

    protected override void onAwake()
    {
        base.onAwake();
        inputField.entered += _ => onDone();
    }

    protected override void onOpen()
    {
        DBC.initNames();
        data = initParam as InputData;
        if (!string.IsNullOrEmpty(data?.defaultText)) inputField.text = data.defaultText;
        if (closeBtn != null) closeBtn.node.active = canEsc = data?.canClose == true;
        titleLabel.text = data?.title ?? "";
        promptLabel.text = data?.prompt ?? "";
        errorLabel.text = "";
        inputField.kind = data?.contentType ?? default;
        inputField.limit = data?.charLimit ?? 0;
        inputField.check = data?.validation;
        if (data?.backgroundAlpha > 0) setModelAlpha(data.backgroundAlpha);
        doneBtn.onClick = onDone;
        sys.listen(ViewEvent.REMOVED, onViewRemoved);
    }

    protected override void afterOpen() => inputField.focus();

    /// <summary>What lay over it may have said why a name cannot be had.</summary>
    void onViewRemoved(object view) => typeOn();

    void onDone()
    {
        string text = inputField.text.Trim();
        if (data == null) return;
        if (text == "")
        {
            typeOn();
            return;
        }
        text = data.upperType switch
        {
            INPUT_UPPER_TYPE.FULL => text.ToUpperInvariant(),
            INPUT_UPPER_TYPE.FIRST => char.ToUpperInvariant(text[0]) + text[1..],
            _ => text,
        };
        errorLabel.text = refusal(data, text);
        if (errorLabel.text != "")
        {
            typeOn();
            return;
        }
        data.onYes?.Invoke(text);
        if (data.closeAfterDone) close();
    }

    /// <summary>The button, or Enter, has taken the field away from the keyboard.</summary>
    void typeOn() => UIClock.callLater(inputField.focus);

    /// <summary>Why others cannot be shown this name; empty if they can.</summary>
    static string refusal(InputData data, string text)
    {
        if (data.checkInvalidChar && strutil.is_sensitive(text)) return DBC.text.text_contains_invalid_char;
        int length = strutil.getCharLength(text);
        return data.charLimit > 0 && length > data.charLimit ? strutil.param(DBC.text.text_too_long, data.charLimit, length) : "";
    }
}
