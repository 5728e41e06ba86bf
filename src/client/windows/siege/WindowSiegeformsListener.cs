/*
 * Keeps the defences window current: formation and siege updates redraw the defences, log answers
 * and failures go to the offence list, and monster updates refresh the defence rows.
 */
namespace module.listener;

public sealed class WindowSiegeformsListener : ListenerBase
{
    [Inject] readonly WindowSiegeforms view = null!;

    public override void start()
    {
        sys.listen(SiegeNotification.SELF_FORMATION_UPDATE, view.updateDefenses);
        sys.listen(SiegeNotification.UPDATE, view.updateDefenses);
        sys.listen(SiegeNotification.OFFENSE_LOG_RESULT, view.offenseLogRetrieved);
        sys.listen(SiegeNotification.OFFENSE_LOG_FAILED, view.showOffenseError);
        sys.listen(MonsterNotification.UPDATE, view.updateMonster);
    }
}
