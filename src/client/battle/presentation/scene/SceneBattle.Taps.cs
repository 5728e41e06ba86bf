using runtime.battle;

/// <summary>A tap on a fighter means it, unless a part of the interface lies in between.</summary>
public sealed partial class SceneBattle
{
    /// <summary>Pixels that a finger may slip.</summary>
    const float slip = 30;

    protected override void onEnable()
    {
        base.onEnable();
        Input.touched += onTouched;
    }

    protected override void onDisable()
    {
        Input.touched -= onTouched;
        base.onDisable();
    }

    void onTouched(Touch touch)
    {
        if (touch.phase != TouchPhase.ended || Vector2.Distance(touch.start, touch.position) > slip) return;
        if (BattleHelper.camera is not { alive: true } camera || EventTriggerListener.isPointDown || Input.hits(touch.start).Count > 0) return;
        if (roleAt(camera.ray(touch.start)) is { } role) sys.dispatch(BattleEvent.ROLE_COLLIDER_TRIGGER, role.unit);
    }

    BattleRole? roleAt(Ray ray)
    {
        BattleRole? found = null;
        var nearest = (rank: int.MaxValue, distance: 0f);
        foreach (var role in _units.Values.Where(static role => role.node.shown))
        {
            float radius = role.config.tapRadius;
            var (foot, top) = (role.node.position + new Vector3(0, radius, 0), role.curAnchor.headAnchor!.position - new Vector3(0, radius, 0));
            if (!ray.meets(foot, top with { Y = Math.Max(foot.Y, top.Y) }, radius, out float distance)) continue;
            var near = (rankOf(role.unit), distance);
            if (near.CompareTo(nearest) < 0) (found, nearest) = (role, near);
        }
        return found;
    }

    /// <summary>Fighters stand before each other, and the fallen lie there unseen. So a tap first means somebody who can be chosen.</summary>
    int rankOf(Unit unit) => selectableUnits.Contains(unit) ? 0 : unit.isDied ? 2 : 1;
}
