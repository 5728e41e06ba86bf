using pb_chat;
using server.game;

namespace server.modules.chat;

/// <summary>What players may say anywhere: how much, how fast, and with which emojis. What they may not is simply not heard.</summary>
sealed class Talk
{
    /// <summary>The client waits between two lines; on the way the pause may become shorter.</summary>
    const int mostLines = 5, seconds = 5;

    readonly Dictionary<long, Queue<long>> spoken = [];

    public Speaking? hear(Player player, string content, int emoji)
    {
        string text = tidy(content);
        bool isEmoji = DBC.emojis.TryGetValue(emoji, out var face) && owns(player, face.packageId);
        if (text == "" && !isEmoji || !inTime(player.id)) return null;
        return Speaking.CreateBuilder().SetUserId(player.id).SetUserName(player.name).SetIsNewbie(Newcomers.contain(player)).SetContent(text)
            .SetEmoji(isEmoji ? emoji : 0).Build();
    }

    public static string tidy(string content) => new string([.. content.Where(static c => !char.IsControl(c)).Take(DBC.chatConstants.contentLength)]).Trim();

    static bool owns(Player player, int package) => package == DBC.chatConstants.defaultEmojiPackage || player.get<S_INIT>().EmojiPackageList.Contains(package);

    bool inTime(long id)
    {
        if (!spoken.TryGetValue(id, out var times)) spoken[id] = times = [];
        while (times.TryPeek(out long first) && first + seconds <= Now.seconds) times.Dequeue();
        if (times.Count >= mostLines) return false;
        times.Enqueue(Now.seconds);
        return true;
    }
}
