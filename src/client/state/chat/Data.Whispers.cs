namespace runtime.chat;

/// <summary>Conversations between two players, by the id of the other one.</summary>
public sealed partial class Data
{
    public readonly Dictionary<long, int> unreadDict = [];
    /// <summary>The oldest first.</summary>
    public readonly Dictionary<long, List<WhisperMessage>> whisperMsg = [];
    /// <summary>Somebody has whispered since the chat was closed.</summary>
    public bool whisperReceived;

    /// <param name="targetId">The other player, whoever of the two speaks.</param>
    public void add(long targetId, WhisperMessage message)
    {
        if (targetId == 0 || targetId == Runtime.user.id) return;
        append(getConversation(targetId), message);
        lastChannel = CHANNEL_TYPE.WHISPER;
        if (message.getUserId() == Runtime.user.id)
        {
            (lastMessage, whisperId) = (message, targetId);
            sys.dispatch(ChatNotification.NEW_CHAT);
        }
        else
        {
            unreadDict[targetId] = unreadDict.GetValueOrDefault(targetId) + 1;
            whisperReceived = true;
            if (!View.isOpen(WINDOW_ID.CHAT)) sys.dispatch(ChatNotification.IMPORTANT_CHAT);
        }
        sys.dispatch(ChatNotification.ADD_WHISPER, targetId, message);
        sys.dispatch(ChatNotification.WHISPER_UPDATE);
    }

    /// <summary>Puts what was said earlier before the rest.</summary>
    public void recover(long id, IReadOnlyList<WhisperMessage> messages) => getConversation(id).InsertRange(0, messages);

    List<WhisperMessage> getConversation(long id)
    {
        if (!whisperMsg.TryGetValue(id, out var messages)) whisperMsg[id] = messages = [];
        return messages;
    }

    /// <summary>Whoever gets a conversation has read it.</summary>
    public List<WhisperMessage>? getWhisper(long id)
    {
        clearUnread(id);
        return whisperMsg.GetValueOrDefault(id);
    }

    /// <param name="id">0 for all conversations.</param>
    public int getUnread(long id) => id == 0 ? Received.sum(unreadDict.Values) : unreadDict.GetValueOrDefault(id);
    public void clearUnread(long id) => unreadDict.Remove(id);

    /// <summary>With whom to go on: somebody whose words wait to be read, or else whoever was in the last conversation. 0 if there was none.</summary>
    public long findPartner() => unreadDict.FirstOrDefault(static unread => unread.Value > 0).Key is var waiting and not 0 ? waiting
        : whisperMsg.Where(static conversation => conversation.Value.Count > 0 && Acquaintances.nameOf(conversation.Key) != null)
            .OrderBy(static conversation => conversation.Value[^1].time).LastOrDefault().Key;

    /// <summary>With whoever has left friends and guild nobody can talk any more, so nothing of his waits to be read.</summary>
    public void forgetStrangers()
    {
        foreach (long id in unreadDict.Keys)
            if (Acquaintances.nameOf(id) == null) clearUnread(id);
        if (Acquaintances.nameOf(whisperId) == null) whisperId = 0;
    }
}
