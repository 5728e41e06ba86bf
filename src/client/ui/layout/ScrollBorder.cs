/// <summary>Draws a line along the top and the foot of a scroll view where more follows.</summary>
[Templated]
public sealed class ScrollBorder : Component
{
    const float height = 8, nearEnd = 0.01f;

    ScrollView? scroller;
    Node? topLine, bottomLine;

    protected override void onStart()
    {
        scroller = node.get<ScrollView>();
        if (scroller == null) return;
        topLine = makeLine(1, 1);
        bottomLine = makeLine(0, -1);
        scroller.moved += check;
        check(scroller.position);
    }

    protected override void onRemoved()
    {
        if (scroller != null) scroller.moved -= check;
    }

    Node? makeLine(float edge, float scale)
    {
        if (PrefabHelper.inst("component", "scroll_border", node) is not Box line) return null;
        line.wish = Wish.none;
        line.anchorMin = new(0, edge);
        line.anchorMax = new(1, edge);
        line.pivot = new(0.5f);
        line.sizeDelta = new(0, height);
        line.anchored = new(0, -scale * height / 2);
        line.localScale = new(1, scale, 1);
        return line;
    }

    void check(Vector2 position)
    {
        bool fits = scroller!.content.size.Y <= scroller.view.size.Y;
        if (topLine != null) topLine.active = !fits && position.Y < 1 - nearEnd;
        if (bottomLine != null) bottomLine.active = !fits && position.Y > nearEnd;
    }
}
