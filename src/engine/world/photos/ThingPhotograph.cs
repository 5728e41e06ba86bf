namespace engine;

/// <summary>A thing seen from above and far away, like a model on a table. It stands a little below the middle.</summary>
sealed class ThingPhotograph
{
    const float degrees = MathF.PI / 180, fov = 14 * degrees, tilt = 27 * degrees, below = 0.1f, finest = 0.05f;
    static readonly Light light = Light.day with { sun = new(0.5f, 0.8f, 0.55f), shadeColor = new(0.5f, 0.46f, 0.78f), rimColor = new(0.75f, 0.62f, 0.95f) };

    public DrawList list { get; } = new();

    public static Mesh build(string plan) => Figures.prop(plan, finest, "").Value;

    public ThingPhotograph(in Studio.Order order)
    {
        float wide = order.width / (float)order.height, high = order.wide / wide, away = high / 2 / MathF.Tan(fov / 2);
        var target = new Vector3(0, high * below, 0);
        var eye = target + new Vector3(0, MathF.Sin(tilt), MathF.Cos(tilt)) * away;
        var toClip = Matrix4x4.CreateLookAtLeftHanded(eye, target, Vector3.UnitY) * Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(fov, wide, away / 2, away * 2);
        list.begin(new Pass { depth = true, toClip = toClip, eye = eye, light = light, viewport = new(0, 0, 1, 1) });
        int first = list.addBones([Matrix4x4.Identity]);
        var mesh = build(order.model);
        for (int i = 0; i < Prop.surfaces.Length; i++)
            list.add(new MeshDraw(mesh, i, Prop.surfaces[i], 0, null, 0, default, default, first, 1));
    }
}
