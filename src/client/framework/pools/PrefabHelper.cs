/// <summary>
/// Copies of templates that are used again: units, effects, numbers, rows. A copy bears the name of its template and the
/// folder as its tag, by which <see cref="free(Node)"/> finds where it belongs. Main thread only.
/// </summary>
public sealed class PrefabHelper : Component
{
    static readonly Dictionary<Template, List<Node>> freePool = [], busyPool = [];
    static Dictionary<string, Template>? prefabMap;
    static PrefabHelper? current;

    /// <summary>Where copies rest.</summary>
    static Node? container => current?.node;

    protected override void onAwake() => current = this;

    protected override void onRemoved()
    {
        // A restart may have made the next one already.
        if (current != this) return;
        current = null;
        prefabMap = [];
    }

    public static void init()
    {
        prefabMap = [];
        freePool.Clear();
        busyPool.Clear();
    }

    static string keyOf(string type, string name) => $"prefab/{type}/{name}";

    /// <summary>Loads the template if it is not known yet.</summary>
    public static Template? getPrefab(string type, string name)
    {
        if (prefabMap == null) return null;
        if (checkPrefab(type, name) is { } known) return known;
        var found = Templates.find($"{type}/{name}");
        if (found != null) prefabMap[keyOf(type, name)] = found;
        return found;
    }

    /// <summary>The template, if it has been asked for before.</summary>
    public static Template? checkPrefab(string type, string name) => prefabMap?.GetValueOrDefault(keyOf(type, name));

    /// <summary>Calls back at once with a known template, else in a later frame.</summary>
    public static void loadPrefab(string type, string name, Callback<Template?> callback)
    {
        if (checkPrefab(type, name) is { } known && known.prepare()) callback(known);
        else Loop.post(attempt);

        void attempt()
        {
            var prefab = getPrefab(type, name);
            if (prefab?.prepare() == false) Loop.post(attempt);
            else callback(prefab);
        }
    }

    /// <summary>A copy that rests, or a new one; shown, at the origin. Nothing if the template is faulty.</summary>
    public static Node? get(Template prefab, Node? parent)
    {
        var go = Pool.take(freePool, prefab);
        if (go is { alive: true }) go.setParent(parent);
        else if ((go = Templates.copy(prefab, parent)) == null) return null;
        Pool.add(busyPool, prefab, go);
        Pool.reset(go);
        go.active = true;
        return go;
    }

    public static Node? get(string type, string name, Node? parent) => named(getPrefab(type, name), type, name, parent);

    public static void get(string type, string name, Callback<Node?> callback, Node? parent) =>
        loadPrefab(type, name, prefab => callback(named(prefab, type, name, parent)));

    static Node? named(Template? prefab, string type, string name, Node? parent)
    {
        if (prefab == null || get(prefab, parent) is not { } go) return null;
        (go.name, go.tag) = (name, type);
        return go;
    }

    /// <summary>Copies that do not come back.</summary>
    public static Node? inst(Template? prefab, Node? parent) => prefab == null ? null : Templates.copy(prefab, parent);

    public static Node? inst(string type, string name, Node? parent)
    {
        if (inst(getPrefab(type, name), parent) is not { } go) return null;
        go.name = name;
        go.active = true;
        return go;
    }

    public static void inst(string type, string name, Callback<Node?> callback, Node? parent) => loadPrefab(type, name, prefab =>
    {
        var go = inst(prefab, parent);
        if (go != null) go.active = true;
        callback(go);
    });

    public static void free(Node? go, Template? prefab)
    {
        if (go == null || prefab == null) return;
        go.setParent(container);
        go.active = false;
        if (busyPool.TryGetValue(prefab, out var busy))
        {
            busy.Remove(go);
            Pool.add(freePool, prefab, go);
        }
    }

    /// <summary>A copy ends together with what it stands in, so it never comes back.</summary>
    public static void forget(Node go, Template prefab)
    {
        if (busyPool.TryGetValue(prefab, out var busy)) busy.Remove(go);
    }

    /// <summary>Without a tag the node is none of ours and stays; with one, it goes back or ends.</summary>
    public static void free(Node go)
    {
        if (go.tag == "Untagged") return;
        if (checkPrefab(go.tag, go.name) is { } prefab) free(go, prefab);
        else go.destroy();
    }

    public static bool isInuse(string type, string name) => checkPrefab(type, name) is { } prefab && Pool.any(busyPool, prefab);

    /// <summary>Whether a unit of this family of models is on the scene.</summary>
    public static bool familyInUse(string name) => busyPool.Any(pool =>
        Pool.nameOf(pool.Key).StartsWith(name + "_", StringComparison.Ordinal) && pool.Value.FirstOrDefault() is { alive: true, tag: PREFAB_TYPE.CHARACTER });

    public static void destroyObjectOf(Template? prefab)
    {
        if (prefab == null) return;
        foreach (var pool in (Dictionary<Template, List<Node>>[])[freePool, busyPool])
            if (pool.Remove(prefab, out var list)) list.ForEach(static go => go.destroy());
    }

    public static void destroy(string type, string name)
    {
        if (prefabMap == null) return;
        destroyObjectOf(getPrefab(type, name));
        prefabMap.Remove(keyOf(type, name));
    }

    public static void destroyByType(string type)
    {
        if (prefabMap == null) return;
        foreach (string key in prefabMap.Keys.Where(key => key.StartsWith(keyOf(type, ""), StringComparison.Ordinal)).ToArray())
        {
            destroyObjectOf(prefabMap[key]);
            prefabMap.Remove(key);
        }
    }

    /// <summary>Makes copies before a battle needs them, or only opens the bundle.</summary>
    public static void prepare(string type, string name, int count, bool isPackage)
    {
        if (isPackage)
        {
            if (Config.bases.useAssetBundle) AssetBundleLoader.preload("prefab/" + type, name + "/");
            return;
        }
        if (getPrefab(type, name) is not { } prefab)
        {
            Log.printError($"can't preparer prefab:{type} {name}");
            return;
        }
        foreach (var go in Enumerable.Range(0, count).Select(_ => get(prefab, null)).OfType<Node>().ToList())
        {
            go.name = name;
            free(go, prefab);
        }
    }
}
