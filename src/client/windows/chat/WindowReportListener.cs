/*
 * Has the report window refresh its block button when REPORTED comes.
 */
namespace module.listener;

public sealed class WindowReportListener : ListenerBase
{
    [Inject] readonly WindowReport view = null!;

    public override void start() => sys.listen(UserNotification.REPORTED, view.updateButtons);
}
