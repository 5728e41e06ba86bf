/// <summary>Where a panel stands in its window, and what lies behind it.</summary>
public abstract partial class PanelBase
{
    static readonly Spot middle = new(new(Side.middle, Side.middle), false, default);

    Node? _parent, _anchor;

    Box box => (Box)node;

    /// <summary>One that a view keeps for itself, hidden until it is needed.</summary>
    public static T create<T>(string name, Node parent) where T : PanelBase
    {
        PrefabUtil.register<T>(PREFAB_TYPE.PANEL, name);
        var panel = PrefabUtil.get<T>()!;
        panel.setParent(parent);
        panel.visible = false;
        return panel;
    }

    /// <summary>The same, and while it is shown it keeps the player from everything else there.</summary>
    public static T createModal<T>(string name, Node parent) where T : PanelBase
    {
        var panel = create<T>(name, parent);
        panel.modal = panel.modalClose = true;
        return panel;
    }

    /// <summary>Stands in this node; what darkens the rest lies directly beneath the panel.</summary>
    public void setParent(Node parent) => place(parent, parent, node);

    /// <summary>Stands in the anchor; what darkens the rest lies beneath the anchor.</summary>
    public void setAnchor(Node anchor) => place(anchor, anchor.parent!, anchor);

    void place(Node into, Node parent, Node anchor)
    {
        (_parent, _anchor) = (parent, anchor);
        node.setParent(into);
        node.localScale = Vector3.One;
        // Its template may hang it on a side; otherwise it stands in the middle, not in the order of what is around it.
        if (box.wish.at is { } own) own.apply(box);
        else box.wish = box.wish with { at = middle };
    }

    void showModal()
    {
        if (!modal || (_parent ?? node.parent) is not { } parent) return;
        if (modalRect == null)
        {
            var layer = WindowBase.createModalLayer(parent, node.name + "-modal");
            layer.color = new(0, 0, 0, modalAlpha);
            // Without a handler it still keeps touches from what lies behind.
            EventTriggerListener.Get(layer).setClick(modalClose ? onTryClose : null);
            modalRect = layer.node;
        }
        int place = (_anchor ?? node).index;
        modalRect.index = modalRect.index < place ? place - 1 : place;
    }

    // Holds the panel at one side of its parent, at a distance.

    public int left { set => pinAcross(0, box.size.X * box.pivot.X + value); }
    public int right { set => pinAcross(1, -value - box.size.X * (1 - box.pivot.X)); }
    public int top { set => pinAlong(1, -value - box.size.Y * (1 - box.pivot.Y)); }
    public int bottom { set => pinAlong(0, box.size.Y * box.pivot.Y + value); }

    void pinAcross(float side, float distance)
    {
        var size = box.size;
        (box.anchorMin, box.anchorMax) = (box.anchorMin with { X = side }, box.anchorMax with { X = side });
        box.sizeDelta = box.sizeDelta with { X = size.X };
        box.anchored = box.anchored with { X = distance };
    }

    void pinAlong(float side, float distance)
    {
        var size = box.size;
        (box.anchorMin, box.anchorMax) = (box.anchorMin with { Y = side }, box.anchorMax with { Y = side });
        box.sizeDelta = box.sizeDelta with { Y = size.Y };
        box.anchored = box.anchored with { Y = distance };
    }

    public void fullfill(int margin)
    {
        box.pivot = new(0.5f);
        box.cover(margin);
    }

    public void recenter()
    {
        var size = box.size;
        box.anchorMin = box.anchorMax = box.pivot = new(0.5f);
        (box.sizeDelta, box.anchored) = (size, default);
    }
}
