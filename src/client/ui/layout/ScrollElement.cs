/// <summary>
/// Lets a list be dragged by the buttons that lie in it: they keep their clicks and hand drags on. Everything in a scroll
/// view that can be pressed gets one.
/// </summary>
[Templated]
public sealed class ScrollElement : Component, IPointer
{
    ScrollView? scrollRect;

    /// <summary>The template of a row or a card does not know that it will lie in a scroll view.</summary>
    public static void bind(Node card)
    {
        foreach (var listener in card.below<EventTriggerListener>(hidden: true).ToArray())
            if (listener.node.get<ScrollElement>() == null) listener.node.add<ScrollElement>();
    }

    protected override void onStart()
    {
        if (node.get<EventTriggerListener>() is { } listener) listener.useMoveLimit = true;
    }

    /// <summary>Found anew for every touch, since rows move from one list to another.</summary>
    void IPointer.down(Touch touch)
    {
        scrollRect = node.above<ScrollView>();
        (scrollRect as IPointer)?.down(touch);
    }

    void IPointer.beginDrag(Touch touch) => scrollRect?.beginDrag(touch);
    void IPointer.drag(Touch touch) => scrollRect?.drag(touch);
    void IPointer.endDrag(Touch touch) => scrollRect?.endDrag(touch);
}
