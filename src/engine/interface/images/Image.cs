namespace engine;

/// <summary>Shows a sprite, or a plain rectangle without one.</summary>
public class Image : Graphic, IMeasured
{
    Sprite? shown;
    Fill way;
    float amount = 1;
    bool glows;
    Gradient? colors;

    public Sprite? sprite { get => shown; set { if (shown != value) { shown = value; redraw(); } } }

    /// <summary>How the picture fills its box.</summary>
    public Fill fill { get => way; set { if (way != value) { way = value; redraw(); } } }

    /// <summary>The part that is shown, from 0 to 1, for the ways that grow.</summary>
    public float fillAmount
    {
        get => amount;
        set
        {
            value = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
            if (amount == value) return;
            amount = value;
            redraw();
        }
    }

    /// <summary>Its colours are added to what lies below, like a light.</summary>
    public bool light { get => glows; set { if (glows != value) { glows = value; redraw(); } } }

    /// <summary>Colours that run over the picture, besides the one colour of every graphic.</summary>
    public Gradient? gradient { get => colors; set { if (colors != value) { colors = value; redraw(); } } }

    /// <summary>Gives the box the size of the picture.</summary>
    public void nativeSize()
    {
        if (shown == null) return;
        box.anchorMax = box.anchorMin;
        box.sizeDelta = shown.size;
    }

    Vector2 IMeasured.measure(float room) => shown?.size ?? default;

    protected override void build(Quads into)
    {
        FillPainter.draw(this, into);
        if (colors is { } run) into.recolor(run.from.pack(glows), run.to.pack(glows), run.across);
    }
}
