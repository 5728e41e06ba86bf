/*
 * Shows a RatingTag in the colour of its level and reports when it is dragged and dropped. Both
 * touch events go through move, which marks the tag, fades the cube and then dispatches the event
 * with tag and touch.
 */
using System.Globalization;
using runtime.rune;

/// <summary>What the player looks for in runes, as a tag that can be dragged to another level.</summary>
public sealed class AttrCubeRenderer : ListItem
{
    const float lifted = 0.3f;

    /// <summary>This one follows the finger.</summary>
    public bool useForDrag;

    [Part] Image bgImage;
    [Part] Text nameLabel;

    Fader alphaGroup = null!;

    protected override void onAwake()
    {
        alphaGroup = node.get<Fader>() ?? node.add<Fader>();
        var listener = EventTriggerListener.Get(node);
        listener.addDrag(onDrag);
        listener.setEndDrag(onDrop);
    }

    public override void refresh()
    {
        if (data is not RatingTag tag) return;
        bgImage.color = Config.color.getAutopick(tag.level);
        // Slot 0 means that the tag stands for an attribute; slot 2 is written through slot_n with
        // a 2.
        nameLabel.text = tag.slot != 0 ? strutil.param(DBC.text.slot_n, ((int)tag.slot).ToString(CultureInfo.InvariantCulture)) : RuneHelper.getAttrName(tag.attr);
        // The state lives in the tag, so a refresh in the middle of a drag keeps the cube faded,
        // while one with useForDrag is shown in full.
        alphaGroup.alpha = tag.isDragging && !useForDrag ? lifted : 1;
    }

    void onDrag(Touch touch) => move(true, RuneEvent.DRAG_ATTR, touch);
    void onDrop(Touch touch) => move(false, RuneEvent.DROP_ATTR, touch);

    void move(bool isDragging, string what, Touch touch)
    {
        if (data is not RatingTag tag) return;
        tag.isDragging = isDragging;
        alphaGroup.alpha = isDragging ? lifted : 1;
        sys.dispatch(what, tag, touch);
    }
}
