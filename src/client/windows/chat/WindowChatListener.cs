/*
 * Connects the chat window with the rest of the client: start subscribes once, and most events go
 * straight to a method of the view. The view does not call the service for a channel change; it
 * dispatches SELECT_CHANNEL, which is handed to ChatService here, and CHANNEL_ENTERED later leads
 * back to updateChannel.
 */
using module.service;
using runtime.social;

namespace module.listener;

public sealed class WindowChatListener : ListenerBase
{
    [Inject] readonly ChatService service = null!;
    [Inject] readonly WindowChat view = null!;

    public override void start()
    {
        sys.listen(ChatEvent.SELECT_CHANNEL, onSelectChannel);
        sys.listen(ChatNotification.ADD_CHAT, view.newChatMessage);
        sys.listen(ChatNotification.ADD_WHISPER, view.newWhisperMessage);
        sys.listen(ChatNotification.CHANNEL_ENTERED, view.updateChannel);
        sys.listen(ChatNotification.GUILD_LEAVED, view.forgetGuild);
        // Guild, siege, live and lobby share checkTabs, which reads the present state and needs no
        // word of what changed.
        sys.listen(GuildNotification.INIT, view.checkTabs);
        sys.listen(ChatNotification.SIEGE_ENTERED, view.checkTabs);
        sys.listen(ChatNotification.SIEGE_LEAVED, view.checkTabs);
        sys.listen(ChatNotification.LIVE_ENTERED, view.checkTabs);
        sys.listen(ChatNotification.LIVE_LEAVED, view.checkTabs);
        sys.listen(ChatNotification.LOBBY_ENTERED, view.checkTabs);
        sys.listen(ChatNotification.LOBBY_LEAVED, view.checkTabs);
        sys.listen(ChatNotification.IMPORTANT_CHAT, view.refreshConfirmList);
        sys.listen(ChatNotification.WHISPER_UPDATE, view.updateWhisperHint);
        sys.listen(ChatNotification.SPOKEN, view.onSpoken);
        sys.listen(ChatNotification.WHISPER_REFUSED, view.onWhisperRefused);
        sys.listen(ChatNotification.LINES_GONE, view.removeBlocked);
        sys.listen(GuildNotification.UPDATE_PROFILE, view.updateGuildNotice);
        sys.listen(GameEvent.MAINTAIN_UPDATE, view.showTop);
        sys.listen(SocialEvent.SELECT_PLAYER, onSelectPlayer);
        // Both this and REFRESH_MEMBER may bring a new name for the whisper partner;
        // updateWhisperName does nothing if it is the same.
        sys.listen(SocialNotification.PLAYER_UPDATE, onPlayerUpdate);
        sys.listen(GuildNotification.REFRESH_MEMBER, view.updateWhisperName);
    }

    void onSelectChannel(int channel) => service.changeChannel(channel);
    void onPlayerUpdate(SocialPlayer player) => view.updateWhisperName();

    /// <summary>Unless the window in front has asked, to show him something.</summary>
    void onSelectPlayer(long userId)
    {
        // WindowShareListener hears the same event, so while the share window is open the choice
        // is left to it.
        if (!View.isOpen(WINDOW_ID.SHARE)) view.setWhisperTarget(userId);
    }
}
