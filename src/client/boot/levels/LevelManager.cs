using commdef;
using runtime.common;

/// <summary>
/// Where the application begins, and what holds the levels of the game: the hall with the room of the monsters, stories and
/// battles. Each is a scene of its own, loaded beside the first one; one of them is active. Sits in the first scene and outlives
/// every restart.
/// </summary>
public sealed partial class LevelManager : Component
{
    /// <summary>A festival may put its own hall in the place of the usual one.</summary>
    public static string HALL = PLAIN_HALL;
    public const string PLAIN_HALL = "hall", CHARA = "chara", INDEX = "index";

    static LevelManager instance = null!;

    /// <summary>Every level that is loaded or about to be, in the order in which they were asked for.</summary>
    public static readonly List<LevelData> levelStack = [];
    static LevelData? currentActiveLevel;

    /// <summary>What fills each scene, by its name. They enter themselves.</summary>
    public static readonly Dictionary<string, SceneLoader> loaders = [];

    static Node? mainObj;
    static int mainIndex;

    /// <summary>The first scene if no level is active.</summary>
    public static SCENE curScene => currentActiveLevel?.scene ?? SCENE.INDEX;

    /// <summary>Colour and music of the ground on which the battle is fought.</summary>
    public static SCHOOL terrainSchool { get; private set; }
    public static string terrainMusic { get; private set; } = "";

    public static List<LevelData> getBattleLevels() => levelStack.FindAll(static level => level.scene == SCENE.BATTLE);

    protected override void onAwake()
    {
        instance = this;
        loadMain();
    }

    /// <summary>Begins the application anew: all subscriptions are gone, and the new root makes its actors.</summary>
    public static void loadMain()
    {
        mainObj?.destroy();
        sys.init();
        View.inited = false;
        mainObj = new Node($"main_{mainIndex++}") { index = 0 };
        mainObj.add<module.Main>();
    }

    /// <summary>Leaves everything and begins anew.</summary>
    public static void unloadAll()
    {
        stopLoading();
        View.closeAll();
        foreach (var level in levelStack) Scenes.remove(level.name);
        levelStack.Clear();
        currentActiveLevel = null;
        Scenes.active = Scenes.all[0];
        loadMain();
    }

    /// <summary>Shows this level and hides the others. A level that is not loaded leaves the active one as it was.</summary>
    public static void setActiveLevel(string name)
    {
        var before = curScene;
        if (isLoaded(name))
        {
            Scenes.active = Scenes.get(name)!;
            currentActiveLevel = levelStack.Find(level => level.name == name);
        }
        foreach (var (level, loader) in loaders) loader.setVisible(level == name);
        if (curScene != before && currentActiveLevel != null) sys.dispatch(ViewEvent.SCENE_ACTIVE, curScene);
    }

    /// <summary>Lets a level get ready behind the one that is shown, and says whether it is.</summary>
    public static bool preActiveLevel(string name) => loaders.GetValueOrDefault(name)?.preEnable() != false;

    /// <summary>Nothing of the hall is to be seen behind the windows.</summary>
    public static void disbaleUILevels()
    {
        foreach (var level in levelStack)
            if (level.scene == SCENE.UI) loaders.GetValueOrDefault(level.name)?.setVisible(false);
    }

    public static void enableUILevels()
    {
        if (currentActiveLevel is { scene: SCENE.UI } level) loaders.GetValueOrDefault(level.name)?.setVisible(true);
    }

    static bool isLoaded(string name) => Scenes.get(name) is { loaded: true };
}
