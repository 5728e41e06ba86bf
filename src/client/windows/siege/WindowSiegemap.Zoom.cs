/// <summary>How the map is pulled around, and seen from nearer or farther away.</summary>
public sealed partial class WindowSiegemap
{
    const float farthest = 0.75f, notch = 0.05f;

    [Part] ScrollView mapScroller;
    /// <summary>The map, and how far it reaches, which is farther.</summary>
    [Part] Box mapContainer, backgroundRect;

    /// <summary>Two fingers are on it.</summary>
    bool isZoom;
    float startScale, startDistance;

    void bindMap()
    {
        mapScroller.moved += _ => limit();
        mapScroller.wheeled = turn => zoom(mapContainer.localScale.X + turn * notch);
    }

    /// <summary>The map can be pulled until nothing more comes. One that fits stays in the middle.</summary>
    void limit()
    {
        var room = Vector2.Max(default, (backgroundRect.size * mapContainer.localScale.X - mapScroller.view.size) / 2);
        var place = Vector2.Clamp(mapContainer.anchored, -room, room);
        if (place != mapContainer.anchored) mapContainer.anchored = place;
    }

    /// <summary>What is in the middle of the view stays there.</summary>
    void zoom(float scale)
    {
        float before = mapContainer.localScale.X, now = Math.Clamp(scale, farthest, 1);
        (mapContainer.localScale, mapContainer.anchored) = (new(now, now, 1), mapContainer.anchored * (now / before));
        limit();
    }

    protected override void onFrame()
    {
        base.onFrame();
        bool isPinched = Input.fingers.Count == 2;
        if (isPinched != isZoom) mapScroller.horizontal = mapScroller.vertical = !isPinched;
        if (isPinched)
        {
            float distance = Vector2.Distance(Input.fingers.First(), Input.fingers.Last());
            if (!isZoom) (startScale, startDistance) = (mapContainer.localScale.X, distance);
            if (startDistance > 0) zoom(startScale * ((distance - startDistance) / startDistance / 2 + 1));
        }
        isZoom = isPinched;
    }
}
