/*
 * Draws a rune's attribute as a bar whose length and colour tell how far its value has risen. The
 * attribute comes with data, but the quality comes through decorate with size, and either one
 * leads to refresh. There updateBarStyle must run before setAttrBar, which divides by the step and
 * the maximum that it has set.
 */
using commdef;
using runtime.rune;

/// <summary>A value of a rune as a bar with a part for each time that it can rise, in the colour of how often it has.</summary>
public sealed class SubstatBarRenderer : AttrRow
{
    const float markWidth = 2;
    const int usualParts = 5;

    [Part] Image convertIcon;
    [Part] Box barRect, lockedObj;
    [Part] Progresser bar;
    /// <summary>Between the parts and at both ends.</summary>
    [Part] Node[] splits;
    [Part] HorizontalGroup layout;

    RuneAttr? _attr;
    RUNE_QUALITY quality;
    float barMaxValue, barStepValue;

    protected override void onAwake() => bar.ease = Ease.easeOutCirc;

    public override void refresh()
    {
        _attr = data as RuneAttr;
        if (_attr == null) return;
        string more = _attr.amplifyValue >= 1 ? strutil.warp($" +{_attr.amplifyValue}", Config.color.lime) : "";
        show(_attr.type, _attr.name, write(_attr.value, _attr) + more);
        nameLabel.color = nameColor(_attr);
        turn(convertIcon, _attr.isConverted);
        updateBarStyle();
        setAttrBar(_attr.value);
    }

    /// <summary>The best runes can raise a value once more.</summary>
    void updateBarStyle()
    {
        int parts = quality >= RUNE_QUALITY.RQ_RADIANT ? usualParts + 1 : usualParts;
        // At least 1, also without a template, so that the divisions by it hold.
        barStepValue = Math.Max(1, _attr!.template?.maxValue ?? 1);
        barMaxValue = barStepValue * parts;
        // Five parts need six marks, so one more than the parts is turned on for the layout.
        for (int i = 0; i < splits.Length; i++) splits[i].active = i <= parts;
        // With a width of 102 and 5 parts the gap is 100 / 5 - 2 = 18; six marks of 2 and five
        // gaps fill the 102 again.
        layout.gap = (barRect.size.X - markWidth) / parts - markWidth;
        layout.layout();
        // Marks beyond the quality go dark only after the layout has placed them all; a quality of
        // 2 keeps the first four.
        for (int i = 0; i < splits.Length; i++) splits[i].active = i <= (int)quality + 1 && i <= parts;
    }

    void setAttrBar(int value)
    {
        var colors = Config.color.attrQualities;
        // With a step of 6, a value of 14 gives 3 and so the colour at index 2; 0 would give -1
        // and is held at 0.
        bar.setColor(colors[Math.Clamp((int)MathF.Ceiling(value / barStepValue) - 1, 0, colors.Count - 1)]);
        bar.update(value / barMaxValue);
    }

    public override void decorate(string decorater, int value)
    {
        if (decorater == "locked") lockedObj.active = value > 0;
        // A new quality redraws the row at once if it has an attribute; otherwise it waits for the
        // next refresh.
        if (decorater != "size" || (RUNE_QUALITY)value == quality) return;
        quality = (RUNE_QUALITY)value;
        if (_attr != null) refresh();
    }

    protected override void onEnable()
    {
        // onDisable has emptied the bar, so it is filled again here.
        if (_attr != null) bar.update(_attr.value / barMaxValue);
    }

    protected override void onDisable() => bar.set(0);

    public override void reset()
    {
        bar.set(0);
        // Without this, onEnable would fill the bar with the old value.
        _attr = null;
    }
}
