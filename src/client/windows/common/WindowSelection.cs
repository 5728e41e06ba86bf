/*
 * Shows one button for each item of SelectionData and hides the rest. A click runs the item's
 * handler and then closes the window. Where hasClose is not set, there is no close button and the
 * escape key does nothing, so the player has to choose.
 */
using runtime.common;

/// <summary>Offers up to three ways to go on.</summary>
public sealed class WindowSelection : WindowBase
{
    [Part] Text contentLabel;
    [Part] Button[] optionBtns;

    SelectionData? data;

    protected override void onOpen()
    {
        data = initParam as SelectionData;
        contentLabel.text = strutil.format(data?.content ?? "");
        if (closeBtn != null) closeBtn.node.active = data?.hasClose == true;
        // Past the end of the items this yields null, which hides the button: two items leave the
        // third one hidden.
        for (int i = 0; i < optionBtns.Length; i++) show(optionBtns[i], data?.items?.ElementAtOrDefault(i));
    }

    public override void Escape()
    {
        if (data?.hasClose == true) close();
    }

    void show(Button option, SelectionDataItem? item)
    {
        option.node.active = item != null;
        if (item == null) return;
        (option.label, option.disabled) = (item.label, item.isDisable);
        // Any colour other than BLUE gets the orange look.
        option.node.get<engine.Frame>()!.look = Theme.look(item.color == BUTTON_COLOR.BLUE ? "blue_l" : "orange_l");
        option.onClick = () =>
        {
            item.handler?.invoke();
            close();
        };
    }
}
