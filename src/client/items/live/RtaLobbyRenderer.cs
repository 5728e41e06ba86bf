/*
 * Shows one lobby with theme icon, name, owner, occupancy and a lock when it has a password. The
 * join button sends the whole lobby entry with the event, and the info button opens its details.
 */
using runtime.rtalobby;

/// <summary>A lobby that the player could enter.</summary>
public sealed class RtaLobbyRenderer : ListItem
{
    [Part] Image iconImage, lockImage;
    [Part] Text nameLabel, ownerLabel, memberLabel;
    [Part] Button joinBtn, infoBtn;

    protected override void onAwake()
    {
        joinBtn.onClick = () => sys.dispatch(RTALobbyEvent.ENTER, (LobbyBrief)data!);
        infoBtn.onClick = () => View.open(WINDOW_ID.LOBBYBRIEF, data);
    }

    public override void refresh()
    {
        if (data is not LobbyBrief lobby) return;
        // An unknown theme clears the icon, so a reused row does not keep the one before.
        iconImage.sprite = DBC.rtaThemes.TryGetValue(lobby.theme, out var theme) ? Atlas.skill?.get(theme.icon) : null;
        nameLabel.text = lobby.name;
        ownerLabel.text = lobby.owner;
        memberLabel.text = $"{lobby.memberCount}/{DBC.rtaConstants.lobbyMaxPlayerCount}";
        lockImage.node.active = lobby.hasPassword;
    }
}
