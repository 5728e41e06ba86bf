using runtime.chat;

/// <summary>How the ticker shows what was said: in one line, without bubbles.</summary>
public sealed partial class WidgetChat : IChatRows
{
    static readonly Dictionary<Type, string> templates = new()
    {
        [typeof(ChatNormalRenderer)] = "ticker_normal",
        [typeof(ChatEventRenderer)] = "ticker_event",
        [typeof(ChatNofityRenderer)] = "ticker_notify",
        [typeof(ChatYellRenderer)] = "ticker_yell",
        [typeof(ChatSiegeRenderer)] = "ticker_siege",
        [typeof(ChatShareRenderer)] = "ticker_share",
    };

    bool IChatRows.playsEmojis => false;

    void show(ChatMessage message)
    {
        curImportant = isImportant(message);
        ChatLines.show(message, this);
    }

    /// <summary>News and what is shown to all stay longer than words.</summary>
    static bool isImportant(ChatMessage message) => message.speaking == null && message switch
    {
        ChannelMessage { systemNotify: null } => true,
        GuildMessage { guildNotify: null, clientMsg: null } => true,
        _ => false,
    };

    void IChatRows.add<T>(Callback<T> fill)
    {
        if (Templates.find("renderer/" + templates[typeof(T)]) is not { } template || Templates.copy(template, container)?.get<T>() is not { } row) return;
        fill(row);
        row.clickable = false;
        // There is room for one line; the chat has the rest.
        foreach (var text in row.node.below<Text>()) text.flow = TextFlow.cut;
    }
}
