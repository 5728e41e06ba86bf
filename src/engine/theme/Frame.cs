namespace engine;

/// <summary>Shows a look behind what its box holds. Texts that have no style of their own follow it.</summary>
public sealed class Frame : Graphic
{
    readonly List<Text> texts = [];
    Look basic = ThemeFile.plain;
    bool selected;
    float shown = 1;

    /// <summary>Changes what is seen; spacing and size stay as they are.</summary>
    public Look look { get => basic; set { if (basic != value) { basic = value; refresh(); } } }

    /// <summary>It wears the look for selected elements.</summary>
    public bool on { get => selected; set { if (selected != value) { selected = value; refresh(); } } }

    public Look worn => selected ? basic.on : basic;

    /// <summary>How much of its width is seen, for bars that fill up. Its round ends always fit.</summary>
    public float part { get => shown; set { if (shown != value) { shown = value; redraw(); } } }

    internal void style(Text text)
    {
        texts.Add(text);
        text.style = worn.text;
    }

    void refresh()
    {
        foreach (var text in texts) text.style = worn.text;
        redraw();
    }

    protected override void build(Quads into)
    {
        var area = box.rect;
        if (shown > 0) worn.draw(into, area with { w = MathF.Max(MathF.Min(area.h, area.w), area.w * MathF.Min(1, shown)) });
    }
}
