/*
 * Shows a guild's call for members and keeps the notice, so that a click on the link can dispatch
 * a search for the id of that guild.
 */
using runtime.chat;

/// <summary>A guild looks for members.</summary>
public sealed class ChatYellRenderer : ChatBaseRenderer
{
    [Part] Text guildLabel, rightLabel;
    [Part] Button linkBtn;

    YellNotify? _data;

    protected override void onAwake() => linkBtn.onClick = onClick;

    public void setData(YellNotify notify)
    {
        _data = notify;
        guildLabel.text = notify.guildName;
        (rightLabel.color, rightLabel.text) = (Config.color.chatGuild, notify.content);
    }

    void onClick()
    {
        if (_data != null) sys.dispatch(GuildEvent.SEARCH_ID, _data.guildId);
    }
}
