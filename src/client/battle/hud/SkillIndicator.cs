/// <summary>Marks whom a skill may hit. All marks beat together.</summary>
[Templated]
public sealed class SkillIndicator : Component
{
    static readonly int beat = Animator.id("normalized_time");
    static bool isPaused;

    public FloatingUI floater => node.get<FloatingUI>() ?? node.add<FloatingUI>();
    Animator animator => node.get<Animator>()!;

    /// <summary>
    /// Only 0 stops the marks; other percentages do not change their pace.
    /// </summary>
    public static void setSpeed(int percent) => isPaused = percent == 0;

    protected override void onEnable() => show();

    protected override void onFrame()
    {
        if (!isPaused) show();
    }

    /// <summary>
    /// The phase comes from the common clock and not from the moment a mark appeared: at 12.25 each
    /// mark drawn stands at 0.25.
    /// </summary>
    void show() => animator.setFloat(beat, (float)(Time.now % 1));
}
