/// <summary>The map is wider than the screen.</summary>
public sealed partial class WindowWorldmap
{
    /// <summary>The chapter's panel covers so much of the screen.</summary>
    const float panelWidth = 800;
    const float focusTime = 0.3f;

    float scrollDelta, scrollPadding, scrollBoundOffset, focusCenterX;
    /// <summary>How far the map may go past its right end, which the panel covers then: the last chapter would lie below the panel.</summary>
    float reach;
    int scrollTweenId;

    void measure()
    {
        float view = scroller.view.size.X, limit = limitContent.size.X, map = mapContent.size.X * mapScale;
        focusCenterX = (view - panelWidth) / 2;
        (scrollDelta, scrollPadding, scrollBoundOffset) = limit > view ? (limit - view, (map - limit) / 2, (map - limit) / (limit - view) / 2) : (0, 0, 0);
    }

    void scrollTo(float x) => scroller.position = new(x, 0);

    void onScrollChange(Vector2 place)
    {
        // Without the panel the map springs back.
        if (curArea == null) reach = Math.Clamp(place.X - 1 - scrollBoundOffset, 0, reach);
        float x = inBounds(place.X);
        if (x != place.X) scroller.position = place with { X = x };
        checkFestivalInScreen();
    }

    float inBounds(float x) => Math.Clamp(x, -scrollBoundOffset, 1 + scrollBoundOffset + reach);

    /// <summary>Where to scroll so that this place of the map stands so far from the left side.</summary>
    float placeOf(Node target, float fromLeft) => scrollDelta == 0 ? 0 : (((Box)target).anchored.X * mapScale - fromLeft - scrollPadding) / scrollDelta;

    /// <summary>Into the middle of what the chapter's panel leaves free.</summary>
    void focusArea(int chapterId)
    {
        reach = scrollDelta == 0 ? 0 : panelWidth / scrollDelta;
        if (areas.ElementAtOrDefault(chapterId - 1) is { } area)
            Tween.run(scroller.position.X, inBounds(placeOf(area.node, focusCenterX)), focusTime, Ease.easeOutQuad, scrollTo);
    }

    float centered(Node target) => Math.Clamp(placeOf(target, scroller.view.size.X / 2), 0, 1);

    void centerButton(Button button) => center(button.node);

    void center(Node target)
    {
        clearTween();
        scrollTo(centered(target));
    }

    void centerArea(int chapterId)
    {
        if (areas.ElementAtOrDefault(chapterId - 1) is { } area) centerButton(area);
    }

    public void focusCenter() => center(mapCenter);

    void tweenToButton(Button button)
    {
        clearTween();
        float from = scroller.position.X, to = centered(button.node);
        scrollTweenId = Tween.run(from, to, MathF.Abs(from - to), Ease.easeOutQuad, scrollTo);
    }

    public void clearTween()
    {
        if (scrollTweenId != 0) Tween.kill(scrollTweenId);
        scrollTweenId = 0;
    }
}
