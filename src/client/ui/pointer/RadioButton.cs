/// <summary>One of several of which only one is chosen: tabs, orders, filters.</summary>
public class RadioButton : Button
{
    static readonly Guid tabSound = Sounds.numberOf("event:/ui/tab");

    /// <summary>The group that it joins when it starts; empty for none.</summary>
    public string groupName = "";

    string _group = "";

    public RadioButton() => soundEvt = tabSound;

    /// <summary>Its place in the order of joining; -1 before.</summary>
    public int radioIndex { get; private set; } = -1;
    public RadioGroup? group { get; private set; }
    public bool hasGroup => _group != "";

    protected override void onStart() => setGroup(groupName);

    protected override void onRemoved()
    {
        setGroup("");
        group = null;
        base.onRemoved();
    }

    /// <summary>Leaves its group and joins this one, if there is a name.</summary>
    public void setGroup(string name)
    {
        if (hasGroup) group?.leave(this);
        _group = name;
        if (!hasGroup) return;
        group = RadioGroup.getGroup(name) ?? RadioGroup.createGroup(name);
        if (onSelect != null) group.onSelect = onSelect;
        group.addButton(this);
        radioIndex = group.length - 1;
    }

    public override bool selected
    {
        get => base.selected;
        set
        {
            if (value && hasGroup) group!.select(radioIndex);
            else base.selected = value;
        }
    }

    /// <summary>Changes only what is seen of this button.</summary>
    public void setSelectedMute(bool value) => base.selected = value;

    protected override void onClicked()
    {
        if (!disabled) selected = true;
        base.onClicked();
    }
}
