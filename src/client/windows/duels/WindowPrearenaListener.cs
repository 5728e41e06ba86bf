/*
 * Joins the arena preparation window to ArenaService. Notifications and list changes go to the
 * view, among them USER_QUERY_RESULT with the formation the view waits for. The events its
 * enterBattle dispatches return here and become service calls: a match or an NPC is entered, while
 * a bare team, a member's defence or a shared one is tested.
 */
using module.service;

namespace module.listener;

public sealed class WindowPrearenaListener : ListenerBase
{
    [Inject] readonly WindowPrearena view = null!;
    [Inject] readonly ArenaService service = null!;

    public override void start()
    {
        sys.listen(PrepareEvent.REFRESH_LIST, view.refreshList);
        sys.listen(ArenaNotification.USER_QUERY_RESULT, view.applyArenaUserFormation);
        sys.listen(UserNotification.UPDATE, view.updateCurrency);
        sys.listen(MonsterNotification.UPDATE, view.updateMonster);
        sys.listen(PrepareEvent.ENTER_ARENA_MATCH, enterMatch);
        sys.listen(PrepareEvent.ENTER_ARENA_NPC, enterNpc);
        sys.listen(PrepareEvent.TEST_ARENA_TMP, test);
        sys.listen(PrepareEvent.TEST_ARENA, testMember);
        sys.listen(PrepareEvent.TEST_ARENA_SHARE, testShare);
    }

    void enterMatch(long userId) => service.enterMatch(userId);
    void enterNpc(int npcId) => service.enterNpc(npcId);
    void test(int[] rivalMonsters) => service.test(rivalMonsters);
    void testMember(long userId) => service.testMember(userId);
    void testShare(int shareId) => service.testShare(shareId);
}
