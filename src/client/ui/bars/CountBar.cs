/// <summary>
/// Lays out a row of child pictures and shows the first ones, as many as count says. onAwake
/// collects the children that have a Graphic, in their order, and hides them; setting count or
/// enabling the bar then runs layout, which places and shows them. A count set before onAwake is
/// only kept, as there are no pictures yet.
/// </summary>
public enum CountBarAlign { Middle, Left }

/// <summary>A row of equal pictures, of which the first ones are seen.</summary>
[Templated]
public sealed class CountBar : Component
{
    public int gap;
    public CountBarAlign align;
    /// <summary>The width of a picture; 0 takes that of the first one.</summary>
    public float itemWidth;
    public Sprite? defaultSprite;

    readonly List<Graphic> childs = [];
    int _count;

    public int count
    {
        get => _count;
        set
        {
            _count = value;
            layout();
        }
    }

    protected override void onAwake()
    {
        if (node.get<Layout>() is { } first)
        {
            if (gap == 0) gap = (int)first.gap;
            if (first.align.across == Side.start) align = CountBarAlign.Left;
        }
        foreach (var child in node.children)
        {
            if (child.get<Graphic>() is not { } picture) continue;
            childs.Add(picture);
            if (itemWidth == 0) itemWidth = picture.box.size.X * child.localScale.X;
            picture.enabled = false;
        }
        if (defaultSprite != null) setSprite(defaultSprite);
    }

    protected override void onEnable() => layout();

    public void setSprite(Sprite sprite)
    {
        defaultSprite = sprite;
        foreach (var child in childs)
            if (child is Image image) image.sprite = sprite;
    }

    void layout()
    {
        // In the middle, the row starts half its width left of 0: 3 pictures of 20 with gaps of 5
        // take 70, so x starts at -35 and the centres fall at -25, 0 and 25.
        float x = align == CountBarAlign.Left ? 0 : -(itemWidth * _count + gap * Math.Max(_count - 1, 0)) / 2;
        for (int i = 0; i < childs.Count; i++, x += itemWidth + gap)
        {
            childs[i].enabled = i < _count;
            childs[i].box.anchored = new(x + itemWidth / 2, 0);
        }
    }
}
