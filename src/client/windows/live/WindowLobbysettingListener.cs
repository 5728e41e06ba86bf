using commdef;
using module.service;

namespace module.listener;

public sealed class WindowLobbysettingListener : ListenerBase
{
    [Inject] readonly RTALobbyService service = null!;

    public override void start()
    {
        sys.listen(RTALobbyEvent.CREATE, onCreate);
        sys.listen(RTALobbyEvent.MODIFY, onModify);
        sys.listen(RTALobbyEvent.DISBAND, onDisband);
    }

    void onCreate(string name, RTA_SEASON_THEME theme, string password) => service.create(theme, name, password);
    void onModify(string name, RTA_SEASON_THEME theme, string password) => service.modify(theme, name, password);
    void onDisband() => service.disband();
}
