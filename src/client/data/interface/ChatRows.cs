using client.data;

namespace dbc;

public class ChatConstants
{
    public int channelMin, channelMax, contentLength, chatInterval, historyMax, spamHistoryMax;
    public float spamSimilarity;
    public int spamSimilarCount, spamMessageLengthMin, spamHistorySecond;
    [Refers(DBCFiles.EMOJI_PACKAGE)] public int defaultEmojiPackage;
}

public class EmojiPackage
{
    public int id;
    public string name;
    [Localized] public string title;
    public string icon;
    [Localized] public string description;
}

public class EmojiTemplate
{
    public int id;
    [Refers(DBCFiles.EMOJI_PACKAGE, needed = true)] public int packageId;
    public string name, group, trigger, sound;

    /// <summary>The movement of this one among those of its group.</summary>
    public string state => $"{group}_{trigger}";
}

public class GmCommand
{
    public int id;
    public string group, text, desc;
    public string[] param = [];
    public string comment;
}

public class MailDesc
{
    public int id;
    [Localized] public string description;
}
