/// <summary>The island moves a little when it is dragged, what is far away less than what is near.</summary>
public sealed partial class WindowArena
{
    static readonly Vector2 margin = new(2, 2);

    [Part] ScrollView mapScroller;
    [Part] Box mapContainer, backgroundRect, farBgRect, midBgRect, nearBgRect;

    /// <summary>How far each layer follows.</summary>
    public float farPct = 0.8f, midPct = 0.3f, nearPct = -0.4f;

    void bindMap() => mapScroller.moved += onMoved;

    void resizeMap() => mapContainer.sizeDelta = ((Box)mapScroller.node).size + margin;

    /// <summary>The window has its new size a frame later.</summary>
    void onResized() => delayCall(resizeMap);

    void onMoved(Vector2 position)
    {
        var (background, map, view) = (backgroundRect.size, mapContainer.size, ((Box)mapScroller.node).size);
        var at = new Vector2(clamp(position.X, background.X, map.X, view.X), clamp(position.Y, background.Y, map.Y, view.Y));
        mapScroller.position = at;
        farBgRect.anchored = margin * at * farPct;
        midBgRect.anchored = margin * at * midPct;
        nearBgRect.anchored = margin * at * nearPct;
    }

    /// <summary>Never so far that the background ends.</summary>
    static float clamp(float at, float background, float map, float view)
    {
        float beyond = Math.Max(0, (background - map) / 2 / (map - view));
        return Math.Clamp(at, -beyond, 1 + beyond);
    }
}
