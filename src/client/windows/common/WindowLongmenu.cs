using runtime.common;

/// <summary>Lets the player choose one row of a list, such as a language or a server.</summary>
public sealed class WindowLongmenu : WindowBase
{
    /// <summary>A longer list scrolls.</summary>
    public float maxHeight = 620;

    [Part] Text titleLabel;
    [Part] Box scroller;
    [Part] DataListVirtual list;
    [Part] Button okBtn, cancelBtn;

    MenuData? data;

    protected override void onOpen()
    {
        data = initParam as MenuData;
        titleLabel.text = data?.title ?? "";
        list.fill(data?.datas ?? []);
        list.setSelectIndex(data?.defaultIndex ?? -1);
        list.scroller!.position = Vector2.UnitY;
        var scroll = list.scroller!;
        float edge = scroller.size.Y - scroll.view.size.Y;
        scroller.wish = scroller.wish with { height = MathF.Min(scroll.content.size.Y + edge, maxHeight) };
        okBtn.onClick = onOK;
        cancelBtn.onClick = Close;
    }

    void onOK()
    {
        data?.onSelect?.Invoke(list.selectedIndex);
        close();
    }
}
