/*
 * Wires guild war notifications to the window of a single ship. Most go straight to the view; an
 * offence result first has its member looked up, and the end of an attack also starts a delayed
 * query for the defence log.
 */
namespace module.listener;

public sealed class WindowGwarkeepListener : ListenerBase
{
    [Inject] readonly WindowGwarkeep view = null!;

    public override void start()
    {
        sys.listen(GwarNotification.PHASE_UPDATE, view.onWarUpdate);
        sys.listen(GwarNotification.DEFENSE_LOG_RESULT, view.updateDefenseLog);
        sys.listen(GwarNotification.OFFENSE_LOG_RESULT, offenseResultHandler);
        sys.listen(GwarNotification.KEEP_UPDATE, view.onKeepUpdate);
        sys.listen(GwarNotification.MEMBER_UPDATE, view.onMemberUpdate);
        sys.listen(GwarNotification.ATTACKING_ADD, view.updateSpectateBtn);
        sys.listen(GwarNotification.ATTACKING_REMOVE, attackingCompleteHandler);
    }

    /// <summary>
    /// Without war data this passes null, which setOffenseLog ignores.
    /// </summary>
    void offenseResultHandler(long userId) => view.setOffenseLog(Runtime.gwar?.getMember(userId));

    void attackingCompleteHandler()
    {
        view.updateSpectateBtn();
        view.delayQueryDefense();
    }
}
