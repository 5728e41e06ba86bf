/*
 * Ties monster notifications to the open detail window, and commits training orders on the spot by
 * copying the edited values over the live ones and raising the notification that marks a save as
 * complete.
 */
using runtime.monster;

namespace module.listener;

public sealed class WindowMondetailListener : ListenerBase
{
    [Inject] readonly WindowMondetail view = null!;

    public override void start()
    {
        sys.listen(MonsterNotification.UPDATE, view.update);
        sys.listen(MonsterNotification.AI_SETTED, onSaved);
        sys.listen(MonsterEvent.SAVE_TRAIN_AI, saveTraining);
    }

    void onSaved(int monster) => view.onAISetComplete();

    /// <summary>Those who help in a training belong to nobody, so their orders are kept here.</summary>
    void saveTraining(Monster monster)
    {
        monster.aiActive = monster.aiActiveTemp;
        foreach (var skill in monster.getSkillAiList()) (skill.level, skill.conditionId) = (skill.levelTemp, skill.conditionIdTemp);
        // Comes back through onSaved, which ignores the id, so 0 will do.
        sys.dispatch(MonsterNotification.AI_SETTED, 0);
    }
}
