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

    internal static void reset()
    {
        list.Clear();
        list.Add(active = new("main"));
    }
}
