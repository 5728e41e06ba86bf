using runtime.user;
using setting.game;

namespace runtime.chat;

/// <summary>Whom and what the player does not want to read. It is kept on this device, and what was said before goes too.</summary>
public static class BlockList
{
    const char separator = '|';

    static BlockDict users => Setting.social.blockDict;
    static BlockDict words => Setting.social.blockWords;

    public static bool holds(long userId) => users.containsKey(userId);

    /// <summary>Notices and the player's own words are never blocked.</summary>
    public static bool holds(ChatMessage message) =>
        message.getUserId() is not 0 and var id && id != Runtime.user.id && (holds(id) || holds(message.getContent()));

    public static bool holds(string? text)
    {
        if (string.IsNullOrWhiteSpace(text)) return false;
        string lower = text.ToLowerInvariant();
        return words.values.Exists(word => lower.Contains(word.ToLowerInvariant(), StringComparison.Ordinal));
    }

    public static void block(long userId, string name) => change(users, userId, $"{name}{separator}{Runtime.time.utc}");
    public static void unblock(long userId) => change(users, userId, null);
    public static void unblockWord(long key) => change(words, key, null);

    /// <summary>Under the second of now, or the next one that is free.</summary>
    public static void blockWord(string word)
    {
        if (word == "" || words.containsValue(word)) return;
        long key = Runtime.time.utc;
        while (words.containsKey(key)) key++;
        change(words, key, word);
    }

    static void change(BlockDict list, long key, string? value)
    {
        list[key] = value!;
        Setting.social.save();
        if (value != null) Runtime.chat?.forgetBlocked();
    }

    /// <summary>The oldest first, as lists show them.</summary>
    public static List<BlockedUser> getUsers() => sorted(users.keys.Select(static id => read(id, users[id])));
    public static List<BlockedUser> getWords() => sorted(words.keys.Select(static key => new BlockedUser { id = key, name = words[key], time = key }));

    /// <summary>The time stands behind the last sign, whatever is in the name.</summary>
    static BlockedUser read(long id, string entry)
    {
        int end = entry.LastIndexOf(separator);
        return new() { id = id, name = end < 0 ? entry : entry[..end], time = end >= 0 && long.TryParse(entry.AsSpan(end + 1), out long time) ? time : 0 };
    }

    static List<BlockedUser> sorted(IEnumerable<BlockedUser> rows)
    {
        List<BlockedUser> list = [.. rows];
        list.Sort(BlockedUser.compare);
        return list;
    }
}
