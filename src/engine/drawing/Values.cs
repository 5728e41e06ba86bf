namespace engine;

/// <summary>Named values for shaders: those of a material, or those by which one view differs from its materials.</summary>
public sealed class Values
{
    readonly Dictionary<string, Vector4> all = [];

    /// <summary>Rises with every change, so that unchanged frames need not be drawn again.</summary>
    internal int version { get; private set; }

    public Vector4? find(string name) => all.TryGetValue(name, out var value) ? value : null;

    public void set(string name, Vector4 value)
    {
        if (all.TryGetValue(name, out var now) && now == value) return;
        all[name] = value;
        version++;
    }

    public void clear()
    {
        if (all.Count > 0) version++;
        all.Clear();
    }

    internal Values copy()
    {
        var made = new Values();
        foreach (var (name, value) in all) made.all[name] = value;
        return made;
    }
}
