/// <summary>Choices that go with the player to every computer.</summary>
public sealed partial class WindowSetting
{
    [Part] ToggleButton silentBtn, stylishRuneBtn;

    void wireSwitches()
    {
        silentBtn.onClick = onSwitched;
        stylishRuneBtn.onClick = onSwitched;
    }

    void updateSwitches()
    {
        if (Setting.user is not { } user) return;
        (silentBtn.selected, stylishRuneBtn.selected) = (user.silentPopup, user.stylishAttr);
    }

    void onSwitched()
    {
        if (Setting.user is not { } user) return;
        (user.silentPopup, user.stylishAttr) = (silentBtn.selected, stylishRuneBtn.selected);
        user.save();
    }
}
