/*
 * Once started, hands GM_RESULT notifications to the command window, which prints them.
 */
namespace module.listener;

public sealed class WindowCmdListener : ListenerBase
{
    [Inject] readonly WindowCmd view = null!;

    public override void start() => sys.listen(ChatNotification.GM_RESULT, view.addResult);
}
