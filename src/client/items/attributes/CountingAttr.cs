using runtime.rune;

/// <summary>An attribute whose number runs up to a new value.</summary>
public abstract class CountingAttr : AttrRow
{
    const double countSeconds = 0.3;

    [Part] protected Animator animator;

    RuneAttr? shownAttr;
    float _attrValue;
    int tweenId;

    public void setAttrValue(float value)
    {
        _attrValue = value;
        if (shownAttr != null) valueLabel.text = write((int)MathF.Round(value), shownAttr);
    }

    protected void showCounting(RuneAttr attr, int value)
    {
        Tween.kill(tweenId);
        shownAttr = attr;
        show(attr, attr.name);
        setAttrValue(value);
    }

    /// <summary>False if the number is as high already.</summary>
    protected bool countTo(int value)
    {
        if (_attrValue >= value) return false;
        tweenId = Tween.run(_attrValue, value, countSeconds, Ease.easeOutSine, setAttrValue);
        animator.trigger(Trigger.Show);
        return true;
    }

    protected override void onRemoved() => Tween.kill(tweenId);
}

/// <summary>A sub-attribute of a rune; without data, one that will come.</summary>
public sealed class AttrSubRenderer : CountingAttr
{
    [Part] Image convertIcon;

    public override void refresh()
    {
        var attr = data as RuneAttr;
        turn(convertIcon, attr?.isConverted == true);
        nameLabel.color = attr == null ? Config.color.fontBlue : nameColor(attr);
        valueLabel.color = attr?.amplifyValue >= 1 ? Config.color.fontGreen : Config.color.white;
        if (attr != null) showCounting(attr, attr.finalValue);
        else show(0, DBC.text.random_attr, "?");
    }

    public void animateValue(RuneAttr newAttr) => countTo(newAttr.finalValue);
}

/// <summary>An attribute in the event where runes grow step by step, which waits until the number has run.</summary>
public sealed class AttrIncreaseRenderer : CountingAttr
{
    const double endDelay = 0.5;

    [Part] Image lockImage;

    int timerId;

    public override void refresh()
    {
        if (data is not RuneAttr attr) return;
        showCounting(attr, attr.value);
        // Whoever waits for the end hears of it all the same.
        if (timerId != 0) UIClock.clear(timerId, invokeCallback: true);
    }

    public bool animateValue(RuneAttr newAttr)
    {
        if (!countTo(newAttr.value))
        {
            setAttrValue(newAttr.value);
            return false;
        }
        timerId = UIClock.invoke(endDelay, end);
        return true;
    }

    void end()
    {
        timerId = 0;
        sys.dispatch(LoopeventEvent.RP_ATTR_INCREASE_END);
    }

    public override void decorate(string decorater, int value)
    {
        if (decorater == "locked") turn(lockImage, value != 0);
    }

    public override void trigger(int trigger) => button?.setTrigger(trigger);
}
