using module.service;
using runtime.monster;

namespace module.listener;

public sealed class WindowPregbossListener : ListenerBase
{
    [Inject] readonly GbossService service = null!;
    [Inject] readonly WindowPregboss view = null!;

    public override void start()
    {
        sys.listen(GbossNotification.PHASE_UPDATE, view.updatePhase);
        sys.listen(GbossNotification.UPDATE, updateHandler);
        sys.listen(PrepareEvent.REFRESH_LIST, view.refreshList);
        sys.listen(PrepareEvent.ENTER_GUILDBOSS, onEnterBattle);
        sys.listen(PrepareEvent.TEST_GUILDBOSS, onEnterTest);
        sys.listen(MonsterNotification.AI_SETTED, view.monsterAiChanged);
        sys.listen(MonsterNotification.UPDATE, onMonsterUpdate);
    }

    void updateHandler()
    {
        view.updateBoss();
        view.updateCurrency();
    }

    void onEnterBattle(int bossId) => service.enter(bossId);
    void onEnterTest(int bossId) => service.enterTest(bossId);
    void onMonsterUpdate(Monster monster) => view.updateMonster(monster);
}
