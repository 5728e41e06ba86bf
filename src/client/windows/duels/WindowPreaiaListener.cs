/*
 * Joins the preparation window to AiarenaService in both directions. Notifications refresh the
 * view, and the events its enterBattle dispatches come back here: ENTER_AIARENA carries a user id,
 * TEST_AIARENA_TMP the rival's monsters and TEST_AIARENA_SHARE a share id, each passed on
 * unchanged.
 */
using module.service;

namespace module.listener;

public sealed class WindowPreaiaListener : ListenerBase
{
    [Inject] readonly WindowPreaia view = null!;
    [Inject] readonly AiarenaService service = null!;

    public override void start()
    {
        sys.listen(PrepareEvent.REFRESH_LIST, view.refreshList);
        sys.listen(AiarenaNotification.USER_UPDATE, view.applyRivalFormation);
        sys.listen(UserNotification.UPDATE, view.updateCurrency);
        sys.listen(MonsterNotification.UPDATE, view.updateMonster);
        sys.listen(PrepareEvent.ENTER_AIARENA, enterMatch);
        sys.listen(PrepareEvent.TEST_AIARENA_TMP, test);
        sys.listen(PrepareEvent.TEST_AIARENA_SHARE, testShare);
    }

    void enterMatch(long userId) => service.enterMatch(userId);
    void test(int[] rivalMonsters) => service.test(rivalMonsters);
    void testShare(int shareId) => service.testShare(shareId);
}
