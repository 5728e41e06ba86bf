/// <summary>Whoever comes back soon finds an animation where it was.</summary>
[Templated]
public sealed class PreserveAnimatorOnDisable : Component
{
    public float ignoreDelay = 10;

    readonly List<(int id, float value)> parms = [];
    Animator? anim;
    float playTime;
    int playName;
    double disableTime;

    /// <summary>Call it before the scene is hidden.</summary>
    public void saveState()
    {
        anim ??= node.get<Animator>();
        if (anim?.playing == null) return;
        (playName, playTime) = (Animator.id(anim.state), anim.phase % 1);
        anim.copyNumbers(parms);
    }

    protected override void onDisable() => disableTime = Time.real;

    protected override void onEnable()
    {
        if (playName == 0 || Time.real - disableTime > ignoreDelay) return;
        foreach (var (id, value) in parms) anim!.setFloat(id, value);
        anim!.play(playName, playTime);
        (playName, playTime) = (0, 0);
        parms.Clear();
    }
}
