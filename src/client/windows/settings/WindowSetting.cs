using runtime.profile;

/// <summary>What the player can set: the account, how the game looks and sounds, and what it asks. His profile stands beside it.</summary>
public sealed partial class WindowSetting : WindowBase
{
    [Part] Text titleLabel;
    [Part] AreaTab tabArea;
    [Part] Box[] pages;
    [Part] Box profileAnchor;

    PanelProfile? profile;

    protected override void onAwake()
    {
        base.onAwake();
        tabArea.tabObjects = pages;
        tabArea.onChange = onTabChanged;
        wireAccount();
        wireDevice();
        wireSwitches();
        profile = PrefabHelper.inst(PREFAB_TYPE.PANEL, "panel_profile", profileAnchor)?.get<PanelProfile>();
    }

    protected override void onOpen()
    {
        tabArea.visible = true;
        tabArea.selectIndex = 0;
        updateAccount();
        updateDevice();
        updateSwitches();
        Screen.resized += showFullScreen;
        if (Runtime.user != null) sys.dispatch(UserEvent.QUERY_BRIEF, Runtime.user.id);
        listenToPages();
    }

    protected override void onClose() => Screen.resized -= showFullScreen;

    protected override void onStackChanged() => tabArea.visible = stackIndex == 0;

    void onTabChanged(int index)
    {
        titleLabel.text = index switch { 0 => DBC.text.setting_title_account, 1 => DBC.text.setting_title_setting, _ => DBC.text.setting_title_profile };
        profile?.resetScroll();
    }

    /// <summary>The window asks for nobody but the player himself.</summary>
    public void onPrfileRetrieved(UserBrief brief) => profile?.updateProfile(brief);
}
