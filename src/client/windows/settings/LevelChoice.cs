/// <summary>A setting with a few levels. The player is asked before it changes.</summary>
sealed class LevelChoice
{
    readonly RadioButton[] buttons;
    readonly DEFNAMES names;
    readonly int[] levels;
    readonly Func<int> stored;
    readonly Callback<int> apply;

    public LevelChoice(RadioButton[] buttons, DEFNAMES names, int[] levels, Func<int> stored, Callback<int> apply)
    {
        (this.buttons, this.names, this.levels, this.stored, this.apply) = (buttons, names, levels, stored, apply);
        for (int i = 0; i < buttons.Length; i++)
        {
            int level = levels[i];
            buttons[i].label = nameOf(level);
            buttons[i].onClick = () => choose(level);
        }
    }

    string nameOf(int level) => DBC.getDefname(names, level);

    public void show()
    {
        for (int i = 0; i < buttons.Length; i++) buttons[i].setSelectedMute(levels[i] == stored());
    }

    void choose(int level)
    {
        // The old one stays chosen until the player has agreed.
        show();
        if (level == stored()) return;
        View.open(WINDOW_ID.CONFIRM, new runtime.common.ConfirmData
        {
            content = strutil.format(DBC.text.change_setting_dialog, nameOf(level)),
            onYes = Handler.make(change, level),
        });
    }

    void change(int level)
    {
        apply(level);
        show();
    }
}
