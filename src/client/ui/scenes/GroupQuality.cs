/// <summary>Lights and things that only some levels of graphics quality show.</summary>
[Templated]
public sealed class GroupQuality : Component
{
    public QUALITY_LEVEL[] enableLevels = [];

    public bool isEnable { get; private set; }

    protected override void onStart() => sys.listen(GameEvent.QUALITY_CHANGE, check);
    protected override void onEnable() => check();
    protected override void onRemoved() => sys.unlistenOf(this);

    void check()
    {
        if (Setting.device == null) return;
        isEnable = enableLevels.Contains(Setting.device.qualityLevel);
        foreach (var child in node.children) child.active = isEnable;
    }
}
