/// <summary>Radio buttons that share a name. A group lives from its first member to its last.</summary>
public sealed class RadioGroup(string name)
{
    static readonly Dictionary<string, RadioGroup> allGroups = [];

    readonly List<RadioButton> _buttons = [];

    public readonly string name = name;

    /// <summary>Gets the chosen place after every choice, also if nothing has changed.</summary>
    public Callback<int>? onSelect;

    public static RadioGroup? getGroup(string name) => allGroups.GetValueOrDefault(name);
    public static RadioGroup createGroup(string name) => allGroups[name] = new(name);
    public static void removeGroup(string name) => allGroups.Remove(name);
    public static bool contains(string name) => allGroups.ContainsKey(name);

    public int length => _buttons.Count;
    public RadioButton? getButton(int index) => index >= 0 && index < length ? _buttons[index] : null;

    public void addButton(RadioButton button) => _buttons.Add(button);
    public void remove(RadioButton button) => _buttons.Remove(button);

    internal void leave(RadioButton button)
    {
        remove(button);
        // A group that came later may bear the name by now.
        if (length == 0 && getGroup(name) == this) removeGroup(name);
    }

    /// <summary>Any number that is no place chooses none.</summary>
    public void select(int index)
    {
        if (length == 0) return;
        for (int i = 0; i < length; i++) _buttons[i].btnStatus.setSelect(i == index);
        onSelect?.Invoke(index);
    }

    /// <summary>For all that are members now.</summary>
    public Callback? onClick
    {
        set
        {
            foreach (var button in _buttons) button.onClick = value;
        }
    }

    public Callback? onDisableClick
    {
        set
        {
            foreach (var button in _buttons) button.onDisableClick = value;
        }
    }
}
