/*
 * Fills its field from an InputData at each opening; the button and the Enter key both lead to
 * onDone, while cancelling closes without calling onYes.
 */
using runtime.common;

/// <summary>Asks for a line of text and hands it over as it was typed.</summary>
public sealed class WindowInput : WindowBase
{
    [Part] Text promptLabel;
    [Part] TextInput inputField;
    [Part] Button doneBtn, cancelBtn;

    InputData? data;

    protected override void onAwake()
    {
        base.onAwake();
        // Added here and not in onOpen, since += at each opening would make one Enter answer
        // several times.
        inputField.entered += _ => onDone();
    }

    protected override void onOpen()
    {
        data = initParam as InputData;
        promptLabel.text = data?.prompt ?? "";
        inputField.kind = data?.contentType ?? default;
        inputField.limit = data?.charLimit ?? 0;
        inputField.check = data?.validation;
        inputField.text = data?.defaultText ?? "";
        doneBtn.onClick = onDone;
        cancelBtn.onClick = Close;
    }

    protected override void afterOpen() => inputField.focus();

    void onDone()
    {
        // The text goes out untrimmed and possibly empty.
        data?.onYes?.Invoke(inputField.text);
        close();
    }
}
