/*
 * Fills the part of the window around the stage, either for one player's room or for a lobby.
 * WindowLiveroom.onOpen sets _room or _lobby and calls initRoom or initLobby, which switch the
 * shared labels and tabs to their kind. Afterwards the public methods renew single parts as news
 * comes in. News may arrive while the other kind is open, so most of them check their field first.
 */
using System.Globalization;
using runtime.chat;
using runtime.common;
using runtime.rtawatch;
using LobbyMember = runtime.rtalobby.LobbyMember;

/// <summary>Whose room it is: that of somebody who shows his duels, or a lobby with its members.</summary>
public sealed partial class WindowLiveroom
{
    [Part] Node roomInfoObj, lobbyInfoObj, favCountTitle;
    [Part] Text nameLabel, scoreLabel, favCountLabel, winloseLabel, lobbyNameLabel, lobbyThemeLabel, lobbyNoLabel, lobbyRecordLabel;
    [Part] TierStar starBar;
    [Part] HorizontalGroup topGroup;
    [Part] Image lobbyThemeIcon;
    [Part] Button profileBtn, lobbySettingBtn, lobbyMatchBtn, lobbyCancelBtn, lobbyShareBtn;

    void bindRoom()
    {
        profileBtn.onClick = showProfile;
        lobbySettingBtn.onClick = openLobbySetting;
        lobbyShareBtn.onClick = openLobbyShare;
        (lobbyMatchBtn.onClick, lobbyCancelBtn.onClick) = (startLobbyMatch, cancelLobbyMatch);
    }

    void initRoom(RTALive room)
    {
        titleLabel.text = DBC.text.liveroom;
        roomInfoObj.active = true;
        lobbyInfoObj.active = false;
        updateRoomInfo();
        // Nobody has a list of those who watch.
        (replayBtn.selected, playerBtn.node.active) = (true, false);
        // Must follow the choice of the tab above, because refreshTab shows the lists by what is
        // selected.
        refreshTab();
        // The list is only asked for here; updateRoomReplay puts it in once it is there.
        sys.dispatch(RTAEvent.GET_REPLAY_LIST_BY_USER, room.id);
    }

    public void updateRoomInfo()
    {
        if (_room == null) return;
        nameLabel.text = $"{strutil.param(DBC.text.level_n, _room.level)} {_room.name}";
        starBar.setTier(_room.tier);
        scoreLabel.text = write(_room.score);
        favCountLabel.text = write(_room.favoriteCount);
        peopleCountLabel.text = write(_room.spectatorCount);
        // Draws are named only when there are any: 3 wins, 2 losses and 0 draws use the text with
        // two numbers, a single draw the one with three.
        winloseLabel.text = _room.drawCount < 1 ? strutil.format(DBC.text.n_win_n_lose, _room.winCount, _room.loseCount)
            : strutil.format(DBC.text.n_win_n_lose_n_draw, _room.winCount, _room.loseCount, _room.drawCount);
        // Without any duel the line is hidden, rather than showing zeros.
        winloseLabel.node.active = _room.winCount + _room.loseCount + _room.drawCount > 0;
        // updateLobbyInfo hides these two, so a room has to show them again.
        favCountLabel.node.active = favCountTitle.active = true;
        // The layout comes last, when texts and visibility are settled.
        topGroup.layout();
    }

    static string write(int value) => value.ToString(CultureInfo.InvariantCulture);

    public void updateRoomReplay(RTAReplaysCache cache)
    {
        // The cache may belong to another player; only that of the room's owner is taken.
        if (_room != null && cache.userId == _room.id) replayList.fill(cache.list);
    }

    void showProfile()
    {
        if (_room != null) sys.dispatch(RTADataEvent.QUERY_PROFILE, _room.id);
    }

