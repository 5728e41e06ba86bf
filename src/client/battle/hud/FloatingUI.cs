/// <summary>A part of the interface that follows a point of the battle. Nearer ones cover those behind them.</summary>
[Templated]
public sealed class FloatingUI : Component
{
    const float smallShare = 0.8f;

    static int createIndexBase;
    static Area border;

    /// <summary>What it follows; without it the fixed point counts, unless that is zero.</summary>
    public Node? anchor;
    public Vector3 fixedAnchor, offset;
    public float scaleFactor = 1;
    /// <summary>It stays where the battle is visible.</summary>
    public bool screenLimit;

    int createIndex;
    float preframeDistance = float.MaxValue;
    bool placed;

    Box rect => (Box)node;

    protected override void onStart() => follow();

    protected override void onEnable()
    {
        placed = false;
        createIndex = ++createIndexBase;
        follow();
    }

    protected override void onLate() => follow();

    /// <summary>At once, for who needs its place before the frame ends.</summary>
    public void follow()
    {
        if (BattleHelper.camera is not { alive: true } camera || node.parent is not Box layer) return;
        if (anchor is not { alive: true } && fixedAnchor.LengthSquared() < 1e-10f) return;
        if (!placed)
        {
            placed = true;
            float scale = scaleFactor * (BattleHelper.terrain is { mainCamera.isFar: true } ? smallShare : 1);
            node.localScale = new(scale, scale, 1);
        }
        var screen = camera.toScreen(point + offset);
        var place = layer.toLocal(new(screen.X, screen.Y));
        if (screenLimit && !border.empty)
        {
            var half = rect.size / 2;
            place = Vector2.Max(new Vector2(border.x, border.y) + half, Vector2.Min(new Vector2(border.right, border.top) - half, place));
        }
        node.localPosition = new(place, 0);
        sort(Vector3.DistanceSquared(point, camera.node.position));
    }

    Vector3 point => anchor is { alive: true } ? anchor.position : fixedAnchor;

    void sort(float distance)
    {
        if (distance == preframeDistance) return;
        preframeDistance = distance;
        var all = node.parent!.children;
        int at = node.index;
        while (at > 0 && isBefore(all[at - 1])) at--;
        if (at == node.index)
            while (at + 1 < all.Count && isBehind(all[at + 1])) at++;
        if (at != node.index) node.index = at;
    }

    bool isBefore(Node other) => other.get<FloatingUI>() is { } label && comparer(this, label) < 0;
    bool isBehind(Node other) => other.get<FloatingUI>() is { } label && comparer(this, label) > 0;

    /// <summary>Who is farther away is drawn first; of equal ones, who came first.</summary>
    public static int comparer(FloatingUI a, FloatingUI b) =>
        a.preframeDistance != b.preframeDistance ? b.preframeDistance.CompareTo(a.preframeDistance) : a.createIndex - b.createIndex;

    /// <summary>Where the battle is drawn, in units of the layer that holds the labels.</summary>
    public static void calcBorder()
    {
        border = default;
        if (BattleHelper.camera is not { alive: true } camera || BattleHelper.floatingLayer is not { } layer) return;
        var (all, part) = (layer.rect, camera.viewport);
        border = new(all.x + part.x * all.w, all.y + part.y * all.h, part.w * all.w, part.h * all.h);
    }
}
