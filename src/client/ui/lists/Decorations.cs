/// <summary>
/// Marks that the owner of a list gives to its data, such as "locked": a number for each registered name. They follow
/// the data, whichever row object draws them.
/// </summary>
sealed class Decorations
{
    string[] decorateKeys = [];
    readonly Dictionary<string, int> decorateIndexes = [];
    Dictionary<object, int[]> decorateValues = [];

    public bool any => decorateKeys.Length > 0;
    public bool knows(string name) => decorateIndexes.ContainsKey(name);

    public void registerDeco(string[] names)
    {
        decorateKeys = names;
        decorateIndexes.Clear();
        for (int i = 0; i < names.Length; i++) decorateIndexes[names[i]] = i;
        decorateValues.Clear();
    }

    public void set(object data, string name, int value)
    {
        if (!decorateValues.TryGetValue(data, out var values)) decorateValues[data] = values = new int[decorateKeys.Length];
        values[decorateIndexes[name]] = value;
    }

    public int get(object data, string name) =>
        decorateIndexes.TryGetValue(name, out int place) && decorateValues.TryGetValue(data, out var values) ? values[place] : 0;

    public void clear() => decorateValues.Clear();

    /// <summary>Forgets the marks of data that have left the list.</summary>
    public void keep(IReadOnlyList<object?> datas)
    {
        if (decorateValues.Count == 0) return;
        var kept = new Dictionary<object, int[]>();
        for (int i = 0; i < datas.Count; i++)
            if (datas[i] is { } data && decorateValues.TryGetValue(data, out var values)) kept[data] = values;
        decorateValues = kept;
    }

    public void apply(ListItem item)
    {
        if (item.data is not { } data) return;
        decorateValues.TryGetValue(data, out var values);
        for (int i = 0; i < decorateKeys.Length; i++) item.decorate(decorateKeys[i], values?[i] ?? 0);
    }

    public void applyNothing(ListItem item)
    {
        foreach (string name in decorateKeys) item.decorate(name, 0);
    }

    /// <summary>Tells the owner of a list who forgot to register the names.</summary>
    public bool ready()
    {
        if (!any) Log.print("register decorate keys first");
        return any;
    }
}
