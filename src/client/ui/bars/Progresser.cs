public enum PROGRESSER_TYPE
{
    /// <summary>A growing part of the picture is seen.</summary>
    FILL,
    /// <summary>The whole picture becomes shorter.</summary>
    SCALE,
    /// <summary>The picture slides out of its frame to the left.</summary>
    POSITION,
}

/// <summary>The progress bar of every interface: shows a part of 1 at once, or runs to it.</summary>
[Templated]
public sealed class Progresser : Component
{
    public PROGRESSER_TYPE type;
    /// <summary>In hundredths a second; 0 jumps.</summary>
    public float increaseSpeed, decreaseSpeed;
    /// <summary>If not 0, each way takes so many seconds, however long it is.</summary>
    public float fixedIncreaseSecond, fixedDecreaseSecond;
    /// <summary>The least that is drawn of a value above 0, when the picture becomes shorter.</summary>
    public float minDisplayPercent;
    /// <summary>It becomes shorter towards its right end.</summary>
    public bool rightBase;
    public Ease.Method ease = Ease.linear;
    /// <summary>Hears each value that is drawn, for numbers that run along.</summary>
    public Callback<float>? onUpdate;

    Bar? bar;
    Image? image;
    MulticolorImage? multicolorImage;
    Box? trans;
    Color? _barColor;
    float _percentage;
    int tweenId;
    bool isSet;

    public bool complete => _percentage >= 1;
    public bool isTweening => tweenId != 0;
    public float percentage { get => _percentage; set => set(value); }

    protected override void onAwake()
    {
        bar = node.get<Bar>();
        image = node.get<Image>();
        multicolorImage = node.get<MulticolorImage>();
        // Until code knows better, it shows what the template says.
        if (bar != null && !isSet) _percentage = bar.value;
    }

    protected override void onStart()
    {
        if (_barColor is { } color) setColor(color);
        if (bar != null && !isSet) _percentage = bar.value;
        if (bar == null && image != null && type == PROGRESSER_TYPE.FILL) image.fill = Fill.right;
        if (type == PROGRESSER_TYPE.SCALE) wrap((Box)node);
        redraw();
    }

    protected override void onRemoved() => killTween();

    /// <summary>A frame takes the place of the picture, which from now on stretches in it.</summary>
    void wrap(Box picture)
    {
        trans = new Box("progresser", picture.parent) { pivot = picture.pivot, localScale = picture.localScale, anchorMin = picture.anchorMin, anchorMax = picture.anchorMax };
        trans.wish = picture.wish;
        (trans.offsetMin, trans.offsetMax) = (picture.offsetMin, picture.offsetMax);
        trans.index = picture.index;
        picture.setParent(trans);
        picture.wish = Wish.none;
        picture.localScale = Vector3.One;
        picture.stretch();
    }

    public void setColor(Color color)
    {
        _barColor = color;
        if (bar != null) bar.color = color;
        else if (image != null) image.color = color;
    }

    public void set(float value)
    {
        killTween();
        draw(Math.Clamp(value, 0, 1));
    }

    /// <summary>Runs to a value.</summary>
    public void update(float value)
    {
        value = Math.Clamp(value, 0, 1);
        if (value == _percentage && !isTweening) return;
        killTween();
        var (seconds, speed) = value > _percentage ? (fixedIncreaseSecond, increaseSpeed) : (fixedDecreaseSecond, decreaseSpeed);
        if (seconds == 0 && speed > 0) seconds = MathF.Abs(_percentage - value) * 100 / speed;
        tweenId = Tween.run(_percentage, value, seconds, ease, draw, endTween);
        if (tweenId == 0) draw(value);
    }

    public void killTween()
    {
        if (isTweening) Tween.kill(tweenId);
        tweenId = 0;
    }

    void endTween() => tweenId = 0;

    void draw(float value)
    {
        (_percentage, isSet) = (value, true);
        redraw();
    }

    void redraw()
    {
        float shown = _percentage > 0 ? MathF.Max(_percentage, minDisplayPercent) : 0;
        if (trans != null)
        {
            float rest = (int)((1 - shown) * trans.size.X);
            var picture = (Box)node;
            (picture.offsetMin, picture.offsetMax) = (new(rightBase ? rest : 0, 0), new(rightBase ? 0 : -rest, 0));
        }
        else if (type == PROGRESSER_TYPE.POSITION)
        {
            var picture = (Box)node;
            picture.anchored = new(-(1 - _percentage) * picture.size.X, 0);
        }
        else if (bar != null)
        {
            bar.value = _percentage;
        }
        else if (image != null)
        {
            image.fillAmount = _percentage;
        }
        else if (multicolorImage != null)
        {
            multicolorImage.fillAmount = _percentage;
        }
        onUpdate?.Invoke(_percentage);
    }
}
