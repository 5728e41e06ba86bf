using commdef;
using module.service;

namespace module.listener;

public sealed class WindowPrepareListener : HuntListener
{
    [Inject] readonly WindowPrepare view = null!;
    [Inject] readonly ScenarioService scenarioService = null!;
    [Inject] readonly DungeonService dungeonService = null!;
    [Inject] readonly ReligeonService religeonService = null!;
    [Inject] readonly AttrgeonService attrgeonService = null!;

    public override void start()
    {
        follow(view);
        sys.listen(PrepareEvent.ENTER_SCENARIO, enterScenario);
        sys.listen(PrepareEvent.REPEAT_SCENARIO, repeatScenario);
        sys.listen(PrepareEvent.REFRESH_WISP_MODE, view.refreshWispMode);
        sys.listen(PrepareEvent.ENTER_DUNGEON, enterDungeon);
        sys.listen(PrepareEvent.REPEAT_DUNGEON, repeatDungeon);
        sys.listen(PrepareEvent.ENTER_ATTRGEON, enterAttrgeon);
        sys.listen(PrepareEvent.REPEAT_ATTRGEON, repeatAttrgeon);
        sys.listen(PrepareEvent.ENTER_RELIGEON, enterReligeon);
        sys.listen(PrepareEvent.REPEAT_RELIGEON, repeatReligeon);
    }

    void enterScenario(int battleId) => scenarioService.singleStart(battleId);
    void enterDungeon(DUNGEON_TYPE type, int floor, bool useCharm) => dungeonService.enter(type, floor, useCharm);
    void enterAttrgeon(SCHOOL school, int floor) => attrgeonService.enter(school, floor);
    void enterReligeon(int id, int floor, bool useCharm) => religeonService.enter(id, floor, useCharm);

    // Repeated battles that begin here are watched.
    void repeatScenario(int battleId) => scenarioService.continuousStart(battleId, false);
    void repeatDungeon(DUNGEON_TYPE type, int floor, bool useCharm) => dungeonService.continuousStart(type, floor, useCharm, false);
    void repeatAttrgeon(SCHOOL school, int floor) => attrgeonService.continuousStart(school, floor, false);
    void repeatReligeon(int id, int floor, bool useCharm) => religeonService.continuousStart(id, floor, useCharm, false);
}
