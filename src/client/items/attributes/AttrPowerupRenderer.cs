/*
 * Shows an attribute of a rune with its gain from stones, can hide it behind questObj, and plays a
 * sweep over it. refresh fills the texts and turns questObj off; a later decorate with locked
 * conceals or uncovers the row, and trigger starts the sweep.
 */
using runtime.rune;

/// <summary>An attribute of a rune that has just grown; it may stay secret for a moment.</summary>
public sealed class AttrPowerupRenderer : ListItem
{
    const double sweepDelay = 0.1;

    [Part] Text typeLabel, valueLabel, addonLabel;
    [Part] Image attrIcon, convertIcon;
    [Part] Box questObj;
    [Part] Animator sweepAnim;

    /// <summary>
    /// Noted by refresh for decorate, so that uncovering brings the icon back only for a converted
    /// attribute.
    /// </summary>
    bool isConverted;

    public override void refresh()
    {
        var attr = (RuneAttr)data!;
        isConverted = attr.isConverted;
        typeLabel.text = attr.name;
        attrIcon.sprite = ThingIcons.attribute(attr.type);
        valueLabel.text = "+" + strutil.percentize(attr.value, attr.isPercentType, false);
        addonLabel.text = attr.amplifyValue >= 1 ? "+" + strutil.percentize(attr.amplifyValue, attr.isPercentType, false) : "";
        typeLabel.node.active = !isConverted;
        convertIcon.node.active = isConverted;
        questObj.active = false;
    }

    public override void decorate(string decorater, int value)
    {
        // Here locked means secret: 1 or more hides icon, name and value, and 0 brings them back.
        if (decorater != "locked") return;
        bool secret = value >= 1;
        questObj.active = secret;
        attrIcon.node.active = !secret;
        valueLabel.node.active = typeLabel.node.active = !secret;
        convertIcon.node.active = !secret && isConverted;
    }

    public override void trigger(int trigger)
    {
        // Only Play has an effect, after 0.1 seconds; playSweepEfx called directly does not wait.
        if (trigger == Trigger.Play) later(sweepDelay, playSweepEfx);
    }

    public void playSweepEfx() => sweepAnim.trigger(Trigger.Play);
}
