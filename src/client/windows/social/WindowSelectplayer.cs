/*
 * Offers guild, friends and mentor or mentees as three lists and dispatches the id of the player
 * chosen. onOpen has createData build all three lists and their unread counts, then shows the
 * guild; the tabs merely change which list fills playerList. OK is disabled with each change of
 * tab until a row is selected.
 */
using runtime.user;

/// <summary>Lets the player choose somebody whom he knows: to talk to, or to show something to.</summary>
public sealed class WindowSelectplayer : WindowBase
{
    [Part] Button guildBtn, friendBtn, mentorBtn, okBtn, cancelBtn;
    [Part] ScrollView scroller;
    [Part] DataListVirtual playerList;
    [Part] Node emptyLabel;

    List<PlayerData> guildPlayers = [], friendPlayers = [], mentorPlayers = [];
    SELECT_PLAYER_TYPE type;

    protected override void onAwake()
    {
        base.onAwake();
        guildBtn.onClick = showGuild;
        friendBtn.onClick = showFriend;
        mentorBtn.onClick = showMentor;
        (okBtn.onClick, cancelBtn.onClick) = (onOKClicked, Close);
        playerList.onSelect = _ => okBtn.disabled = false;
    }

    protected override void onOpen()
    {
        // A missing or foreign parameter means a choice for chat.
        type = initParam is SELECT_PLAYER_TYPE wanted ? wanted : SELECT_PLAYER_TYPE.CHAT;
        createData();
        showGuild();
    }

    /// <summary>Whoever belongs to several lists has his unread lines in the first of them only.</summary>
    void createData()
    {
        var (guild, social) = (Runtime.guild, Runtime.social);
        bool isNewbie = Runtime.user.isNewbie();
        // The player himself is left out of his guild's list.
        guildPlayers = guild.inGuild ? [.. guild.members.Where(static member => member.id != Runtime.user.id)] : [];
        friendPlayers = social == null ? [] : [.. social.friends.Values];
        // A newbie sees his mentor as a list of one, or nothing if he has none; others see their
        // mentees.
        mentorPlayers = social == null ? [] : !isNewbie ? [.. social.mentees.Values] : social.mentor is { } mentor ? [mentor] : [];
        mentorBtn.label = isNewbie ? DBC.text.mentor : DBC.text.mentee;
        // Shared by the three counts below, whose order decides where a player's lines show. A
        // guild member with 3 unread lines who is also a friend adds 3 to the guild button and 0
        // to the friend button.
        var counted = new HashSet<long>();
        guildBtn.hint = count(guildPlayers);
        friendBtn.hint = count(friendPlayers);
        mentorBtn.hint = count(mentorPlayers);
        // The lists are copies, so sorting them leaves the runtime's data alone. The guild keeps
        // the order of its members.
        friendPlayers.Sort(PlayerData.compare);
        mentorPlayers.Sort(PlayerData.compare);

        int count(List<PlayerData> players)
        {
            // Add returns false for an id already counted. For a choice other than chat it is not
            // even called, and all hints are 0.
            foreach (var player in players) player.hint = type == SELECT_PLAYER_TYPE.CHAT && counted.Add(player.id) ? Runtime.chat.getUnread(player.id) : 0;
            return players.Sum(static player => player.hint);
        }
    }

    void showGuild() => show(guildPlayers, guildBtn);
    void showFriend() => show(friendPlayers, friendBtn);
    void showMentor() => show(mentorPlayers, mentorBtn);

    void show(List<PlayerData> players, Button tab)
    {
        foreach (var button in (Button[])[guildBtn, friendBtn, mentorBtn]) button.selected = button == tab;
        playerList.fill(players);
        // An index left from the last tab would point to another player in this list.
        playerList.selectedIndex = -1;
        okBtn.disabled = true;
        scroller.position = Vector2.UnitY;
        emptyLabel.active = players.Count == 0;
    }

    void onOKClicked()
    {
        // Guards the cast as well as the index, so nothing is sent or closed without a player.
        if (playerList.selectedIndex < 0 || playerList.selectedData is not PlayerData player) return;
        sys.dispatch(SocialEvent.SELECT_PLAYER, player.id);
        close();
    }
}
