/// <summary>A colour that goes as far as a part of the width.</summary>
public sealed record ColorSegment(Color color, float endPercentage);

/// <summary>What fills a bar: several colours side by side, of which a part is seen.</summary>
[Templated]
public sealed class MulticolorImage : Graphic
{
    public enum FillDirection { Horizontal, Vertical }
    public enum FillOriginHorizontal { Left, Right }
    public enum FillOriginVertical { Bottom, Top }

    List<ColorSegment> m_Segments = [new(new(1, 0, 0), 1)];
    FillDirection m_FillDirection;
    FillOriginHorizontal m_FillOriginH;
    FillOriginVertical m_FillOriginV;
    float m_FillAmount = 1;

    public List<ColorSegment> Segments { get => m_Segments; set { m_Segments = value; redraw(); } }
    public FillDirection fillDirection { get => m_FillDirection; set { m_FillDirection = value; redraw(); } }
    public FillOriginHorizontal fillOriginH { get => m_FillOriginH; set { m_FillOriginH = value; redraw(); } }
    public FillOriginVertical fillOriginV { get => m_FillOriginV; set { m_FillOriginV = value; redraw(); } }

    public float fillAmount
    {
        get => m_FillAmount;
        set
        {
            value = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
            if (value == m_FillAmount) return;
            m_FillAmount = value;
            redraw();
        }
    }

    public void AddSegment(Color color, float endPercentage)
    {
        m_Segments.Add(new(color, endPercentage));
        redraw();
    }

    protected override void build(Quads into)
    {
        var whole = box.rect;
        var area = m_FillDirection == FillDirection.Vertical
            ? whole with { h = whole.h * m_FillAmount, y = m_FillOriginV == FillOriginVertical.Top ? whole.top - whole.h * m_FillAmount : whole.y }
            : whole with { w = whole.w * m_FillAmount, x = m_FillOriginH == FillOriginHorizontal.Right ? whole.right - whole.w * m_FillAmount : whole.x };
        float done = 0;
        var last = Color.white;
        foreach (var segment in m_Segments.OrderBy(static s => s.endPercentage))
        {
            float end = Math.Clamp(segment.endPercentage, 0, 1);
            if (end <= done) continue;
            draw(done, end, last = segment.color);
            done = end;
        }
        // The last colour also covers what no segment reaches.
        draw(done, 1, last);

        void draw(float from, float to, Color color)
        {
            var part = area.cut(new(whole.x + whole.w * from, whole.y, whole.w * (to - from), whole.h));
            if (!part.empty) into.add(part, color);
        }
    }
}
