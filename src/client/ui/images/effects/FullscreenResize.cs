public enum RESIZE_MODE { FULLSCREEN, FLIM }

/// <summary>Makes a picture cover the canvas, whatever its shape; a film only fits the width.</summary>
[Templated]
public sealed class FullscreenResize : Component
{
    public RESIZE_MODE mode;

    Vector2 prevRect;

    protected override void onLate()
    {
        if ((node.above<Canvas>()?.node as Box)?.size is not { } canvas || canvas == prevRect) return;
        prevRect = canvas;
        var scale = canvas / ((Box)node).size;
        node.localScale = new(mode == RESIZE_MODE.FLIM ? scale.X : MathF.Max(scale.X, scale.Y)) { Z = 1 };
    }
}
