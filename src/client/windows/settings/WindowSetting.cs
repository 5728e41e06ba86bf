/// <summary>What the player can set: the account, how the game looks and sounds, and what it asks.</summary>
public sealed partial class WindowSetting : WindowBase
{
    [Part] Text titleLabel;
    [Part] RadioButton[] tabBtns;
    [Part] Box[] pages;

    protected override void onAwake()
    {
        base.onAwake();
        for (int i = 0; i < tabBtns.Length; i++)
        {
            int index = i;
            tabBtns[i].onClick = () => onTabChanged(index);
        }
        wireAccount();
        wireDevice();
        wireSwitches();
    }

    protected override void onOpen()
    {
        onTabChanged(0);
        updateAccount();
        updateDevice();
        updateSwitches();
        listenToPages();
    }

    protected override void onClose() { }

    void onTabChanged(int index)
    {
        titleLabel.text = index == 0 ? DBC.text.setting_title_account : DBC.text.setting_title_setting;
        for (int i = 0; i < pages.Length; i++)
        {
            tabBtns[i].setSelectedMute(i == index);
            pages[i].active = i == index;
        }
    }
}
