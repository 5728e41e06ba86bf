/// <summary>A setting with a few levels, in a list that opens above the window. The player is asked before it changes.</summary>
sealed class LevelChoice<T> where T : struct, Enum
{
    readonly Button opener;
    readonly DataList list;
    readonly T[] levels;
    readonly DEFNAMES names;
    readonly Func<T> stored;
    readonly Callback<T> apply;

    public LevelChoice(Button opener, DataList list, T[] levels, DEFNAMES names, Func<T> stored, Callback<T> apply)
    {
        (this.opener, this.list, this.levels, this.names, this.stored, this.apply) = (opener, list, levels, names, stored, apply);
        list.fill([.. levels.Select(nameOf)]);
        list.onSelect = choose;
        opener.onClick = () => View.popui(list.node);
    }

    string nameOf(T level) => DBC.getDefname(names, level);

    /// <summary>A stored level that the list does not offer leaves everything as it is.</summary>
    public void show()
    {
        int row = Array.IndexOf(levels, stored());
        if (row < 0) return;
        list.setSelectIndexMute(row);
        opener.label = nameOf(levels[row]);
    }

    void choose(int row)
    {
        View.hidePopui();
        var level = levels[row];
        // The old one stays chosen until the player has agreed.
        show();
        if (!level.Equals(stored())) WindowSetting.ask(strutil.format(DBC.text.change_setting_dialog, nameOf(level)), () => change(level));
    }

    void change(T level)
    {
        apply(level);
        show();
    }
}
