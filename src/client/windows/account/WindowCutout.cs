/// <summary>Lets the player pull the sides of the interface in, away from what covers the edges of his screen.</summary>
public sealed class WindowCutout : WindowBase
{
    /// <summary>The largest share of the width that one side may give up.</summary>
    public float maxRate = 0.1f;
    /// <summary>How far a handle moves while the side moves by one.</summary>
    public float scaleFactor = 2;
    /// <summary>The width of the small screen that shows the result.</summary>
    public float barWidth = 960;

    [Part] Button btnTop, btnBottom;
    [Part] Box rectScreen;

    /// <summary>Where the handle stood that is being pulled.</summary>
    float? startX;

    float way => maxRate * scaleFactor * barWidth;

    protected override void onOpen()
    {
        btnTop.setDrag(touch => pull(btnTop, touch, -way, 0));
        btnBottom.setDrag(touch => pull(btnBottom, touch, 0, way));
        btnTop.setEndDrag(onEndDrag);
        btnBottom.setEndDrag(onEndDrag);
        place(btnTop, -Setting.device.topCutoffPct * barWidth * scaleFactor);
        place(btnBottom, Setting.device.bottomCutoffPct * barWidth * scaleFactor);
    }

    void pull(Button handle, Touch touch, float least, float most)
    {
        var box = (Box)handle.node;
        var bar = (Box)box.parent!;
        startX ??= box.anchored.X;
        place(handle, Math.Clamp(startX.Value + bar.toLocal(touch.position).X - bar.toLocal(touch.start).X, least, most));
        View.updateRatio();
    }

    /// <summary>The share of the width follows from where the handle stands.</summary>
    void place(Button handle, float x)
    {
        var box = (Box)handle.node;
        box.anchored = box.anchored with { X = x };
        float inset = MathF.Abs(x) / scaleFactor;
        if (handle == btnTop)
        {
            rectScreen.offsetMax = rectScreen.offsetMax with { X = -inset };
            Setting.device.topCutoffPct = inset / barWidth;
        }
        else
        {
            rectScreen.offsetMin = rectScreen.offsetMin with { X = inset };
            Setting.device.bottomCutoffPct = inset / barWidth;
        }
    }

    void onEndDrag(Touch touch)
    {
        startX = null;
        Setting.device.save();
    }
}
