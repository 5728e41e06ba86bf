using runtime.chat;

/// <summary>A line of the game itself, or of a guild or lobby about its members.</summary>
public sealed class ChatNofityRenderer : ChatBaseRenderer
{
    [Part] Text label;
    [Part] Button btn;

    Handler? _clickHandler;

    static ColorConfig colors => Config.color;

    protected override void onAwake() => btn.onClick = () => _clickHandler?.invoke();

    public void setData(GuildNotify notice) => show(colors.chatGuildNotify, strutil.paramList(DBC.getDefname(DEFNAMES.GUILD_NOTIFY, notice.type), notice.parameters));
    public void setData(LobbyNotify notice) => show(colors.chatLobbyNotify, strutil.paramList(DBC.getDefname(DEFNAMES.LOBBY_NOTIFY, notice.type), notice.parameters));
    public void setData(TopNotifyEvent notice) => show(colors.chatTopEvent, DBC.text.chat_notice_header + notice.content, notice.onClick);
    public void setData(TopNotifyGuild notice) => show(colors.chatTopGuild, DBC.text.chat_notice_header + strutil.sensitive_replace(notice.content));

    public void setData(SystemNotify notice) => show(notice.type switch
    {
        NOTIFY_TYPE.DEFAULT => colors.chatSystemDefault,
        NOTIFY_TYPE.ERROR => colors.chatSystemError,
        NOTIFY_TYPE.QUEST => colors.chatSystemQuest,
        NOTIFY_TYPE.REWARD => colors.chatSystemReward,
        _ => label.color,
    }, notice.content);

    void show(Color color, string text, Handler? onClick = null)
    {
        (label.color, label.text, _clickHandler) = (color, text, onClick);
        btn.disabled = onClick == null;
    }
}
