/*
 * Hosts a profile panel that is made once in onAwake. It is filled with the brief given at
 * opening, then again when a fuller or newer answer for the same user arrives.
 */
using runtime.profile;

/// <summary>What somebody shows of himself.</summary>
public sealed class WindowProfile : WindowBase
{
    [Part] Text titleLabel;
    [Part] Box anchor;

    PanelProfile? panelProfile;
    UserBrief? data;

    protected override void onAwake()
    {
        base.onAwake();
        panelProfile = PrefabHelper.inst(PREFAB_TYPE.PANEL, "panel_profile", anchor)?.get<PanelProfile>();
    }

    protected override void onOpen()
    {
        titleLabel.text = DBC.text.setting_title_profile;
        data = initParam as UserBrief;
        if (data != null) panelProfile?.updateProfile(data);
    }

    public void onPrfileRetrieved(UserBrief user)
    {
        // An answer about somebody else is dropped, and so is one that comes while data is null.
        if (user.id == data?.id) panelProfile?.updateProfile(data = user);
    }
}