    void initLobby()
    {
        titleLabel.text = DBC.text.battle_lobby;
        roomInfoObj.active = false;
        lobbyInfoObj.active = true;
        // Shown again, since initRoom hides it and the same window can serve both.
        playerBtn.node.active = true;
        updateLobbyInfo();
        updateLobbyReplay();
        refreshLobbyMember();
        // Without an entry for the player himself, both buttons stay as they are.
        if (_lobby!.getMember(Runtime.user.id) is not { } me) return;
        // Idle offers the search and matching offers to cancel it; with any other status both
        // buttons are hidden.
        lobbyMatchBtn.node.active = me.status == pb_rtalobby.PLAYER_STATUS.PS_IDLE;
        lobbyCancelBtn.node.active = me.status == pb_rtalobby.PLAYER_STATUS.PS_MATCHING;
    }

    public void updateLobbyInfo()
    {
        if (_lobby?.brief is not { } brief) return;
        lobbyNameLabel.text = brief.name;
        lobbyNoLabel.text = strutil.param(DBC.text.labelled, DBC.text.lobby_no, brief.lobbyId);
        // A theme without a row leaves the former label and icon in place.
        if (DBC.rtaThemes.TryGetValue(brief.theme, out var theme))
        {
            lobbyThemeLabel.text = $"{theme.title} / {(brief.hasPassword ? DBC.text.private_lobby : DBC.text.public_lobby)}";
            lobbyThemeIcon.sprite = Atlas.skill?.get(theme.icon);
        }
        // Only the owner gets the button for the settings.
        lobbySettingBtn.node.active = brief.ownerId == Runtime.user.id;
        favCountLabel.node.active = favCountTitle.active = false;
        peopleCountLabel.text = write(_lobby.members.Count);
        // These are the player's own battles and wins in this lobby, not those of all members.
        if (_lobby.getMember(Runtime.user.id) is { } me) lobbyRecordLabel.text = strutil.format(DBC.text.n_total_n_win, me.battleCount, me.winCount);
    }

    /// <summary>
    /// Renews one member's row; refreshLobbyMember fills the whole list and the head count.
    /// </summary>
    public void updateLobbyMember(LobbyMember member) => playerList.update(member);

    public void refreshLobbyMember()
    {
        if (_lobby == null) return;
        playerList.fill(_lobby.members);
        peopleCountLabel.text = write(_lobby.members.Count);
    }

    public void updateLobbyReplay()
    {
        if (_lobby != null) replayList.fill(_lobby.replays);
    }

    public void closeLobby()
    {
        // The window closes only when the player confirms. If it is hidden at that time, nothing
        // happens here.
        if (visiblity) View.open(WINDOW_ID.ALERT, new AlertData { content = DBC.text.lobby_closed, onOK = Handler.make(close) });
    }

    public void showFinding() => showMatch(false);

    public void showIdle()
    {
        if (_lobby != null) showMatch(true);
    }

    /// <summary>
    /// A rival is found: the search button comes back for the next time, and whatever plays on the
    /// stage is cleared away.
    /// </summary>
    public void showSuccess()
    {
        if (_lobby == null) return;
        showMatch(true);
        unloadBattle();
    }

    /// <summary>
    /// One flag sets both buttons, so that exactly one of them shows.
    /// </summary>
    void showMatch(bool canFind) => (lobbyMatchBtn.node.active, lobbyCancelBtn.node.active) = (canFind, !canFind);

    void startLobbyMatch()
    {
        if (_lobby == null) return;
        // Counts different kinds of monsters, not monsters: three of the same template are one.
        // With too few, the search is not sent and the player is told how many he needs.
        if (LiveTeam.isLargeEnough()) sys.dispatch(RTALobbyEvent.FIND);
        else LiveTeam.explain();
    }

    void cancelLobbyMatch()
    {
        if (_lobby != null) sys.dispatch(RTALobbyEvent.STOP_MATCHING);
    }

    void openLobbySetting()
    {
        if (_lobby != null) View.open(WINDOW_ID.LOBBYSETTING, _lobby.brief);
    }

    void openLobbyShare()
    {
        // Only the id of the lobby is shared, along with the title and the description.
        if (_lobby != null) View.open(WINDOW_ID.SHARE, new ChatShareData { type = SHARE_TYPE.RTA_LOBBY, lobbyId = _lobby.brief.lobbyId, title = DBC.text.share_lobby, description = DBC.text.who_sharing_a_lobby });
    }
}
