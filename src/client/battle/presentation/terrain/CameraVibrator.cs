/// <summary>Shakes the camera of the battle. Shakes add up.</summary>
public sealed class CameraVibrator : Component
{
    const float life = 4;

    readonly List<Node> children = [];
    float fSpeed = 1;
    bool needReset;

    public CameraAdjust? adjuster;

    public void addVibration(int level)
    {
        if (PrefabHelper.inst(PREFAB_TYPE.BATTLE, "vibrator_child", node) is not { } child) return;
        children.Add(child);
        if (child.get<Animator>() is { } animator)
        {
            animator.speed = fSpeed;
            animator.play($"vibration_{level}");
        }
        BattleClock.invoke(true, life, () =>
        {
            children.Remove(child);
            child.destroy();
        });
    }

    public void setSpeed(int percent)
    {
        fSpeed = percent / 100f;
        foreach (var child in children)
            if (child.get<Animator>() is { } animator) animator.speed = fSpeed;
    }

    protected override void onLate()
    {
        if (adjuster is not { alive: true } || children.Count == 0 && !needReset) return;
        needReset = children.Count > 0;
        var (place, angles) = (Vector3.Zero, Vector3.Zero);
        foreach (var child in children) (place, angles) = (place + child.localPosition, angles + child.localAngles);
        (adjuster.cam.node.localPosition, adjuster.cam.node.localAngles) = (place, angles);
    }
}
