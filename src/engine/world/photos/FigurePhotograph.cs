namespace engine;

/// <summary>A creature at rest before the camera: whole, or its face in the middle.</summary>
sealed class FigurePhotograph
{
    const float degrees = MathF.PI / 180, fov = 24 * degrees;
    /// <summary>How far above the foot of a whole picture the ground lies; the shadow that is painted there has to fit.</summary>
    const float ground = 0.085f;

    public DrawList list { get; } = new();

    public FigurePhotograph(FigureModel model, in Studio.Order order)
    {
        float wide = order.width / (float)order.height;
        float whole = MathF.Max(model.size.Y + 0.25f * model.size.Z, (model.size.X + model.size.Z) * 0.72f / wide) * 1.1f;
        var (target, seen) = order.portrait
            ? (Vector3.Lerp(model.face, model.center, 0.28f) with { X = 0 } + new Vector3(0, 0.05f, 0) * model.radius, model.radius * 1.4f)
            : (new(0, model.center.Y - model.size.Y / 2 + whole * (0.5f - ground), 0), whole);
        // Creatures look along z, so the camera stands before them, a little above.
        var eye = target + Vector3.Normalize(new(0, order.portrait ? 0.12f : 0.2f, 1)) * (seen / 2 / MathF.Tan(fov / 2) + (order.portrait ? 0 : model.size.Z * 0.3f));
        var toClip = Matrix4x4.CreateLookAtLeftHanded(eye, target, Vector3.UnitY) * Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(fov, wide, 0.5f, 60);

        var pose = new Pose();
        string wanted = order.state;
        var state = Figures.motion(model.name).states.FirstOrDefault(state => state.name == wanted) ?? throw new FormatException($"{model.name} knows no '{wanted}'");
        foreach (var track in state.tracks.OfType<PoseTrack>()) track.apply(pose, 0.25f);
        var bones = new Matrix4x4[Skeleton.count];
        model.skeleton.solve(pose, Matrix4x4.CreateRotationY(-24 * degrees), bones);

        list.begin(new Pass { depth = true, toClip = toClip, eye = eye, light = Light.day with { sun = new(0.35f, 0.75f, 0.8f) }, viewport = new(0, 0, 1, 1) });
        int first = list.addBones(bones);
        for (int i = 0; i < model.materials.Length; i++)
            list.add(new MeshDraw(model.mesh, i, model.materials[i], 0, null, 0, new(MathF.Max(order.blink, pose.blink), pose.light, 0, 0), default, first, bones.Length));
    }
}
