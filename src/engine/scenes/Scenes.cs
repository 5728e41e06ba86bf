namespace engine;

/// <summary>The scenes in memory. The first one is there from the beginning; new nodes without a parent go to the active one.</summary>
public static class Scenes
{
    static readonly List<Scene> list = [new("main")];

    public static IReadOnlyList<Scene> all => list;
    public static Scene active { get; set; } = list[0];

    public static Scene? get(string name) => list.Find(s => s.name == name);

    internal static void add(Scene scene) => list.Add(scene);

    internal static void drop(Scene scene)
    {
        list.Remove(scene);
        if (active == scene) active = list[0];
    }

    /// <summary>Nodes end as they would one by one: clocks and windows that are known everywhere say that they are gone.</summary>
    internal static void reset()
    {
        foreach (var scene in list)
        {
            foreach (var root in scene.roots.ToArray()) root.end();
        }
        list.Clear();
        list.Add(active = new("main"));
    }
}
