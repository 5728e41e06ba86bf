namespace engine;

/// <summary>Shows the layers it is told to show, looking along the z axis of its node.</summary>
public sealed class Camera : Component
{
    const float degrees = MathF.PI / 180;

    /// <summary>It draws what stands on these layers; none given means all.</summary>
    public string[] layers { get; set; } = [];

    /// <summary>Higher ones draw over lower ones. Cameras of the world come before those of the interface.</summary>
    public int order { get; set; }

    /// <summary>Without perspective and in the units of the interface, for canvases.</summary>
    public bool flat { get; set; }

    /// <summary>How much it sees from bottom to top, in degrees.</summary>
    public float fov { get; set; } = 60;
    public float near { get; set; } = 0.1f;
    public float far { get; set; } = 1000;

    /// <summary>The part of the screen that it fills, from 0 to 1.</summary>
    public Area viewport { get; set; } = new(0, 0, 1, 1);

    /// <summary>Multiplied with its whole picture. Only for cameras of the world.</summary>
    public Color filter { get; set; } = Color.white;

    public float aspect => Screen.size.X * viewport.w / (Screen.size.Y * viewport.h);

    public Matrix4x4 view
    {
        get
        {
            var back = Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(node.turn));
            return Matrix4x4.CreateTranslation(-node.position) * back;
        }
    }

    public Matrix4x4 projection => flat
        ? Matrix4x4.CreateOrthographicLeftHanded(Screen.unitsHigh * aspect, Screen.unitsHigh, -far, far)
        : Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(fov * degrees, aspect, near, far);

    public bool sees(string layer) => layers.Length == 0 || Array.IndexOf(layers, layer) >= 0;

    /// <summary>The pixel at which a point appears; z is how far it lies in front of the camera.</summary>
    public Vector3 toScreen(Vector3 point)
    {
        var seen = Vector3.Transform(point, view);
        var clip = Vector4.Transform(new Vector4(seen, 1), projection);
        var part = new Vector2(clip.X, clip.Y) / clip.W * 0.5f + new Vector2(0.5f);
        return new((new Vector2(viewport.x, viewport.y) + part * viewport.size) * Screen.size, seen.Z);
    }

    /// <summary>The point that appears at a pixel, so far in front of the camera.</summary>
    public Vector3 toWorld(Vector2 screen, float distance)
    {
        var part = (screen / Screen.size - new Vector2(viewport.x, viewport.y)) / viewport.size;
        float high = flat ? Screen.unitsHigh : 2 * distance * MathF.Tan(fov * degrees / 2);
        var across = (part - new Vector2(0.5f)) * new Vector2(high * aspect, high);
        return node.position + Vector3.Transform(new(across, distance), node.turn);
    }

    public Ray ray(Vector2 screen)
    {
        var start = toWorld(screen, flat ? 0 : near);
        return new(start, Vector3.Normalize(toWorld(screen, far) - start));
    }

    protected override void onEnable() => Stage.add(this);
    protected override void onDisable() => Stage.remove(this);
}
