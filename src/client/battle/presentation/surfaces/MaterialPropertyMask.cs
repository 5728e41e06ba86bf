/// <summary>Values by which some surfaces differ from their materials for a while. Changes show with the next <see cref="update"/>.</summary>
public sealed class MaterialPropertyMask(params MeshView[] renderers)
{
    readonly Dictionary<string, Vector4> savedValues = [];
    readonly Values _block = new();

    public void setFloat(string id, float value) => savedValues[id] = new(value);
    public void setColor(string id, Color value) => savedValues[id] = new(value.r, value.g, value.b, value.a);
    public void setVector(string id, Vector4 value) => savedValues[id] = value;
    public void remove(string id) => savedValues.Remove(id);
    public void clear() => savedValues.Clear();

    public void update()
    {
        _block.clear();
        foreach (var (id, value) in savedValues) _block.set(id, value);
        foreach (var renderer in renderers) renderer.overrides = _block;
    }

    /// <summary>The surfaces show their materials as they are.</summary>
    public void dispose()
    {
        clear();
        _block.clear();
        foreach (var renderer in renderers)
            if (renderer.overrides == _block) renderer.overrides = null;
    }
}
