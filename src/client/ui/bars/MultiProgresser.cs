/// <summary>
/// A bar for values above 1, such as the health of a great foe: each full bar has a colour, and the next one grows over it.
/// </summary>
[Templated]
public sealed class MultiProgresser : Component
{
    const float equal = 1e-6f;

    /// <summary>In hundredths a second; 0 jumps.</summary>
    public float increaseSpeed;
    /// <summary>If not 0, each rise takes so many seconds.</summary>
    public float fixedIncreaseSecond;
    /// <summary>From the first bar on; the last one serves for all above.</summary>
    public Color[] colors = [];
    public Ease.Method ease = Ease.linear;

    [Part] Image bar1, bar2;
    float _maxPct = 10, _percentage;
    int tweenId;

    public float percentage { get => _percentage; set => set(value); }
    public void setMaxPct(float value) => _maxPct = value;

    protected override void onAwake()
    {
        bar1.fill = bar2.fill = Fill.right;
        draw(_percentage);
    }

    protected override void onRemoved() => killTween();

    public void set(float value)
    {
        killTween();
        draw(Math.Clamp(value, 0, _maxPct));
    }

    /// <summary>Runs up to a value; down it jumps.</summary>
    public void update(float value)
    {
        if (tweenId == 0 && MathF.Abs(value - _percentage) <= equal * MathF.Max(MathF.Abs(value), MathF.Abs(_percentage))) return;
        killTween();
        value = Math.Clamp(value, 0, _maxPct);
        if (value <= _percentage)
        {
            set(value);
            return;
        }
        float seconds = fixedIncreaseSecond != 0 ? fixedIncreaseSecond : increaseSpeed > 0 ? (value - _percentage) * 100 / increaseSpeed : 0;
        tweenId = Tween.run(_percentage, value, seconds, ease, draw, endTween);
        if (tweenId == 0) draw(value);
    }

    public void killTween()
    {
        if (tweenId != 0) Tween.kill(tweenId);
        tweenId = 0;
    }

    void endTween() => tweenId = 0;

    void draw(float value)
    {
        _percentage = value;
        int full = value > 1 ? (int)value : 0;
        (bar1.fillAmount, bar2.fillAmount) = full > 0 ? (1f, value - full) : (value, 0f);
        if (colors.Length == 0) return;
        bar1.color = colors[Math.Min(Math.Max(0, full - 1), colors.Length - 1)];
        bar2.color = colors[Math.Min(full, colors.Length - 1)];
    }
}
