namespace engine;

/// <summary>Something that stands in space and is drawn by every camera that sees its layer.</summary>
public abstract class Visual : Component
{
    /// <summary>
    /// Before an interface camera it lies above canvases of lower or equal order. In the world it decides between
    /// transparent things; equal ones go by their distance.
    /// </summary>
    public int order { get; set; }

    /// <summary>
    /// It belongs to the scenery: while the camera rests, its picture is copied and not drawn anew. Everything else lies over it
    /// or hides behind its meshes. Only for cameras of the world.
    /// </summary>
    public bool still { get; set; }

    /// <summary>Runs each frame for each such camera.</summary>
    protected internal abstract void draw(SpacePainter into);

    protected override void onEnable() => Stage.add(this);
    protected override void onDisable() => Stage.remove(this);
}
