namespace engine;

/// <summary>Which sides of its triangles a material draws.</summary>
public enum Faces { both, front, back }

/// <summary>How a surface is drawn: a shader and named values for it. Names that the shader does not know are kept and do nothing.</summary>
public sealed class Material(string shader)
{
    /// <summary>From here on materials are transparent.</summary>
    public const int transparent = 3000;

    public string shader { get; } = shader;

    /// <summary>Transparent ones are drawn after the others.</summary>
    public int queue { get; set; } = 2000;

    public Faces faces { get; init; }

    /// <summary>Nothing of what it is itself shows through it, only what lies behind.</summary>
    public bool isWhole { get; set; }

    public Values values { get; private init; } = new();

    public Vector4 get(string name) => values.find(name) ?? default;

    public void set(string name, float value) => values.set(name, new(value, 0, 0, 0));
    public void set(string name, Color value) => values.set(name, new(value.r, value.g, value.b, value.a));
    public void set(string name, Vector4 value) => values.set(name, value);

    public Material copy() => copy(faces);
    public Material copy(Faces faces) => new(shader) { queue = queue, faces = faces, isWhole = isWhole, values = values.copy() };
}
