using dbc;
using runtime.common;

/// <summary>Darkens the screen but for one element, points at it and says what it is for.</summary>
[Templated]
public sealed class WidgetGuide : Component
{
    const float margin = 10, hand = 120;
    /// <summary>Who taps beside the pointer so often wants to be left alone.</summary>
    const int patience = 5;

    [Part] Box backgroundImage, cursorIcon, anchor, ring, frame;

    Spotlight mask;
    RectClickPass clickPass;
    EventTriggerListener touched;
    DescTooltip? _tooltip;
    GuideStep? guideStep;
    Area displayRect;
    int missed;
    bool stale;

    protected override void onAwake()
    {
        mask = backgroundImage.add<Spotlight>();
        mask.color = new(0.01f, 0, 0.05f, 0.72f);
        clickPass = backgroundImage.add<RectClickPass>();
        touched = EventTriggerListener.Get(backgroundImage);
        touched.setClick(onClicked);
    }

    protected override void onStart()
    {
        GuideManager.guider = this;
        node.active = false;
    }

    public void showGuide(GuideStep step)
    {
        if (step == guideStep) return;
        guideStep = step;
        touched.subject = step;
        missed = 0;
        stale = true;
    }

    /// <summary>Follows the element; without one everything stays dark.</summary>
    /// <param name="clickable">The player has to tap it. Otherwise any tap goes on.</param>
    public void focusOn(Box? element, bool clickable)
    {
        var target = element == null ? default : areaOf(element).cut(backgroundImage.rect);
        clickPass.enabled = cursorIcon.active = clickable && !target.empty;
        if (!stale && target == displayRect) return;
        (displayRect, stale) = (target, false);
        anchor.active = !target.empty;
        if (target.empty) mask.show();
        else light(target, clickable);
        updateTooltip();
    }

    /// <summary>A circle around what is to be tapped, unless that is so long that the circle would cut it.</summary>
    void light(Area target, bool clickable)
    {
        mask.round = ring.active = clickable && target.w < target.h * 2 && target.h < target.w * 2;
        frame.active = !mask.round;
        var place = (mask.round ? new Area(target.center.X, target.center.Y, 0, 0).grow((target.w + target.h) / 4) : target).grow(margin);
        // At the edge of the screen the frame still has to be seen.
        if (!mask.round) place = place.cut(backgroundImage.rect.grow(-margin * 2));
        mask.show(place);
        clickPass.currentRect = target;
        anchor.sizeDelta = place.size;
        // The hand comes from below and has to be seen too.
        float lowest = backgroundImage.rect.y + hand;
        (anchor.localPosition, cursorIcon.localPosition) = (new(place.center, 0), new(target.center.X, Math.Min(Math.Max(target.center.Y, lowest), target.top), 0));
    }

    Area areaOf(Box element)
    {
        var area = element.rect;
        Vector2 low = backgroundImage.toLocal(element.toScreen(new(area.x, area.y))), high = backgroundImage.toLocal(element.toScreen(new(area.right, area.top)));
        return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    void updateTooltip()
    {
        string text = guideStep?.content ?? "";
        if (_tooltip != null) _tooltip.node.active = text != "";
        if (text == "") return;
        _tooltip ??= PrefabHelper.inst("component", "desc_tooltip", node)?.get<DescTooltip>();
        if (_tooltip == null) return;
        bool dark = displayRect.empty;
        if (dark) (anchor.localPosition, anchor.sizeDelta) = (default, default);
        _tooltip.setData(new TooltipData { position = dark ? TOOLTIP_POSITION.NONE : sideOf(guideStep!), text = text });
        _tooltip.resize();
        _tooltip.setAnchor(anchor);
    }

    /// <summary>Where the table leaves it open, towards the middle of the screen.</summary>
    TOOLTIP_POSITION sideOf(GuideStep step) => step.contentDirection != TOOLTIP_POSITION.NONE ? step.contentDirection
        : displayRect.center.Y < 0 ? TOOLTIP_POSITION.TOP : TOOLTIP_POSITION.BOTTOM;

    void onClicked()
    {
        if (!cursorIcon.active) GuideManager.setStepComplete();
        else if (++missed >= patience) GuideManager.dismiss();
    }
}
