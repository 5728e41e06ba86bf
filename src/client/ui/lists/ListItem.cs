/// <summary>
/// Draws one row of the data of a list. Rows are used again for other data, so they keep nothing beyond what the list
/// hands them.
/// </summary>
[Templated]
public abstract class ListItem : Component
{
    /// <summary>Its place in the data of its list.</summary>
    public int index;
    public object? data;
    public DataList? container;
    public DataListVirtual? containerVirtual;

    Button? _button;
    bool _selected;

    /// <summary>What players press: the row itself, or what its template names so.</summary>
    public Button? button
    {
        get => _button ??= node.get<Button>() ?? node.find("button")?.get<Button>();
        set => _button = value;
    }

    public Box rectTransform => (Box)node;

    public bool selected
    {
        get => _selected;
        set
        {
            _selected = value;
            updateSelect(value);
        }
    }

    /// <summary>Draws <see cref="data"/>.</summary>
    public abstract void refresh();

    /// <summary>Things that are locked or in use say no; their clicks are reported all the same.</summary>
    public virtual bool canSelect() => true;
    protected virtual void onClicked() { }
    /// <summary>Shows whether it is selected.</summary>
    protected virtual void updateSelect(bool value) { }
    /// <summary>Shows a mark that the owner of the list has given to its data, such as "locked".</summary>
    public virtual void decorate(string decorater, int value) { }
    public virtual void trigger(int trigger) { }
    /// <summary>Ends what still moves, because other data come.</summary>
    public virtual void reset() { }

    public void setList(DataList list)
    {
        listen();
        container = list;
    }

    public void setList(DataListVirtual list)
    {
        listen();
        containerVirtual = list;
    }

    void listen()
    {
        if (node.above<ScrollView>() != null) ScrollElement.bind(node);
        if (button == null) return;
        button.onClick ??= onSelectSelf;
        button.onKeep ??= onKeepSelf;
    }

    protected virtual void onSelectSelf()
    {
        onClicked();
        bool can = canSelect();
        if (container != null) container.click(this, can);
        else containerVirtual?.click(this, can);
    }

    /// <summary>The list, if a click on this button chooses the row.</summary>
    internal object? listThatChooses(EventTriggerListener pressed) =>
        pressed != button || button.onClick != onSelectSelf ? null : container != null ? container : containerVirtual;

    void onKeepSelf()
    {
        if (container != null) container.onKeep?.Invoke(index);
        else containerVirtual?.onKeep?.Invoke(index);
    }

    public bool containerUnselectable() => container?.unselectable == true || containerVirtual?.type == LIST_SELECT_TYPE.NO_SELECT;
}
