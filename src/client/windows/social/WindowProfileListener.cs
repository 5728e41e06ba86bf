/*
 * Hands retrieved user briefs to the profile window, which checks whose they are.
 */
namespace module.listener;

public sealed class WindowProfileListener : ListenerBase
{
    [Inject] readonly WindowProfile view = null!;

    public override void start() => sys.listen(UserNotification.BRIEF_RETRIEVED, view.onPrfileRetrieved);
}
