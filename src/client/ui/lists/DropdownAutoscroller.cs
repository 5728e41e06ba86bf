/// <summary>Lets the arrow keys walk through an open menu, with the row that they have reached always in view, and the enter key choose it.</summary>
public sealed class DropdownAutoscroller : Component
{
    /// <summary>Of all menus the one that was opened last listens.</summary>
    static DropdownAutoscroller? dropdown;

    int at = -1;
    ListItem? reached;

    /// <summary>Long menus scroll; short ones are plain lists.</summary>
    DataListVirtual? scrolled => node.get<DataListVirtual>();
    DataList? plain => node.get<DataList>();
    int length => scrolled?.length ?? plain!.length;

    protected override void onEnable()
    {
        (dropdown, at) = (this, -1);
        Input.released += onKey;
    }

    protected override void onDisable()
    {
        Input.released -= onKey;
        highlight(null);
        if (dropdown == this) dropdown = null;
    }

    void onKey(Key key)
    {
        if (dropdown != this || length == 0) return;
        if (key == Key.down) walk(1);
        else if (key == Key.up) walk(-1);
        else if (key == Key.enter) reached?.button?.onClick?.Invoke();
    }

    void walk(int way)
    {
        at = Math.Clamp((at < 0 ? scrolled?.selectedIndex ?? plain!.selectedIndex : at) + way, 0, length - 1);
        scrolled?.scrollTo(at);
        scrolled?.scrollView();
        highlight(scrolled?.getItemAt(at) ?? plain?.getItemAt(at));
    }

    /// <summary>As if the mouse were over it.</summary>
    void highlight(ListItem? row)
    {
        hover(reached, false);
        reached = row;
        hover(row, true);
    }

    static void hover(ListItem? row, bool on) => (row?.node.get<ButtonFace>() as IPointer)?.hover(on);
}
