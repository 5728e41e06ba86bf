namespace engine;

/// <summary>
/// Makes its box the surface of an interface: as large as the screen, in units that follow from a reference size.
/// Cameras choose it by the layer of its own node; the layers of the nodes below do not count.
/// </summary>
public sealed class Canvas : Component
{
    Vector2 referenceSize = new(1920, 1080);
    float matchHeight = 1;

    /// <summary>None: it lies on top of everything that cameras show.</summary>
    public Camera? camera { get; set; }

    /// <summary>Higher ones lie on top of lower ones of the same camera.</summary>
    public int order { get; set; }

    /// <summary>Its graphics take clicks.</summary>
    public bool input { get; set; } = true;

    /// <summary>The screen size at which one unit is one pixel.</summary>
    public Vector2 reference { get => referenceSize; set { referenceSize = value; fit(); } }

    /// <summary>0: the reference width always fits, 1: the height does.</summary>
    public float match { get => matchHeight; set { matchHeight = value; fit(); } }

    /// <summary>Pixels for one unit.</summary>
    public float scaleFactor { get; private set; } = 1;

    /// <summary>The point of the interface's space that appears at a pixel.</summary>
    internal Vector3 toWorld(Vector2 screen)
    {
        var point = Screen.toInterface(screen);
        return camera != null && Matrix4x4.Invert(camera.view, out var back) ? Vector3.Transform(point, back) : point;
    }

    internal Vector2 toScreen(Vector3 point) => Screen.fromInterface(camera == null ? point : Vector3.Transform(point, camera.view));

    protected override void onAwake() => fit();

    protected override void onEnable()
    {
        fit();
        Stage.add(this);
    }

    protected override void onDisable() => Stage.remove(this);

    internal void fit()
    {
        if (node is not Box box) return;
        var screen = Screen.size;
        scaleFactor = MathF.Pow(screen.X / referenceSize.X, 1 - matchHeight) * MathF.Pow(screen.Y / referenceSize.Y, matchHeight);
        box.anchorMin = new(0.5f);
        box.anchorMax = new(0.5f);
        box.pivot = new(0.5f);
        (box.anchored, box.sizeDelta) = (default, screen / scaleFactor);
        box.localScale = new(scaleFactor * Screen.unitsHigh / screen.Y);
    }
}
