using module.service;
using runtime.monster;

namespace module.listener;

public sealed class WindowPretrainListener : ListenerBase
{
    [Inject] readonly WindowPretrain view = null!;
    [Inject] readonly TrainService service = null!;

    public override void start()
    {
        sys.listen(PrepareEvent.REFRESH_LIST, view.refreshList);
        sys.listen(PrepareEvent.ENTER_TRAIN, startTraining);
        sys.listen(MonsterNotification.AI_SETTED, view.monsterAiChanged);
    }

    void startTraining(int trainId, Monster?[] team) => service.start(trainId, team);
}
