using commdef;
using runtime.rtalobby;

/// <summary>Opens a lobby, or shows how one is set up; its owner can change and close it here.</summary>
public sealed class WindowLobbysetting : WindowBase
{
    /// <summary>What can be chosen, in this order.</summary>
    public RTA_SEASON_THEME[] themes = [];

    [Part] VerticalGroup vgroup;
    [Part] Image themeIcon;
    [Part] Button themeTypeBtn, saveBtn, disbandBtn, createBtn;
    [Part] Text themeTypeLabel, nameLabel, passwordLabel;
    [Part] DataListVirtual themeTypeList;
    [Part] TextInput nameInput, passwordInput;
    [Part] ToggleButton passwordBtn;

    LobbyBrief? _curLobby;

    bool isOwner => _curLobby?.ownerId == Runtime.user.id;

    protected override void onAwake()
    {
        base.onAwake();
        (themeTypeBtn.onClick, themeTypeList.onClick) = (() => themeTypeList.popup(themeTypeBtn), onThemeChange);
        (passwordBtn.onClick, disbandBtn.onClick) = (checkPasswordEnable, onDisband);
        (createBtn.onClick, saveBtn.onClick) = (() => send(RTALobbyEvent.CREATE), () => send(RTALobbyEvent.MODIFY));
        passwordInput.check = static (_, _, letter) => char.IsAsciiDigit(letter) ? letter : '\0';
    }

    protected override void onOpen()
    {
        themeTypeList.fill([.. themes.Select(static theme => DBC.rtaThemes[theme].title)]);
        (nameInput.limit, passwordInput.limit) = (DBC.rtaConstants.lobbyNameMaxLength, DBC.rtaConstants.lobbyPasswordMaxLength);
        _curLobby = initParam as LobbyBrief;
        if (_curLobby != null) showInfo(_curLobby);
        else if (initParam == null) showCreate();
        vgroup.layout();
    }

    void showCreate()
    {
        allowChanges(true);
        createBtn.node.active = true;
        disbandBtn.node.active = false;
        saveBtn.node.active = false;
        passwordBtn.selected = false;
        nameInput.text = nameLabel.text = passwordLabel.text = "";
        onThemeChange(0);
        checkPasswordEnable();
    }

    void showInfo(LobbyBrief lobby)
    {
        createBtn.node.active = false;
        disbandBtn.node.active = isOwner;
        saveBtn.node.active = isOwner;
        passwordBtn.selected = lobby.hasPassword;
        nameInput.text = nameLabel.text = lobby.name;
        passwordLabel.text = "";
        onThemeChange(Math.Max(0, Array.IndexOf(themes, lobby.theme)));
        allowChanges(isOwner);
        checkPasswordEnable();
    }

    /// <summary>Others only read.</summary>
    void allowChanges(bool may)
    {
        themeTypeBtn.node.active = nameInput.node.active = passwordInput.node.active = may;
        themeTypeLabel.node.active = nameLabel.node.active = passwordLabel.node.active = !may;
        passwordBtn.disabled = !may;
    }

    void onThemeChange(int index)
    {
        if (View.isPoping) View.hidePopui();
        themeTypeList.setSelectIndexMute(index);
        var theme = DBC.rtaThemes[themes[index]];
        themeIcon.sprite = Atlas.skill?.get(theme.icon);
        themeTypeLabel.text = themeTypeBtn.node.below<Text>(hidden: true).First().text = theme.title;
    }

    void checkPasswordEnable()
    {
        passwordInput.node.active = passwordBtn.selected && !passwordBtn.disabled;
        passwordInput.text = passwordBtn.selected && isOwner ? _curLobby!.password : "";
    }

    void send(string what)
    {
        string name = nameInput.text.Trim();
        if (name != "") name = char.ToUpperInvariant(name[0]) + name[1..];
        if ((UserHelper.checkContent(name, DBC.rtaConstants.lobbyNameMaxLength) ?? UserHelper.checkLetters(name)) is { } fault)
        {
            View.open(WINDOW_ID.ALERT, fault);
            return;
        }
        sys.dispatch(what, name, themes[Math.Max(0, themeTypeList.selectedIndex)], passwordInput.text.Trim());
        close();
    }

    void onDisband()
    {
        if (View.loadingScreen is { isShown: true } screen && !screen.isComplete()) View.prompt(DBC.text.wait_until_loading);
        else if (LevelManager.curScene == SCENE.BATTLE) View.prompt(DBC.text.cannot_during_battle);
        else View.confirm(DBC.text.lobby_close_alert, Handler.make(disband));
    }

    void disband()
    {
        sys.dispatch(RTALobbyEvent.DISBAND);
        close();
    }
}
