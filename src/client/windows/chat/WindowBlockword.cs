using runtime.chat;
using runtime.user;

/// <summary>Words that the player does not want to read.</summary>
public sealed class WindowBlockword : BlockWindow
{
    protected override List<BlockedUser> read() => BlockList.getWords();
    protected override void unblock(long key) => BlockList.unblockWord(key);
}
