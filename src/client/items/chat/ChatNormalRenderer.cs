/*
 * Shows the name and words of a player. Each setter chooses a colour and, by way of dated, whether
 * the age is added; the last show then fills the labels and keeps the Speaking for the clicks on
 * name and content.
 */
using runtime.chat;

/// <summary>What a player says.</summary>
public sealed class ChatNormalRenderer : ChatBaseRenderer
{
    [Part] Text nameLabel, contentLabel;
    [Part] Image newbieIcon;

    Speaking? _data;

    protected override void onAwake()
    {
        EventTriggerListener.Get(nameLabel).onClick = () => showSpeaker(_data);
        EventTriggerListener.Get(contentLabel).onClick = onContentClick;
    }

    /// <summary>Own words can be taken along; about those of others something can be done.</summary>
    void onContentClick()
    {
        if (_data == null) return;
        // The text is unescaped for sharing, so it is the content as stored, without the age or
        // the replacements seen in the label.
        if (_data.userId == Runtime.user.id) View.open(WINDOW_ID.SHARE_MSG, Markup.unescape(_data.content));
        else View.open(WINDOW_ID.REPORT, _data);
    }

    public void setCommon(Speaking speaking) => show(speaking, Config.color.chatWorld, speaking.content);
    public void setGuild(Speaking speaking, bool isHistory, long time) => show(speaking, Config.color.chatGuild, isHistory, time);
    public void setLive(Speaking speaking, bool isHistory, long time) => show(speaking, Config.color.chatLive, isHistory, time);
    public void setLobby(Speaking speaking, bool isHistory, long time) => show(speaking, Config.color.chatLobby, isHistory, time);
    /// <summary>
    /// Unlike guild, live and lobby, old siege messages keep the colour of their camp and only gain
    /// the age.
    /// </summary>
    public void setSiege(Speaking speaking, int campId, bool isHistory, long time) => show(speaking, colorOf(campId), dated(speaking, isHistory, time));

    /// <summary>One that has waited for an hour tells its age as well.</summary>
    public void setWhisper(Speaking speaking, bool isHistory, long time) =>
        show(speaking, isHistory ? Config.color.chatHistory : Config.color.chatWhisper,
            dated(speaking, isHistory || Runtime.time.utc - time > timeutil.HOUR_SECOND, time));

    void show(Speaking speaking, Color color, bool isHistory, long time) =>
        show(speaking, isHistory ? Config.color.chatHistory : color, dated(speaking, isHistory, time));

    /// <summary>
    /// With utc at 1000 and a message of 940, an old one gets time_ago(60) put after its content; a
    /// new one stays as it is.
    /// </summary>
    static string dated(Speaking speaking, bool old, long time) =>
        old ? after(speaking.content, timeutil.time_ago(Runtime.time.utc - time)) : speaking.content;

    void show(Speaking speaking, Color color, string text)
    {
        _data = speaking;
        face(speaking);
        nameLabel.color = contentLabel.color = color;
        newbieIcon.node.active = speaking.isNewbie;
        nameLabel.text = nameOf(speaking);
        // An emoji overrides what was set before: its name replaces the text, age included, and
        // the content leaves the history colour, while the name label keeps it.
        if (speaking.emoji is { } emoji) (contentLabel.color, contentLabel.text) = (Config.color.emoji, emoji.name);
        else contentLabel.text = strutil.sensitive_replace(text);
    }
}
