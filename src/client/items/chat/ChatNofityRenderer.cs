/*
 * Shows a notice as one coloured line, which can be clicked if there is a handler. Each setData
 * makes the colour and the text for its kind of notice and passes them to show, the one place that
 * writes to the parts. The button is wired once and looks up _clickHandler at the time of the
 * click.
 */
using runtime.chat;

/// <summary>A line of the game itself, or of a guild or lobby about its members.</summary>
public sealed class ChatNofityRenderer : ChatBaseRenderer
{
    [Part] Text label;
    [Part] Button btn;
    /// <summary>For what holds for a whole room, and if there is more to read.</summary>
    [Part] readonly Node? topLook = null, topIcon = null, moreIcon = null;

    Handler? _clickHandler;

    static ColorConfig colors => Config.color;

    protected override void onAwake() => btn.onClick = () => _clickHandler?.invoke();

    public void setData(GuildNotify notice) => show(colors.chatGuildNotify, strutil.paramList(DBC.getDefname(DEFNAMES.GUILD_NOTIFY, notice.type), notice.parameters));
    public void setData(LobbyNotify notice) => show(colors.chatLobbyNotify, strutil.paramList(DBC.getDefname(DEFNAMES.LOBBY_NOTIFY, notice.type), notice.parameters));
    public void setData(TopNotifyEvent notice) =>
        show(colors.chatTopEvent, $"{DBC.text.chat_notice_header} {strutil.enclosed(notice.content)}", notice.onClick, isTop: true);
    /// <summary>
    /// The order matters: the content goes through foreign and sensitive_replace before it is
    /// enclosed. That of an event is only enclosed.
    /// </summary>
    public void setData(TopNotifyGuild notice) =>
        show(colors.chatTopGuild, $"{DBC.text.chat_notice_header} {strutil.enclosed(strutil.sensitive_replace(strutil.foreign(notice.content)))}", isTop: true);

    public void setData(SystemNotify notice) => show(notice.type switch
    {
        NOTIFY_TYPE.DEFAULT => colors.chatSystemDefault,
        NOTIFY_TYPE.ERROR => colors.chatSystemError,
        NOTIFY_TYPE.QUEST => colors.chatSystemQuest,
        NOTIFY_TYPE.REWARD => colors.chatSystemReward,
        _ => label.color,
    }, notice.content);

    /// <summary>
    /// Sets the handler and the optional looks on each call, even to null or off, so that a row
    /// used again keeps no click or top look from the notice before.
    /// </summary>
    void show(Color color, string text, Handler? onClick = null, bool isTop = false)
    {
        label.color = color;
        label.text = strutil.directed(text);
        _clickHandler = onClick;
        (btn.node.get<Fader>() ?? btn.node.add<Fader>()).input = onClick != null;
        topLook?.active = isTop;
        topIcon?.active = isTop;
        moreIcon?.active = onClick != null;
    }
}
