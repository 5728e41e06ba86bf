/*
 * Wires global notifications to the prefestival window. Once start has run, data updates and list
 * events call straight into the injected view, while the request to enter a battle goes to the
 * service and bypasses the window.
 */
using module.service;

namespace module.listener;

public sealed class WindowPrefestivalListener : ListenerBase
{
    [Inject] readonly WindowPrefestival view = null!;
    [Inject] readonly FestivalService service = null!;

    public override void start()
    {
        sys.listen(UserNotification.UPDATE, view.updateCurrency);
        sys.listen(FestivalNotification.UPDATE, view.updateCurrency);
        sys.listen(MonsterNotification.UPDATE, view.updateMonster);
        sys.listen(PrepareEvent.REFRESH_LIST, view.refreshList);
        sys.listen(PrepareEvent.WALKTHROUGH_COPY, view.copyTeam);
        sys.listen(FestivalEvent.TOGGLE_SUPPORT_SKILL, view.updateSupportSpells);
        sys.listen(PrepareEvent.ENTER_FESTIVAL, enterFestival);
    }

    void enterFestival(int battleId) => service.enterBattle(battleId);
}
