/// <summary>How the map is pulled around, and seen from nearer or farther away.</summary>
public sealed partial class WindowSiegemap
{
    const float farthest = 0.75f, notch = 0.08f, wheelSpeed = 12, least = 0.002f;

    [Part] ScrollView mapScroller;
    /// <summary>The map, and how far it reaches, which is farther.</summary>
    [Part] Box mapContainer, backgroundRect;

    /// <summary>Two fingers are on it.</summary>
    bool isZoom;
    float startScale, startDistance;
    /// <summary>Where the wheel has turned to.</summary>
    float wantedScale = 1;

    void bindMap()
    {
        mapScroller.moved += _ => limit();
        mapScroller.wheeled = turn => wantedScale = Math.Clamp(wantedScale + turn * notch, farthest, 1);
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
        var fingers = Input.fingers;
        bool isPinched = fingers.Count == 2;
        if (isPinched) pinch(Vector2.Distance(fingers.First(), fingers.Last()));
        // A finger that stays takes hold of the map again, wherever it is by now.
        else if (isZoom && fingers.Count == 1) mapScroller.beginDrag(new(fingers.First(), default, default, TouchPhase.moved));
        else followWheel();
        isZoom = isPinched;
    }

    void pinch(float distance)
    {
        mapScroller.endDrag(default);
        if (!isZoom) (startScale, startDistance) = (mapContainer.localScale.X, distance);
        if (startDistance > 0) zoom(startScale * ((distance - startDistance) / startDistance / 2 + 1));
        wantedScale = mapContainer.localScale.X;
    }

    void followWheel()
    {
        float scale = mapContainer.localScale.X, way = wantedScale - scale;
        if (way != 0) zoom(MathF.Abs(way) < least ? wantedScale : scale + way * (1 - MathF.Exp(-wheelSpeed * Time.realDelta)));
    }
}
