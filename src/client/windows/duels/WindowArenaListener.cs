/*
 * Connects the arena window to the event bus and to ArenaService. Requests for a match list go out
 * to the service, refreshList for REFRESH_MATCH and newList for NEW_MATCH, while notifications
 * about the user, the opponents, the season and the chat go straight to the view's methods.
 */
using module.service;

namespace module.listener;

public sealed class WindowArenaListener : ListenerBase
{
    [Inject] readonly WindowArena view = null!;
    [Inject] readonly ArenaService service = null!;

    public override void start()
    {
        sys.listen(ArenaEvent.REFRESH_MATCH, onRefreshMatch);
        sys.listen(ArenaEvent.NEW_MATCH, onNewMatch);
        sys.listen(UserNotification.UPDATE, view.updateCurrency);
        sys.listen(ArenaNotification.UPDATE, infoUpdateHandler);
        sys.listen(ArenaNotification.MATCH_USER_REFRESH, view.refreshPlayer);
        sys.listen(ArenaNotification.MATCH_USER_UPDATE, view.updateMatch);
        sys.listen(ArenaNotification.NPC_UPDATEH, view.updateNpc);
        sys.listen(ArenaNotification.NPC_REFRESH, view.refreshNpc);
        sys.listen(ArenaNotification.TALLY_RESULT, view.checkTally);
        sys.listen(ChatNotification.NEW_CHAT, view.showNewChat);
        sys.listen(ChatNotification.IMPORTANT_CHAT, view.showImportantChat);
    }

    void onRefreshMatch() => service.refreshList();
    void onNewMatch() => service.newList();

    /// <summary>
    /// One notification covers both the player's own figures and the phase, so both are redrawn
    /// together.
    /// </summary>
    void infoUpdateHandler()
    {
        view.updateUser();
        view.updatePhase();
    }
}
