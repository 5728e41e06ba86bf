/// <summary>Choices that go with the player to every computer, and whether this one shows nothing but the game.</summary>
public sealed partial class WindowSetting
{
    [Part] ToggleButton silentBtn, stylishRuneBtn, fullScreenBtn;

    void wireSwitches()
    {
        silentBtn.onClick = onSwitched;
        stylishRuneBtn.onClick = onSwitched;
        fullScreenBtn.onClick = () => Screen.full = fullScreenBtn.selected;
    }

    /// <summary>There is a key for it too.</summary>
    void showFullScreen() => fullScreenBtn.selected = Screen.full;

    void updateSwitches()
    {
        showFullScreen();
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
