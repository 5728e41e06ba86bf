using module.service;

namespace module.listener;

public sealed class WindowRtalobbyListener : ListenerBase
{
    [Inject] readonly RTALobbyService lobbyService = null!;
    [Inject] readonly WindowRtalobby view = null!;

    public override void start()
    {
        sys.listen(RTALobbyEvent.QUERY_LIST, onQueryList);
        sys.listen(RTALobbyEvent.QUERY_SELF, onQuerySelf);
        sys.listen(RTALobbyNotification.LIST_UPDATE, view.updateList);
    }

    void onQuerySelf()
    {
        if (Runtime.rtalobby.myLobbyId > 0) lobbyService.update(Runtime.rtalobby.myLobbyId);
    }

    void onQueryList(commdef.RTA_SEASON_THEME theme) => lobbyService.getLobbyList(theme);
}
