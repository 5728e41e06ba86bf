/// <summary>Over a story: who holds the button long enough skips it.</summary>
public sealed class CanvasStory : CanvasBase
{
    const double hintShown = 2;
    const float fallBack = 0.1f;

    /// <summary>Seconds to hold, after the press counts as a long one.</summary>
    public float timerMax = 1.5f;

    [Part] Button skipBtn;
    [Part] Node hintGroup;
    [Part] Image fill;

    bool playCompleted, timerStart;
    double timerBegin;

    protected override void onAwake()
    {
        base.onAwake();
        skipBtn.onPress = showHint;
        skipBtn.onKeep = startTimer;
        skipBtn.onRelease = stopTimer;
        applyResolution(View.REFER_WIDTH, View.REFER_HEIGHT);
    }

    public override void start()
    {
        hintGroup.active = false;
        fill.fillAmount = 0;
        sys.listen(StoryEvent.COMPLETE, complete);
        sys.listen(GameEvent.ESC, explain);
    }

    public override void dispose() { }

    void showHint(Touch touch)
    {
        cancel(hideHint);
        hintGroup.active = !playCompleted;
    }

    /// <summary>The key alone skips nothing; it shows how.</summary>
    void explain()
    {
        showHint(default);
        later(hintShown, hideHint);
    }

    void startTimer()
    {
        if (!playCompleted) (timerStart, timerBegin) = (true, Time.real);
    }

    void stopTimer(Touch touch)
    {
        timerStart = false;
        later(hintShown, hideHint);
    }

    void hideHint()
    {
        timerStart = false;
        hintGroup.active = false;
    }

    protected override void onFrame()
    {
        if (!timerStart)
        {
            if (fill.fillAmount > 0) fill.fillAmount -= fallBack;
            return;
        }
        fill.fillAmount = (float)(Time.real - timerBegin) / timerMax;
        if (fill.fillAmount < 1) return;
        complete();
        sys.dispatch(StoryEvent.SKIP);
    }

    void complete()
    {
        playCompleted = true;
        hideHint();
        fill.fillAmount = 0;
    }
}
