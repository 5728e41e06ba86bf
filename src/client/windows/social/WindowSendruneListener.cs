/*
 * Refills the pupil list of the gift window on MENTEE_UPDATE and updates one pupil on
 * PLAYER_UPDATE.
 */
namespace module.listener;

public sealed class WindowSendruneListener : ListenerBase
{
    [Inject] readonly WindowSendrune view = null!;

    public override void start()
    {
        sys.listen(SocialNotification.MENTEE_UPDATE, view.updateMentees);
        sys.listen(SocialNotification.PLAYER_UPDATE, view.updateMentee);
    }
}
