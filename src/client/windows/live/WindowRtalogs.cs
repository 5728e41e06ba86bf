using pb_rtawatch;
using runtime.rtawatch;

/// <summary>The live duels of one player.</summary>
public sealed class WindowRtalogs : WindowBase
{
    [Part] DataListVirtual replayList;
    [Part] Node emptyReplayLabel;

    long curReplayUserId;

    protected override void onOpen()
    {
        replayList.fill([]);
        emptyReplayLabel.active = false;
        curReplayUserId = initParam as long? ?? 0;
        sys.dispatch(RTAEvent.GET_REPLAY_LIST_BY_USER, curReplayUserId);
    }

    public void updateReplays(RTAReplaysCache cache)
    {
        if (cache.source == REPLAY_SOURCE.RS_USER && cache.userId != curReplayUserId) return;
        replayList.fill(cache.list);
        emptyReplayLabel.active = cache.list.Count == 0;
    }
}
