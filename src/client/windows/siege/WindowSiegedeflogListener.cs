/*
 * Hands the answer to a defence log query, or its failure, to the log window.
 */
namespace module.listener;

public sealed class WindowSiegedeflogListener : ListenerBase
{
    [Inject] readonly WindowSiegedeflog view = null!;

    public override void start()
    {
        sys.listen(SiegeNotification.DEFENSE_LOG_RESULT, view.update);
        sys.listen(SiegeNotification.DEFENSE_LOG_FAILED, view.showError);
    }
}
