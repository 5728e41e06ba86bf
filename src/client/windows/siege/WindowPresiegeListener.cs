/*
 * Links the siege preparation window with the battle service. start registers the handlers; from
 * then on the battle events dispatched by doEnterBattle become SiegeService calls, and
 * notifications about formations, users and monsters go to the view. The parameters of each battle
 * handler have to keep the order used in the dispatch.
 */
using module.service;

namespace module.listener;

public sealed class WindowPresiegeListener : ListenerBase
{
    [Inject] readonly SiegeService siegeService = null!;
    [Inject] readonly WindowPresiege view = null!;

    public override void start()
    {
        sys.listen(PrepareEvent.ENTER_SIEGE, onEnterSiege);
        sys.listen(PrepareEvent.ENTER_SIEGE_POSTWAR, onEnterSiegePostwar);
        sys.listen(PrepareEvent.TEST_SIEGE, onTestSiege);
        sys.listen(PrepareEvent.TEST_SIEGE_SHARE, onTestSiegeShare);
        sys.listen(PrepareEvent.TEST_SIEGE_TMP, onTestSiegeTemp);
        sys.listen(PrepareEvent.REFRESH_LIST, view.refreshList);
        sys.listen(PrepareEvent.REFRESH_SIEGE_MODE, onUpdateListLock);
        sys.listen(SiegeNotification.FORMATION_RETRIEVED, view.updateEnemyFormation);
        sys.listen(UserNotification.UPDATE, view.updateCurrency);
        sys.listen(MonsterNotification.UPDATE, view.updateMonster);
    }

    /// <summary>
    /// The first number is a keep here but a camp in the postwar handler. Both are int, so the
    /// compiler would not notice a mix-up.
    /// </summary>
    void onEnterSiege(int keepId, long userId, int formationId, int[] monsters) => siegeService.enterBattle(keepId, userId, formationId, monsters);
    void onEnterSiegePostwar(int campId, long userId, int formationId, int[] monsters) => siegeService.enterBattlePostwar(campId, userId, formationId, monsters);
    void onTestSiege(long userId, int formationId, int[] monsters) => siegeService.testMember(userId, formationId, monsters);
    void onTestSiegeShare(int shareId, int[] monsters) => siegeService.testShare(shareId, monsters);
    void onTestSiegeTemp(int[] rivals, int[] monsters) => siegeService.test(rivals, monsters);

    /// <summary>
    /// The locks are worked out first, so that the refreshed list can show them.
    /// </summary>
    void onUpdateListLock()
    {
        view.updateLocks();
        view.refreshList();
    }
}
