using runtime.rtawatch;

/// <summary>Whom the player follows.</summary>
public sealed class WindowUnfollow : WindowBase
{
    [Part] DataListVirtual playerList;

    protected override void onOpen() => refresh();

    public void refresh() => playerList.fill(Runtime.rtawatch.favoratePlayers ?? []);
    public void update(RTAFavoratePlayer player) => playerList.update(player);
}
