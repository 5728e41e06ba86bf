using runtime.common;

/// <summary>Tooltips, and lists that stand above everything while the player chooses.</summary>
public partial class CanvasMain
{
    /// <summary>A click on an entry has to reach it before the list goes back.</summary>
    const double popupFarewell = 0.01;

    /// <summary>Covers the screen behind the list and takes the clicks beside it.</summary>
    [Part] Box popupLayer;

    Node? curPopupUI, curPopupUIParent;
    Wish curPopupWish = Wish.none;
    BaseTooltip? _tooltip, _titleTooltip, _buffsTooltip;
    /// <summary>What a tooltip is about, and how things stood when the player asked.</summary>
    Node? explained;
    (Vector3, WindowBase?, bool) asked;

    public void showPopup(Node element)
    {
        cancel(returnPopup);
        returnPopup();
        curPopupUIParent = element.parent;
        // It keeps its size, whatever the scale of the canvas that it comes from.
        var scale = element.parent?.above<Canvas>()?.node.localScale ?? Vector3.One;
        popupLayer.localScale = scale / node.localScale.X;
        curPopupUI = element;
        // Whatever has never been shown gets its size now.
        element.active = true;
        var (box, size) = ((Box)element, ((Box)element).size);
        curPopupWish = box.wish;
        element.setParent(popupLayer, keepWorld: true);
        // Here it has no neighbours to follow any more.
        box.wish = Wish.none;
        box.setSize(size);
        popupLayer.active = true;
    }

    public void hidePopup()
    {
        cancel(returnPopup);
        later(popupFarewell, returnPopup);
    }

    void returnPopup()
    {
        if (curPopupUI is { alive: true } element)
        {
            if (curPopupUIParent is { alive: true } home) element.setParent(home, keepWorld: true);
            else element.destroy();
            ((Box)element).wish = curPopupWish;
            element.active = false;
        }
        (curPopupUI, curPopupUIParent) = (null, null);
        popupLayer.active = false;
    }

    public void showTooltip(Node anchor, TooltipData data)
    {
        hideTooltip();
        (explained, asked) = (anchor, lookAt(anchor));
        if (!string.IsNullOrEmpty(data.title))
        {
            var titled = show(ref _titleTooltip, "title_tooltip", (Box)anchor, data);
            if (titled != null && BaseTooltip.enableSubTooltip && data is { items.Length: > 0, subPosition: not TOOLTIP_POSITION.NONE })
                show(ref _buffsTooltip, "multi_tooltip", (Box)titled.node, new() { items = data.items, position = data.subPosition });
        }
        else if (!string.IsNullOrEmpty(data.text)) show(ref _tooltip, "desc_tooltip", (Box)anchor, data);
        else if (data.items is { Length: > 0 }) show(ref _buffsTooltip, "multi_tooltip", (Box)anchor, data);
        // One that stays takes the touch that puts it away. Under a finger that is still down it must not stand in the way of the click.
        bool stays = anchor.get<Button>() is not { pressed: true };
        foreach (var tooltip in (ReadOnlySpan<BaseTooltip?>)[_tooltip, _titleTooltip, _buffsTooltip]) tooltip?.node.get<Graphic>()?.hit = stays;
    }

    BaseTooltip? show(ref BaseTooltip? tooltip, string template, Box anchor, TooltipData data)
    {
        tooltip ??= PrefabHelper.inst("component", template, node)?.get<BaseTooltip>();
        if (tooltip == null) return null;
        tooltip.node.active = true;
        tooltip.setData(data);
        tooltip.resize();
        tooltip.setAnchor(anchor);
        return tooltip;
    }

    static (Vector3, WindowBase?, bool) lookAt(Node anchor) => (anchor.position, View.getFirstWindow(), View.isCovered);

    /// <summary>After a click it stays until something else is pressed, or the button is gone, moves or gets covered.</summary>
    void checkTooltip()
    {
        if (explained == null || explained.get<Button>() is { pressed: true }) return;
        if (Input.selected != explained || !explained.shown || lookAt(explained) != asked) hideTooltip();
    }

    public void hideTooltip()
    {
        explained = null;
        foreach (var tooltip in (ReadOnlySpan<BaseTooltip?>)[_tooltip, _titleTooltip, _buffsTooltip])
            if (tooltip != null) tooltip.node.active = false;
    }
}
