/// <summary>Covers the whole screen before a battle or a film and uncovers it afterwards. Its motions last one second at full speed.</summary>
[Templated]
public sealed class WidgetMasker : Component
{
    static readonly int endingId = Animator.id("ending"), openingId = Animator.id("opening");

    /// <summary>So long the screen stays dark with nothing on its way, in seconds; then it comes back.</summary>
    const double patience = 1;
    const float comeBack = 0.5f;

    int awaited;
    bool comesBack;
    double lastReason;

    Animator anim => node.get<Animator>()!;

    // Battles have a cover of their own, which lies below all windows.

    protected override void onEnable()
    {
        if (View.masker == this) View.liftQuestions(true);
    }

    protected override void onDisable()
    {
        if (View.masker == this) View.liftQuestions(false);
    }

    /// <summary>
    /// Covers the screen and calls then, whatever has become of the caller. Whoever is called uncovers it when there is something to
    /// see. If nothing comes of it, because it was refused, the line is lost or the window has gone, the screen comes back by itself.
    /// </summary>
    public void cover(float second, Callback then)
    {
        ending(second);
        (comesBack, lastReason) = (true, Time.stepNow);
        awaited++;
        UIClock.invoke(second, () =>
        {
            awaited--;
            then();
        });
    }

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
        comesBack = false;
        node.active = true;
        anim.speed = second > 0 ? 1 / second : float.MaxValue;
        anim.trigger(motion);
    }

    bool isNeeded => awaited > 0 || View.isWaitingOpcode || View.loadingScreen is { isShown: true };

    protected override void onStep()
    {
        if (!comesBack) return;
        if (isNeeded) lastReason = Time.stepNow;
        else if (Time.stepNow > lastReason + patience) opening(comeBack);
    }

    void hideMasker()
    {
        comesBack = node.active = false;
        GuideManager.delayRefresh();
    }
}
