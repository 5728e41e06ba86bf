namespace engine;

/// <summary>A creature as it stands on the stage. The <see cref="Animator"/> beside it plays its clips.</summary>
public sealed class Figure : MeshView
{
    static readonly Matrix4x4[] reflectedPlaces = new Matrix4x4[Skeleton.count];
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

    protected override void onEnable()
    {
        pose.debut = Time.frame;
        base.onEnable();
    }

    protected internal override void draw(SpacePainter into)
    {
        if (shown == null) return;
        shown.skeleton.solve(pose, node.matrix, places);
        mood = new(pose.blink, pose.light, 0, 0);
        glow = Lamp.at(Vector3.Transform(shown.center, node.matrix));
        base.draw(into);
    }

    /// <summary>Once more, without an outline, as the mirror shows them.</summary>
    internal void reflect(SpacePainter into, in Matrix4x4 way, Mirror mirror)
    {
        if (shown == null) return;
        shown.skeleton.solve(pose, node.matrix * way, reflectedPlaces);
        int first = into.place(reflectedPlaces);
        var material = mirror.reflect(shown.materials[0]);
        into.mesh(new(shown.mesh, 0, material, material.values.version, overrides, overrides?.version ?? 0, new(pose.blink, pose.light, 0, 0), glow, first,
            Skeleton.count));
    }
}
