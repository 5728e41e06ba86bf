/// <summary>Covers the whole screen before a battle or a film and uncovers it afterwards. Its motions last one second at full speed.</summary>
[Templated]
public sealed class WidgetMasker : Component
{
    static readonly int endingId = Animator.id("ending"), openingId = Animator.id("opening");

    Animator anim => node.get<Animator>()!;

    /// <summary>It stays covered until <see cref="opening"/>.</summary>
    public void ending(float second) => play(endingId, second);

    public void opening(float second)
    {
        if (second <= 0)
        {
            hideMasker();
            return;
        }
        play(openingId, second);
        later(second, hideMasker);
    }

    void play(int motion, float second)
    {
        // An uncovering that is under way must not take away the new cover.
        cancel(hideMasker);
        node.active = true;
        anim.speed = second > 0 ? 1 / second : float.MaxValue;
        anim.trigger(motion);
    }

    void hideMasker()
    {
        node.active = false;
        GuideManager.delayRefresh();
    }
}
