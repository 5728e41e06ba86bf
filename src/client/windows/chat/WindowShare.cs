/*
 * Lets the player send a battle, replay, monster, rune or the like to the chat, with some words
 * added. onOpen takes the thing from initParam and the last choice of town and guild from the
 * settings. The toggles and the friend feed updateShare, which names the receivers and locks the
 * button while there are none. onShareClick stores the receivers, and share dispatches the event
 * that fits the type, for WindowShareListener to pass on.
 */
using runtime.chat;
using runtime.rtawatch;

/// <summary>Shows something of the player's to others: to the town, to the guild, to a friend, or to all of them.</summary>
public sealed class WindowShare : WindowBase
{
    [Part] Text titleLabel, countLabel, receiversLabel;
    [Part] TextInput inputField;
    [Part] ToggleButton channelBtn, guildBtn;
    [Part] Button friendBtn, shareBtn;

    ChatShareData? data;
    /// <summary>
    /// Copies of the two toggles, taken in onToggle; updateShare and onShareClick go by these.
    /// </summary>
    bool chatEnable, guildEnable;
    long friendId;

    static setting.game.GameplaySetting targets => Setting.gameplay;

    protected override void onAwake()
    {
        base.onAwake();
        inputField.changed += text => countLabel.text = $"{strutil.getCharLength(text)}/{DBC.chatConstants.contentLength}";
        channelBtn.onClick = guildBtn.onClick = onToggle;
        (friendBtn.onClick, shareBtn.onClick) = (onFriendClick, onShareClick);
    }

    protected override void onOpen()
    {
        // Takes ready share data, or a replay, from which it makes data titled with both names.
        // Anything else gives null, and the texts stay empty.
        data = initParam as ChatShareData ?? (initParam is RTAReplay replay
            ? new() { type = SHARE_TYPE.TARGET_REPLAY, title = DBC.text.share_replay, description = $"{replay.camp1.name} {DBC.text.vs} {replay.camp2.name}", replayId = replay.replayId } : null);
        titleLabel.text = data?.title ?? "";
        inputField.limit = DBC.chatConstants.contentLength;
        inputField.text = data?.description ?? "";
        // Set by hand, in case the text is the same as before and raises no change.
        countLabel.text = $"{strutil.getCharLength(inputField.text)}/{DBC.chatConstants.contentLength}";
        channelBtn.selected = targets.shareToChannel;
        guildBtn.node.active = Runtime.guild.inGuild;
        // Outside a guild the button is hidden, so it must not stay selected, or the guild would
        // count as a receiver unseen.
        guildBtn.selected = targets.shareToGuild && Runtime.guild.inGuild;
        // The friend is never carried over from last time. onToggle comes after, because only it
        // copies the toggles just set.
        setFriend(0, DBC.text.share_to_friend);
        onToggle();
    }

    protected override void onClose() => (inputField.text, friendId) = ("", 0);

    void onToggle()
    {
        (chatEnable, guildEnable) = (channelBtn.selected, guildBtn.selected);
        updateShare();
    }

    /// <summary>Town and guild stay as they were last time, which is easily overlooked. So it says who will see it.</summary>
    void updateShare()
    {
        List<string> receivers = [];
        if (chatEnable) receivers.Add(channelBtn.label);
        if (guildEnable) receivers.Add(guildBtn.label);
        if (friendId != 0) receivers.Add(friendBtn.label);
        receiversLabel.text = receivers.Count == 0 ? "" : strutil.param(DBC.text.share_goes_to, string.Join(" + ", receivers));
        shareBtn.disabled = receivers.Count == 0;
    }

    /// <summary>
    /// Id 0 means no friend; then the button shows its general label and is not selected.
    /// </summary>
    void setFriend(long id, string label)
    {
        friendId = id;
        (friendBtn.label, friendBtn.selected) = (label, id != 0);
        updateShare();
    }

    void onFriendClick()
    {
        // The button works both ways: without a friend it opens the choice, with one it takes the
        // friend back.
        if (friendId == 0) View.open(WINDOW_ID.SELECTPLAYER, SELECT_PLAYER_TYPE.SHARE);
        else setFriend(0, DBC.text.share_to_friend);
    }

    public void selectPlayer(long userId)
    {
        // If no name is known for the id, the friend chosen before stays.
        if (Acquaintances.nameOf(userId) is { } name) setFriend(userId, name);
        else updateShare();
    }

    void onShareClick()
    {
        // The events carry only the thing and the text, not the receivers, so these are stored
        // before anything is dispatched.
        targets.shareToChannel = chatEnable;
        targets.shareToGuild = guildEnable;
        targets.shareToUser = friendId;
        targets.save();
        string text = inputField.text.Trim();
        // Too long a text keeps the window open for shortening; the receivers have been saved by
        // then.
        if (strutil.getCharLength(text) > DBC.chatConstants.contentLength)
        {
            View.prompt(DBC.text.chat_too_long);
            return;
        }
        share(text);
        close();
    }

    void share(string text)
    {
        // Without data no case fits and nothing is dispatched. Within a case data is not null, as
        // its type was just read.
        switch (data?.type)
        {
            case SHARE_TYPE.LAST_BATTLE: sys.dispatch(ChatEvent.SHARE_LAST_BATTLE, text); break;
            case SHARE_TYPE.ARENA_DEFENSE: sys.dispatch(ChatEvent.SHARE_ARENA_DEFENSE, data.defenseMonsters, text); break;
            case SHARE_TYPE.SIEGE_DEFENSE: sys.dispatch(ChatEvent.SHARE_SIEGE_DEFENSE, data.defenseMonsters, text); break;
            case SHARE_TYPE.TARGET_REPLAY: sys.dispatch(ChatEvent.SHARE_REPLAY, data.replayId, text); break;
            case SHARE_TYPE.MONSTER: sys.dispatch(ChatEvent.SHARE_MONSTER, data.monsterId, text); break;
            case SHARE_TYPE.AIARENA_DEFENSE: sys.dispatch(ChatEvent.SHARE_AIARENA_DEFENSE, data.defenseMonsters, text); break;
            case SHARE_TYPE.RTA_LOBBY: sys.dispatch(ChatEvent.SHARE_LOBBY, data.lobbyId, text); break;
            case SHARE_TYPE.RUNE: sys.dispatch(ChatEvent.SHARE_RUNE, data.runeId, text); break;
            case SHARE_TYPE.RELIC: sys.dispatch(ChatEvent.SHARE_RELIC, data.relicId, text); break;
        }
    }
}
