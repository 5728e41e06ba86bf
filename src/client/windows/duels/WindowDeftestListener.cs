/*
 * Hands a queried formation to the window that shows the defence.
 */
namespace module.listener;

public sealed class WindowDeftestListener : ListenerBase
{
    [Inject] readonly WindowDeftest view = null!;

    public override void start() => sys.listen(ArenaNotification.USER_QUERY_RESULT, view.applyArenaFormation);
}
