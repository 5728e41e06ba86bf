/*
 * Hands the battle events dispatched by WindowPregwar to GwarService, and list, monster and
 * currency updates to the view. The handlers' parameters must match, in order and type, what
 * doEnterBattle dispatches, so the two have to be changed together.
 */
using module.service;

namespace module.listener;

public sealed class WindowPregwarListener : ListenerBase
{
    [Inject] readonly GwarService gwarService = null!;
    [Inject] readonly WindowPregwar view = null!;

    public override void start()
    {
        sys.listen(PrepareEvent.ENTER_GWAR, onEnterGwar);
        sys.listen(PrepareEvent.ENTER_GWAR_NPC, onEnterGwarNpc);
        sys.listen(PrepareEvent.TEST_GWAR, onTestGwar);
        sys.listen(PrepareEvent.TEST_GWAR_TMP, onTestGwarTemp);
        sys.listen(PrepareEvent.REFRESH_LIST, view.refreshList);
        sys.listen(MonsterNotification.UPDATE, view.updateMonster);
        sys.listen(UserNotification.UPDATE, view.updateCurrency);
    }

    void onEnterGwar(long keepId, int[] round1, int[] round2) => gwarService.enterBattle(keepId, round1, round2);
    void onEnterGwarNpc(int npcId, int[] round1, int[] round2) => gwarService.enterNpc(npcId, round1, round2);
    /// <summary>
    /// Serves the player's own formation and a mate's defence alike; only the user id tells them
    /// apart.
    /// </summary>
    void onTestGwar(long userId, int[] round1, int[] round2) => gwarService.testMember(userId, round1, round2);
    /// <summary>
    /// The rival's rounds come first. All four are int arrays, so the compiler would not notice a
    /// swap.
    /// </summary>
    void onTestGwarTemp(int[] rival1, int[] rival2, int[] round1, int[] round2) => gwarService.test(rival1, rival2, round1, round2);
}
