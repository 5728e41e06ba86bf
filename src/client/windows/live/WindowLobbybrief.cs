using runtime.rtalobby;

/// <summary>What a lobby is like, before the player goes in.</summary>
public sealed class WindowLobbybrief : WindowBase
{
    [Part] Image iconImage;
    [Part] Text titleLabel, numberLabel, themeLabel, timeLabel, typeLabel;
    [Part] Button enterBtn;
    [Part] VerticalGroup vgroup, textgroup;

    LobbyBrief? _data;

    protected override void onAwake()
    {
        base.onAwake();
        enterBtn.onClick = () => sys.dispatch(RTALobbyEvent.ENTER, _data!);
    }

    protected override void onOpen()
    {
        _data = initParam as LobbyBrief;
        if (_data == null) return;
        var theme = DBC.rtaThemes[_data.theme];
        iconImage.sprite = Art.find(theme.icon);
        (titleLabel.text, numberLabel.text) = (_data.name, $"{DBC.text.lobby_no} {_data.lobbyId}");
        themeLabel.text = $"{strutil.warp(theme.title, Config.color.fontYellow)}\n{strutil.format(theme.description)}";
        timeLabel.text = strutil.directed(strutil.param(DBC.text.who_create_at, _data.owner, timeutil.datefmt(_data.createUTC, false, true, '/')));
        typeLabel.text = _data.hasPassword ? DBC.text.private_lobby : DBC.text.public_lobby;
        textgroup.layout();
        vgroup.layout();
    }
}
