/// <summary>How a window comes up, and what lies behind it.</summary>
public abstract partial class WindowBase
{
    const float squaredTolerance = 1e-10f;

    /// <summary>Darkens what lies behind. Frames of dialogs bring one.</summary>
    [Part] protected Image? modalImage;

    /// <summary>Makes such a layer for a template that has none.</summary>
    public bool modalEnable;
    /// <summary>A click beside the window closes it.</summary>
    public bool modalClose;
    public float modalAlpha = 0.4f;

    int openings;

    void playOpening()
    {
        openAnimateComplete = panelAnim == null;
        if (panelAnim == null) return;
        panelAnim.trigger(Trigger.Popup);
        cancel(checkAnimeComplete);
        every(0.2, 0.1, checkAnimeComplete);
    }

    void checkAnimeComplete()
    {
        if (Vector3.DistanceSquared(panelAnim!.node.localScale, Vector3.One) >= squaredTolerance) return;
        openAnimateComplete = true;
        cancel(checkAnimeComplete);
        GuideManager.refresh();
    }

    public void shakeWindow() => panelAnim?.trigger(Trigger.Shake);

    void prepareModalLayer()
    {
        if (modalImage == null && modalEnable) modalImage = createModalLayer(node, "modal_layer");
        if (modalImage == null) return;
        setModelAlpha(modalAlpha);
        EventTriggerListener.Get(modalImage).setClick(onModalClicked);
    }

    /// <summary>A dark layer over the whole parent, behind everything else in it.</summary>
    internal static Image createModalLayer(Node under, string name)
    {
        var layer = new Box(name, under) { index = 0 };
        layer.cover();
        return layer.add<Image>();
    }

    void onModalClicked()
    {
        if (modalClose) close();
        else if (closeBtn == null) shakeWindow();
    }

    public void setModelAlpha(float alpha)
    {
        if (modalImage == null) return;
        modalAlpha = alpha;
        modalImage.color = new(0, 0, 0, alpha);
    }
}
