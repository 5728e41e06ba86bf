using runtime.chat;

/// <summary>Which row shows what was said.</summary>
public sealed partial class WidgetChat
{
    static void register()
    {
        PrefabUtil.register<ChatNormalRenderer>("renderer", "chat_normal_renderer");
        PrefabUtil.register<ChatEventRenderer>("renderer", "chat_event_renderer");
        PrefabUtil.register<ChatNofityRenderer>("renderer", "chat_notify_renderer");
        PrefabUtil.register<ChatYellRenderer>("renderer", "chat_yell_renderer");
        PrefabUtil.register<ChatSiegeRenderer>("renderer", "chat_siege_renderer");
        PrefabUtil.register<ChatShareRenderer>("renderer", "chat_share_renderer");
    }

    void show(ChatMessage message)
    {
        switch (message)
        {
            case ChannelMessage { speaking: { } said }: add<ChatNormalRenderer>(row => row.setCommon(said)); break;
            case ChannelMessage { worldNotify: { } news }: add<ChatEventRenderer>(row => row.setData(news, false, 0), important: true); break;
            case ChannelMessage { systemNotify: { } notice }: add<ChatNofityRenderer>(row => row.setData(notice)); break;
            case ChannelMessage { yellNotify: { } yell }: add<ChatYellRenderer>(row => row.setData(yell), important: true); break;
            case ChannelMessage channel: showShared(channel, important: true); break;

            case GuildMessage { speaking: { } said }: add<ChatNormalRenderer>(row => row.setGuild(said, false, 0)); break;
            case GuildMessage { worldNotify: { } news }: add<ChatEventRenderer>(row => row.setData(news, false, 0), important: true); break;
            case GuildMessage { guildNotify: { } notice }: add<ChatNofityRenderer>(row => row.setData(notice)); break;
            case GuildMessage { clientMsg: null } guild: showShared(guild, important: true); break;

            case SiegeMessage { speaking: { } said } siege: add<ChatNormalRenderer>(row => row.setSiege(said, siege.campId, siege.isHistory, siege.time)); break;
            case SiegeMessage { notify: { } news } siege: add<ChatSiegeRenderer>(row => row.setData(news, siege.campId, siege.isHistory, siege.time)); break;
            case LiveMessage { speaking: { } said } live: add<ChatNormalRenderer>(row => row.setLive(said, live.isHistory, live.time)); break;
            case LobbyMessage { speaking: { } said } lobby: add<ChatNormalRenderer>(row => row.setLobby(said, lobby.isHistory, lobby.time)); break;
            case LobbyMessage { notify: { } notice }: add<ChatNofityRenderer>(row => row.setData(notice)); break;
            case WhisperMessage { speaking: { } said } whisper: add<ChatNormalRenderer>(row => row.setWhisper(said, whisper.isHistory, whisper.time)); break;
            case WhisperMessage { clientMsg: null } whisper: showShared(whisper, important: false); break;

            // What the client itself remarks in one of the rooms.
            case { clientMsg: { } notice }: add<ChatNofityRenderer>(row => row.setData(notice)); break;
        }
    }

    void showShared(SharingMessage message, bool important)
    {
        // Gear shown in a whisper counts as new.
        bool history = !important && message.isHistory && message.sharedRune == null && message.sharedRelic == null;
        if (message.shared is { } shared) add<ChatShareRenderer>(row => row.setData(shared, history, history ? message.time : 0), important);
    }

    void add<T>(Callback<T> fill, bool important = false) where T : ChatBaseRenderer
    {
        curImportant = important;
        if (PrefabUtil.inst<T>() is not { } row) return;
        row.node.setParent(container);
        fill(row);
        row.clickable = false;
        // There is room for one line; the chat has the rest.
        foreach (var text in row.node.below<Text>()) text.flow = TextFlow.cut;
    }
}
