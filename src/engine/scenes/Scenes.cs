namespace engine;

/// <summary>The scenes in memory. The first one is there from the beginning; new nodes without a parent go to the active one.</summary>
public static class Scenes
{
    static readonly List<Scene> list = [new("main")];

    public static IReadOnlyList<Scene> all => list;
    public static Scene active { get; set; } = list[0];

    public static Scene? get(string name) => list.Find(s => s.name == name);

    /// <summary>
    /// Builds the scene of a template beside the others: "level/hall" becomes "hall". The result stays empty, with lines in the
    /// log, if there is no such template or it is faulty.
    /// </summary>
    public static Op<Scene> add(string path)
    {
        var building = new Op<Scene>();
        Loop.post(attempt);
        return building;

        void attempt()
        {
            var template = Templates.find(path);
            if (template?.prepare() == false) Loop.post(attempt);
            else building.finish(template == null ? null : build(template, path[(path.LastIndexOf('/') + 1)..]));
        }
    }

    static Scene? build(Template template, string name)
    {
        var (scene, before) = (new Scene(name), active);
        list.Add(scene);
        active = scene;
        bool complete = Templates.copy(template) != null;
        active = before;
        if (complete) return scene;
        end(scene);
        return null;
    }

    /// <summary>Takes a scene away in the next frame, with everything in it. Nothing happens to the first one, or to one that is going already.</summary>
    public static Op<Scene>? remove(string name)
    {
        if (get(name) is not { loaded: true } scene || scene == list[0]) return null;
        scene.loaded = false;
        var leaving = new Op<Scene>();
        Loop.post(() =>
        {
            end(scene);
            leaving.finish(scene);
        });
        return leaving;
    }

    static void end(Scene scene)
    {
        if (active == scene) active = list[0];
        foreach (var root in scene.rootList.ToArray())
            if (root.alive) root.end();
        list.Remove(scene);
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
