namespace engine;

/// <summary>How a surface is drawn: a shader and named values for it. Names that the shader does not know are kept and do nothing.</summary>
public sealed class Material(string shader)
{
    readonly Dictionary<string, Vector4> valueList = [];

    public string shader { get; } = shader;

    /// <summary>Lower ones are drawn first.</summary>
    public int queue { get; set; } = 2000;

    public IReadOnlyDictionary<string, Vector4> values => valueList;

    /// <summary>Rises with every change, so that unchanged frames need not be drawn again.</summary>
    internal int version { get; private set; }

    public Vector4 get(string name) => valueList.GetValueOrDefault(name);

    public void set(string name, float value) => set(name, new Vector4(value, 0, 0, 0));
    public void set(string name, Color value) => set(name, new Vector4(value.r, value.g, value.b, value.a));

    public void set(string name, Vector4 value)
    {
        if (valueList.TryGetValue(name, out var now) && now == value) return;
        valueList[name] = value;
        version++;
    }

    public Material copy()
    {
        var made = new Material(shader) { queue = queue };
        foreach (var (name, value) in valueList) made.valueList[name] = value;
        return made;
    }
}
