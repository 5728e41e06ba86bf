using runtime.chat;

namespace module.service;

/// <summary>Who repeats himself is not heard, and nobody speaks too fast. The server knows nothing of it.</summary>
public sealed partial class ChatService
{
    Dictionary<long, List<RecentMessage>>? playerRecentMsgs;
    readonly Countdown cooldown = new(0);

    static dbc.ChatConstants rules => DBC.chatConstants;

    public static bool isBlock(ChatMessage message) => BlockList.holds(message);

    public bool isSelfSpam(string text) => isSpam(Runtime.user.id, text, testOnly: true);
    public bool isOtherSpam(long userId, string? text) => isSpam(userId, text, testOnly: false);

    /// <summary>It is too much like what the same player has said lately.</summary>
    public bool isSpam(long userId, string? text, bool testOnly)
    {
        if (userId == 0 || string.IsNullOrEmpty(text) || text.Length < rules.spamMessageLengthMin) return false;
        string lower = text.ToLowerInvariant();
        playerRecentMsgs ??= [];
        cleanRecent(userId);
        if (!playerRecentMsgs.TryGetValue(userId, out var recent)) playerRecentMsgs[userId] = recent = [];
        if (recent.Count > 0 && recent.Count(said => isAlike(lower, said.content)) >= rules.spamSimilarCount) return true;
        if (testOnly) return false;
        if (recent.Count == rules.spamHistoryMax && recent.Count > 0) recent.RemoveAt(0);
        recent.Add(new(lower, Runtime.time.utc));
        return false;
    }

    static bool isAlike(string text, string said) => strutil.levenshteinDistance(text, said) <= (int)MathF.Ceiling((1 - rules.spamSimilarity) * said.Length);

    void cleanRecent(long userId) => playerRecentMsgs?.GetValueOrDefault(userId)?.RemoveAll(static said => said.utc + rules.spamHistorySecond < Runtime.time.utc);

    /// <summary>Begins to wait anew, also for words that are held back in the end.</summary>
    bool maySpeak()
    {
        if (!cooldown.expired)
        {
            View.prompt(DBC.text.speak_interval_limit);
            return false;
        }
        cooldown.reset(rules.chatInterval / 1000);
        return true;
    }
}
