namespace engine;

/// <summary>A creature as it stands on the stage. The <see cref="Animator"/> beside it plays its clips.</summary>
public sealed class Figure : MeshView
{
    readonly Matrix4x4[] places = new Matrix4x4[Skeleton.count];
    FigureModel? shown;

    internal Pose pose { get; } = new();

    public FigureModel? model
    {
        get => shown;
        set
        {
            shown = value;
            mesh = value?.mesh;
            materials = value?.materials ?? [];
            bones = places;
        }
    }

    protected internal override void draw(SpacePainter into)
    {
        if (shown == null) return;
        shown.skeleton.solve(pose, node.matrix, places);
        mood = new(pose.blink, pose.light, 0, 0);
        base.draw(into);
    }
}
