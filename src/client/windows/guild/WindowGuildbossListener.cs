using module.service;

namespace module.listener;

public sealed class WindowGuildbossListener : ListenerBase
{
    [Inject] readonly WindowGuildboss view = null!;
    [Inject] readonly GbossService service = null!;

    public override void start()
    {
        _ = service;
        sys.listen(GbossNotification.UPDATE, updateHandler);
        sys.listen(GbossNotification.PHASE_UPDATE, phaseUpdateHandler);
        sys.listen(GbossNotification.SUMMARY_RETRIEVED, summaryRetrievedHandler);
        sys.listen(GbossNotification.TALLY_RESULT, view.showTallyResult);
    }

    void updateHandler()
    {
        view.updateBoss();
        view.updateCurrency();
    }

    void phaseUpdateHandler()
    {
        view.updateBoss();
        view.updatePhase();
        view.updateCurrency();
    }

    void summaryRetrievedHandler(int bossId) => view.showSummary(bossId);
}
