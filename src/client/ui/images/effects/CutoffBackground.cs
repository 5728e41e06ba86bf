/// <summary>Gives a picture the size in which it covers the screen. What does not fit is cut off, not squeezed.</summary>
[Templated]
public sealed class CutoffBackground : Component
{
    protected override void onEnable()
    {
        if (node.above<Canvas>()?.node is not Box canvas) return;
        var box = (Box)node;
        var scale = canvas.size / box.size;
        box.setSize(box.size * MathF.Max(scale.X, scale.Y));
    }
}
