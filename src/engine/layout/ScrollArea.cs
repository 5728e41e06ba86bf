namespace engine;

/// <summary>
/// The window of a scroll view: its content is as long as it needs to be, and leaves room for the bar when it is longer
/// than the window. Where the content stands is left to the scroll view.
/// </summary>
sealed class ScrollArea : Layout
{
    const float barRoom = 14;

    public bool sideways { get; init; }

    protected override Vector2 measureContent(float room)
    {
        if (flow.Count == 0) return default;
        var size = flow[0].measure(sideways ? endless : room);
        return size with { X = MathF.Min(size.X, room) };
    }

    protected override void arrangeContent(Space inside)
    {
        if (flow.Count == 0) return;
        var content = flow[0];
        if (sideways)
        {
            content.resize(new(content.measure(endless).X, inside.h));
            return;
        }
        float width = inside.w, height = content.measure(width).Y;
        if (height > inside.h + 1) height = content.measure(width -= barRoom).Y;
        content.resize(new(width, height));
    }
}
