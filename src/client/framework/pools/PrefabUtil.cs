/// <summary>
/// Parts of the interface that are used again, by the type of their component. A view registers the template of a type
/// once, then takes copies and gives them back. Main thread only.
/// </summary>
public sealed class PrefabUtil : Component
{
    static readonly Dictionary<Type, Template?> prefabMap = [];
    static readonly Dictionary<Type, int> prefabCount = [];
    static readonly Dictionary<Template, List<Component>> freePool = [];

    /// <summary>Where copies rest.</summary>
    static Node? container;

    protected override void onStart() => container = node;

    public static void init()
    {
        prefabMap.Clear();
        freePool.Clear();
        foreach (var child in container?.children ?? []) child.destroy();
    }

    public static void register<T>(Template prefab) where T : Component => register(typeof(T), prefab);

    public static void register(Type type, Template? prefab) => (prefabMap[type], prefabCount[type]) = (prefab, 0);

    /// <summary>Loads the template from its folder, unless the type has one.</summary>
    public static void register<T>(string prefabType, string prefabName) where T : Component
    {
        if (!prefabMap.ContainsKey(typeof(T))) register(typeof(T), Templates.find($"{prefabType}/{prefabName}"));
    }

    public static T? get<T>(bool defaultEnable = true) where T : Component => prefabOf(typeof(T)) is { } prefab ? findOrCreate<T>(prefab, defaultEnable) : null;

    public static Component? get(Type type, bool defaultActive) => prefabOf(type) is { } prefab ? findOrCreate(type, prefab, defaultActive) : null;

    /// <summary>Without <paramref name="defaultEnable"/> the copy stays hidden, and where it rested until the caller moves it.</summary>
    public static T? findOrCreate<T>(Template prefab, bool defaultEnable) where T : Component => (T?)take(typeof(T), prefab, defaultEnable, named: true);

    /// <summary>For lists, which name their rows themselves.</summary>
    public static Component? findOrCreate(Type type, Template prefab, bool defaultActive) => take(type, prefab, defaultActive, named: false);

    static Component? take(Type type, Template prefab, bool show, bool named)
    {
        var component = Pool.take(freePool, prefab);
        if (component is not { alive: true }) component = copy(type, prefab, named);
        if (component == null) return null;
        if (!show && component.node.active) component.node.active = false;
        Pool.reset(component.node);
        if (show) component.node.active = true;
        return component;
    }

    /// <summary>A copy that does not come back.</summary>
    public static T? inst<T>() where T : Component
    {
        if (prefabOf(typeof(T)) is not { } prefab || copy(typeof(T), prefab, named: true) is not { } component) return null;
        Pool.reset(component.node);
        return (T)component;
    }

    public static void release<T>(T? component) where T : Component
    {
        if (component != null && prefabOf(component.GetType()) is { } prefab) release(component, prefab);
    }

    /// <summary>For lists: rows of one type may come from several templates.</summary>
    public static void release(Component component, Template prefab)
    {
        if (!component.alive) return;
        component.node.active = false;
        component.node.setParent(container);
        Pool.add(freePool, prefab, component);
    }

    static Template? prefabOf(Type type)
    {
        if (prefabMap.TryGetValue(type, out var prefab)) return prefab;
        Log.print("no registered component:" + type.Name);
        return null;
    }

    /// <summary>Nothing, with a line in the log, if the template is faulty or made for another class.</summary>
    static Component? copy(Type type, Template prefab, bool named)
    {
        if (Templates.copy(prefab) is not { } go) return null;
        if (named)
        {
            int count = prefabCount.GetValueOrDefault(type);
            prefabCount[type] = count + 1;
            go.name = $"{Pool.nameOf(prefab)}_{count}";
        }
        if (go.get(type) is { } component) return component;
        Log.printError($"The template {prefab.name} has no {type.Name}");
        go.destroy();
        return null;
    }
}
