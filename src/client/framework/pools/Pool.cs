/// <summary>What the two kinds of pools have in common: lists of copies by template.</summary>
static class Pool
{
    public static void add<T>(Dictionary<Template, List<T>> pool, Template prefab, T item)
    {
        if (!pool.TryGetValue(prefab, out var list)) pool[prefab] = list = [];
        list.Add(item);
    }

    /// <summary>The copy that has waited longest.</summary>
    public static T? take<T>(Dictionary<Template, List<T>> pool, Template prefab) where T : class
    {
        if (!any(pool, prefab)) return null;
        var first = pool[prefab][0];
        pool[prefab].RemoveAt(0);
        return first;
    }

    public static bool any<T>(Dictionary<Template, List<T>> pool, Template prefab) => pool.TryGetValue(prefab, out var list) && list.Count > 0;

    /// <summary>Without its folder.</summary>
    public static string nameOf(Template prefab) => prefab.name[(prefab.name.LastIndexOf('/') + 1)..];

    public static void reset(Node go)
    {
        go.position = Vector3.Zero;
        go.localScale = Vector3.One;
        go.angles = Vector3.Zero;
    }
}
