/// <summary>Stacks its children in a column and lets them glide to their new places whenever they change.</summary>
[Templated]
public sealed class AnimateSortingGroup : Component
{
    public int paddingLeft, paddingTop, paddingBottom;
    public float gap;
    public float animateTime = 1;

    readonly Dictionary<Box, (Vector2 from, Vector2 to)> slides = [];
    readonly List<Node> known = [];
    float animateBeginTime;
    bool animateEnd = true;

    Box box => (Box)node;

    /// <summary>Finds the new places; the children glide there from where they are, new ones from below the others.</summary>
    public void SetDirty()
    {
        slides.Clear();
        known.Clear();
        known.AddRange(node.children);
        float y = -paddingTop;
        var fresh = new List<Box>();
        foreach (var child in node.children)
        {
            if (child is not Box one) continue;
            var size = one.size;
            if (one.anchored.Y == 0)
            {
                one.anchorMin = one.anchorMax = new(0, 1);
                fresh.Add(one);
            }
            slides[one] = (one.anchored, new(size.X / 2 + paddingLeft, y - size.Y / 2));
            y -= size.Y + gap;
        }
        if (slides.Count > 0) y += gap;
        foreach (var one in fresh)
        {
            one.anchored = new(one.size.X / 2 + paddingLeft, y - one.size.Y / 2);
            slides[one] = slides[one] with { from = one.anchored };
        }
        box.setSize(box.size with { Y = paddingBottom - y });
        (animateBeginTime, animateEnd) = (0, false);
    }

    bool hasOtherChildren()
    {
        if (known.Count != node.children.Count) return true;
        for (int i = 0; i < known.Count; i++)
            if (known[i] != node.children[i]) return true;
        return false;
    }

    protected override void onFrame()
    {
        if (hasOtherChildren()) SetDirty();
        if (animateEnd) return;
        float t = animateTime > 0 ? Math.Clamp(animateBeginTime / animateTime, 0, 1) : 1;
        foreach (var (one, slide) in slides) one.anchored = Vector2.Lerp(slide.from, slide.to, t);
        animateEnd = animateBeginTime > animateTime;
        animateBeginTime += Time.delta;
    }
}
