/// <summary>The garden has two halves, and slides from one to the other.</summary>
public sealed partial class WindowAiarena
{
    const double slideTime = 0.5, lightTime = 0.3;
    const float dragDistance = 100;

    [Part] Box backgroundRT, limitRT, horizonRT;
    [Part] ScrollView bgScroller;
    [Part] Button bgDrager, leftBtn, rightBtn;

    /// <summary>How far the panorama can be pulled beyond its end, and from where on it slides; in widths of what is hidden.</summary>
    public float scrollBoundOffset = 20, scrollSwitchOffset = 18;

    bool curIsLeft = true;
    int dragTweenId;
    /// <summary>Where the strip of gates stands while its left half is seen.</summary>
    Vector2 home;

    float width => horizonRT.size.X;

    void bindPanorama()
    {
        home = limitRT.anchored;
        bgScroller.moved += onScroll;
        bgDrager.addDrag(onDrag);
        (leftBtn.onClick, rightBtn.onClick) = (() => slide(toLeft: true), () => slide(toLeft: false));
    }

    void onScroll(Vector2 position)
    {
        float x = Math.Clamp(position.X, -scrollBoundOffset, scrollBoundOffset + 1);
        bgScroller.position = position with { X = x };
        if (x < -scrollSwitchOffset) slide(toLeft: true);
        else if (x > scrollSwitchOffset + 1) slide(toLeft: false);
    }

    void onDrag(Touch touch)
    {
        float way = touch.position.X - touch.start.X;
        if (Math.Abs(way) > dragDistance) slide(toLeft: way > 0);
    }

    void slide(bool toLeft)
    {
        if (dragTweenId != 0 || curIsLeft == toLeft) return;
        curIsLeft = toLeft;
        block(true);
        foreach (var place in rivalContainers) place.active = true;
        float from = toLeft ? -width : 0;
        dragTweenId = Tween.run(from, -width - from, (float)slideTime, Ease.easeOutCubic, x => limitRT.anchored = home + new Vector2(x, 0), onScrollEnd);
        invoke(lightTime, changeLight);
    }

    void onScrollEnd()
    {
        block(false);
        dragTweenId = 0;
        changeLight();
        limitRT.anchored = home + new Vector2(curIsLeft ? 0 : -width, 0);
        (leftBtn.node.active, rightBtn.node.active) = (!curIsLeft, curIsLeft);
        // A wide screen would show a piece of the first one beyond.
        foreach (var (i, place) in rivalContainers.Index()) place.active = i < half == curIsLeft;
    }

    static int half => DBC.aiarenaConstants.rivalCount / 2;

    void changeLight()
    {
        backgroundRT.localScale = new(curIsLeft ? 1 : -1, 1, 1);
        foreach (var (i, card) in keeps!.Index()) card.setLight(i < half == curIsLeft);
    }
}
