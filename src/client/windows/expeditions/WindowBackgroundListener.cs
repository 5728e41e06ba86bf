using commdef;
using module.service;

namespace module.listener;

public sealed class WindowBackgroundListener : ListenerBase
{
    [Inject] readonly WindowBackground view = null!;
    [Inject] readonly ContinuousService service = null!;
    [Inject] readonly ScenarioService scenarioService = null!;
    [Inject] readonly DungeonService dungeonService = null!;
    [Inject] readonly AttrgeonService attrgeonService = null!;
    [Inject] readonly RiftService riftService = null!;
    [Inject] readonly RaidService raidService = null!;
    [Inject] readonly ReligeonService religeonService = null!;

    public override void start()
    {
        sys.listen(BackgroundEvent.STOP, onStop);
        sys.listen(BackgroundEvent.CLEAR, onClear);
        sys.listen(BackgroundEvent.ENTER, onEnter);
        sys.listen(PrepareEvent.BACKGROUND_SCENARIO, onBackgroundScenario);
        sys.listen(PrepareEvent.BACKGROUND_DUNGEON, onBackgroundDungeon);
        sys.listen(PrepareEvent.BACKGROUND_ATTRGEON, onBackgroundAttrgeon);
        sys.listen(PrepareEvent.BACKGROUND_RIFT, onBackgroundRift);
        sys.listen(PrepareEvent.BACKGROUND_RAID, onBackgroundRaid);
        sys.listen(PrepareEvent.BACKGROUND_RELIGEON, onBackgroundReligeon);
        sys.listen(BackgroundNotification.UPDATE, view.updateProgress);
        sys.listen(BackgroundNotification.REFRESH, refreshHandler);
        sys.listen(BackgroundNotification.ADD_RESULT, addResultHandler);
        sys.listen(LootNotification.LOOTED, view.onSingleLooted);
        sys.listen(LootNotification.LOOT_OPENED, view.onPickOpened);
        sys.listen(RuneNotification.REMOVE, view.onRuneRemoved);
        sys.listen(RuneNotification.UPDATE, view.onRuneUpdated);
        sys.listen(GemNotification.INDEX_SOLD, view.onStoneSold);
        sys.listen(RelicNotification.REMOVE, view.onRelicRemoved);
        sys.listen(RelicNotification.UPDATE, view.onRelicUpdated);
        sys.listen(UserNotification.UPDATE, view.updateCurrency);
    }

    void onStop(bool stop) => service.stop(stop);
    void onEnter() => service.bringForeground();

    void onClear()
    {
        Runtime.continuous.clearBackground();
        Runtime.continuous.clearResult();
        service.clear();
    }

    // The server has to forget the old battles before it takes the new ones. They go on behind the screen, without a charm.

    void onBackgroundScenario(int battleId)
    {
        service.clear();
        scenarioService.continuousStart(battleId, true);
    }

    void onBackgroundDungeon(DUNGEON_TYPE type, int floor)
    {
        service.clear();
        dungeonService.continuousStart(type, floor, false, true);
    }

    void onBackgroundAttrgeon(SCHOOL school, int floor)
    {
        service.clear();
        attrgeonService.continuousStart(school, floor, true);
    }

    void onBackgroundRift(int bossId)
    {
        service.clear();
        riftService.continuousStart(bossId, false, true);
    }

    void onBackgroundRaid(SCHOOL school, DIFFICULTY difficulty)
    {
        service.clear();
        raidService.continuousStart(school, difficulty, false, true);
    }

    void onBackgroundReligeon(int id, int floor)
    {
        service.clear();
        religeonService.continuousStart(id, floor, false, true);
    }

    void refreshHandler()
    {
        view.updateProgress();
        addResultHandler();
    }

    void addResultHandler()
    {
        view.updateResult();
        view.updateLoot();
    }
}
