/*
 * Redraws logs and ranking when their notifications come; the ranking is queried last, so that its
 * answer finds the listener ready.
 */
using module.service;

namespace module.listener;

public sealed class WindowArenainfoListener : ListenerBase
{
    [Inject] readonly WindowArenainfo view = null!;
    [Inject] readonly ArenaService service = null!;

    public override void start()
    {
        sys.listen(ArenaNotification.RECORD_UPDATE, view.refreshLog);
        sys.listen(ArenaNotification.RANK_QUERY_RESULT, view.refreshRank);
        service.queryRank();
    }
}
