/*
 * Redraws the user window when friend or mentee proposals change, so that buttons with a pending
 * request become disabled.
 */
namespace module.listener;

public sealed class WindowUserinfoListener : ListenerBase
{
    [Inject] readonly WindowUserinfo view = null!;

    public override void start()
    {
        sys.listen(SocialNotification.FRIEND_PROPOSAL_UPDATE, view.updateInfo);
        sys.listen(SocialNotification.MENTEE_PROPOSAL_UPDATE, view.updateInfo);
    }
}
