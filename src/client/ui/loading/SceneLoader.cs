/// <summary>
/// Stands in an engine scene and fills it from two templates, a view in space and a canvas, as soon as the content is there.
/// The level manager then shows and hides both through it.
/// </summary>
[Templated]
public sealed partial class SceneLoader : Component
{
    const double checkInterval = 0.1;

    /// <summary>The first content bundle is loaded.</summary>
    public static bool ready;

    /// <summary>Always on, and no business of the level manager.</summary>
    public bool alwaysEnable;
    /// <summary>The canvas comes with the program, so that it can be shown while everything else is downloaded.</summary>
    public bool loadFromBoot;
    public string? sceneName, canvasName;

    /// <summary>Something of the engine scene that comes and goes with the rest.</summary>
    [Part] public Node? otherObject;

    public SceneBase? scene { get; private set; }
    public CanvasBase? canvas { get; private set; }

    int reloadCount;
    /// <summary>What is applied and what was asked for; nothing happens before somebody asks.</summary>
    bool? realVisible, visible;

    protected override void onAwake()
    {
        if (otherObject != null) otherObject.active = false;
    }

    protected override void onStart() => every(0, checkInterval, checkLoad);

    protected override void onRemoved()
    {
        if (LevelManager.loaders.GetValueOrDefault(node.scene.name) == this) LevelManager.loaders.Remove(node.scene.name);
    }

    void checkLoad()
    {
        if (!ready) return;
        cancel(checkLoad);
        if (!string.IsNullOrEmpty(sceneName)) scene = make<SceneBase>("scene", sceneName);
        if (otherObject != null) scene?.setSceneObj(otherObject);
        if (!string.IsNullOrEmpty(canvasName)) canvas = make<CanvasBase>("canvas", canvasName);
        if (alwaysEnable) return;
        LevelManager.loaders[node.scene.name] = this;
        // If nothing held the loading screen, the level has been called to the front already.
        if (Scenes.active == node.scene) setVisible(true);
    }

    T? make<T>(string folder, string name) where T : ViewBase
    {
        // The copy must not begin before the level is shown.
        var nursery = new Node("nursery", node) { active = alwaysEnable };
        var copy = Templates.find($"{folder}/{name}") is { } template ? Templates.copy(template, nursery) : null;
        if (copy != null)
        {
            copy.active = alwaysEnable;
            copy.name = $"{name}({reloadCount})";
            copy.setParent(node);
        }
        nursery.destroy();
        var view = copy?.get<T>();
        if (view != null) view.enabled = alwaysEnable;
        return view;
    }

    /// <summary>Takes effect at the end of the frame.</summary>
    public void setVisible(bool value) => visible = value;

    /// <summary>
    /// Lets everything get ready before the level is shown, and says whether it is: the views begin later, with the next showing.
    /// </summary>
    public bool preEnable()
    {
        if (scene != null) scene.node.active = true;
        if (canvas != null)
        {
            canvas.drawn = false;
            canvas.node.active = true;
        }
        if (otherObject != null) otherObject.active = true;
        return Render.prepare(node.scene);
    }

    protected override void onLate()
    {
        if (visible == realVisible || visible is not { } show) return;
        realVisible = show;
        if (!show) remember();
        turn(scene, show);
        turn(canvas, show);
        if (canvas != null) canvas.drawn = show;
        if (otherObject != null) otherObject.active = show;
        GuideManager.refresh();
    }

    void remember()
    {
        foreach (var part in new[] { scene?.node, otherObject })
            foreach (var kept in part?.below<PreserveAnimatorOnDisable>() ?? []) kept.saveState();
    }

    static void turn(ViewBase? view, bool on)
    {
        if (view != null) view.node.active = view.enabled = on;
    }

    /// <summary>The content is renewed: what was made from the old one goes, and comes back when the new one is there.</summary>
    public void unload()
    {
        ready = false;
        if (scene != null || canvas != null) reloadCount++;
        scene?.node.destroy();
        canvas?.node.destroy();
        (scene, canvas) = (null, null);
        cancel(checkLoad);
        every(0, checkInterval, checkLoad);
    }
}
