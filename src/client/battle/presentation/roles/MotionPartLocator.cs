/// <summary>Where a part of a creature shows: on the creature, or over the ground of a camp.</summary>
public enum MOTION_PART_LOCATION { SELF, ALLY_AREA, ENEMY_AREA, CENTER_AREA }

/// <summary>Keeps a part of a creature over the ground of one of the camps.</summary>
[Templated]
public sealed class MotionPartLocator : Component
{
    public MOTION_PART_LOCATION location;

    int _stageId;
    bool _isAlly, _avaiable;
    Vector3 targetPos, direction;

    public void setParam(int stageId, bool isAlly) => (_stageId, _isAlly) = (stageId, isAlly);

    protected override void onEnable()
    {
        var areas = location == MOTION_PART_LOCATION.SELF || Runtime.battle?.info == null ? null : BattleHelper.getAreas(_stageId);
        _avaiable = areas != null;
        if (areas == null) return;
        if (location == MOTION_PART_LOCATION.CENTER_AREA)
        {
            (targetPos, direction) = ((areas.ally.worldPosition + areas.enemy.worldPosition) / 2, default);
            return;
        }
        var area = location == MOTION_PART_LOCATION.ALLY_AREA == _isAlly ? areas.ally : areas.enemy;
        (targetPos, direction) = (area.worldPosition, new(0, area.direction, 0));
    }

    protected override void onLate()
    {
        if (_avaiable) (node.position, node.angles) = (targetPos, direction);
    }
}
