using commdef;
using dbc;
using module.service;

namespace module.listener;

public sealed class WindowPretowerListener : HuntListener
{
    [Inject] readonly WindowPretower view = null!;
    [Inject] readonly TowerService service = null!;

    public override void start()
    {
        follow(view);
        sys.listen(PrepareEvent.ENTER_TOWER, enterTower);
        sys.listen(PrepareEvent.REPEAT_TOWER, repeatTower);
    }

    void enterTower(TOWER_DIFFICULTY difficulty, int floor)
    {
        Runtime.tower.repeatInfo = null;
        service.enter(difficulty, floor);
    }

    /// <summary>Up to the end of the ten floors.</summary>
    void repeatTower(TOWER_DIFFICULTY difficulty, int floor)
    {
        Runtime.tower.repeatInfo = new() { difficulty = difficulty, currentFloor = floor, targetFloor = TowerTheme.lastFloor(floor) };
        service.enter(difficulty, floor);
    }
}
