/*
 * Shows a dialog for a name, with its texts, limit, check and callbacks taken from the InputData
 * in initParam. Whether onCancel is set decides the form: with it the delete button appears,
 * without it the switch for relics. Confirming passes the trimmed name to the callbacks that are
 * set, and deleting calls onCancel.
 */
using runtime.common;

/// <summary>Asks for the name of a plan. An old plan can be thrown away here as well; a new one may take the relics along.</summary>
public sealed class WindowSaveplan : WindowBase
{
    [Part] Text titleLabel;
    [Part] TextInput inputLabel;
    [Part] Button doneBtn, deleteBtn;
    [Part] ToggleButton includeRelicBtn;

    InputData? data;

    protected override void onAwake()
    {
        base.onAwake();
        inputLabel.entered += _ => onDoneClick();
        (doneBtn.onClick, deleteBtn.onClick) = (onDoneClick, onDeleteClick);
    }

    protected override void onOpen()
    {
        // Without InputData the fields are empty and confirming does nothing.
        data = initParam as InputData;
        (titleLabel.text, inputLabel.text) = (data?.title ?? "", data?.defaultText ?? "");
        (inputLabel.limit, inputLabel.check) = (data?.charLimit ?? 0, data?.validation);
        if (closeBtn != null) closeBtn.node.active = data?.canClose == true;
        deleteBtn.node.active = data?.onCancel != null;
        includeRelicBtn.node.active = data?.onCancel == null;
    }

    protected override void afterOpen() => inputLabel.focus();

    void onDoneClick()
    {
        string name = inputLabel.text.Trim();
        // A name of blanks only is empty after trimming, and the window then stays open.
        if (data is not { } asked || name == "") return;
        asked.onYes?.Invoke(name);
        asked.onYesWithBool?.Invoke(name, includeRelicBtn.selected);
        // Otherwise closing is left to whoever asked.
        if (asked.closeAfterDone) close();
    }

    void onDeleteClick()
    {
        // Held in a local variable, so the callback stays that of this request whatever closing
        // sets off.
        var asked = data;
        close();
        asked?.onCancel?.Invoke();
    }
}
