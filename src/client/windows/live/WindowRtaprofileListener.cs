using runtime.rtawatch;

namespace module.listener;

public sealed class WindowRtaprofileListener : ListenerBase
{
    [Inject] readonly WindowRtaprofile view = null!;

    public override void start()
    {
        sys.listen(RTANotification.REPLAY_RETRIEVE, view.updateReplays);
        sys.listen(RTAWatchNotification.FAV_ADD, favAddHander);
        sys.listen(RTAWatchNotification.FAV_REMOVE, favRemoveHander);
    }

    void favAddHander(RTAFavoratePlayer player) => view.onFavChange();
    void favRemoveHander(RTAFavoratePlayer player) => view.onFavChange();
}
