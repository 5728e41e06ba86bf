using runtime.chat;
using runtime.user;

/// <summary>Players whom the player does not want to hear.</summary>
public sealed class WindowBlocklist : BlockWindow
{
    protected override List<BlockedUser> read() => BlockList.getUsers();
    protected override void unblock(long key) => BlockList.unblock(key);
}
