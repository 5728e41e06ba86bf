using System.Collections;
using dbc;
using runtime.common;

/// <summary>
/// Loading goes through phases: wait until the old levels are gone, prepare what a battle needs, one thing a frame, then load
/// the levels one after another, and wait until the loading screen lets go.
/// </summary>
public sealed partial class LevelManager
{
    /// <summary>So long the loading screen stands before the work behind it begins.</summary>
    const double pause = 0.5;

    static readonly Queue<LevelData> payloadLevels = [];
    static readonly List<Op> _unloadProgresses = [];
    static Op<Scene>? _loadProgress;
    static LevelData? loadingLevel;
    static Routine? preparing;
    static PreloadItem[] preloadItems = [];
    static int completeMax, completeCur;
    static SWITCH_PHASE phase;
    static bool loadHasBegun, isCompleteSended;
    static string onCompleteActiveLevelName = "";

    /// <summary>No level is on its way out any more.</summary>
    public static bool unloadComplete() => _unloadProgresses.TrueForAll(static leaving => leaving.done);
    public static bool unloadProgressing() => _unloadProgresses.Count > 0;

    public static void loadHall() => loadInterface(HALL, null);

    /// <summary>The hall, with the story of a new player in front of it.</summary>
    public static void loadBeginner(string storyName) => loadInterface(storyName, storyName);

    static void loadInterface(string first, string? storyName)
    {
        stopLoading();
        (onCompleteActiveLevelName, preloadItems) = (first, []);
        addLoadQueue("", HALL, SCENE.UI);
        addLoadQueue("", CHARA, SCENE.UI);
        if (storyName != null) addLoadQueue("story", storyName, SCENE.STORY);
        doLoad();
    }

    /// <summary>Ends the battle before. The hall stays loaded underneath.</summary>
    public static void loadBattle(SceneTemplate terrain, PreloadItem[]? items)
    {
        stopLoading();
        doUnloadBattle();
        (onCompleteActiveLevelName, preloadItems) = (terrain.engineScene, items ?? []);
        (terrainSchool, terrainMusic) = (terrain.school, terrain.music);
        AudioManager.prepareBattle(terrain.music ?? "");
        addLoadQueue(terrain.folder, terrain.engineScene, SCENE.BATTLE);
        if (!string.IsNullOrEmpty(terrain.subScene)) addLoadQueue(terrain.folder, terrain.subScene, SCENE.BATTLE);
        doLoad();
    }

    /// <summary>A level without a scene cannot be waited for.</summary>
    static void addLoadQueue(string folderName, string levelName, SCENE sceneType)
    {
        if (AssetBundleLoader.getScene("scene/" + levelName, levelName) is not { } path) return;
        var level = new LevelData { folder = folderName, name = levelName, path = path, scene = sceneType };
        levelStack.Add(level);
        payloadLevels.Enqueue(level);
    }

    static void doLoad()
    {
        (completeMax, completeCur) = (preloadItems.Length + payloadLevels.Count, 0);
        View.loadingScreen.onBegin();
        if (completeMax > 0) View.loadingScreen.show(LOADING_SCREEN_TYPE.TEXT_AND_BAR, true);
        phase = SWITCH_PHASE.UNLOAD_CUR_SCENE;
        loadHasBegun = false;
        isCompleteSended = false;
    }

    protected override void onFrame()
    {
        if (phase == SWITCH_PHASE.LOAD_NEW_SCENE) watchLevels();
        if (phase != SWITCH_PHASE.UNLOAD_CUR_SCENE || loadHasBegun || !unloadComplete()) return;
        loadHasBegun = true;
        _unloadProgresses.Clear();
        later(pause, delayStartLoad);
    }

    void delayStartLoad()
    {
        View.loadingScreen.setProgress(0);
        preparing = routine(loadItems());
    }

    static IEnumerator loadItems()
    {
        phase = SWITCH_PHASE.PRELOAD_RES;
        Log.print("load res");
        // What stands in the levels takes longest, and is made beside everything else.
        foreach (var level in payloadLevels.ToArray())
        {
            Templates.find(level.path!)?.prepare();
            yield return null;
        }
        foreach (var item in preloadItems)
        {
            Log.print($"preload item {item.type} {item.name} x{item.count}");
            PrefabHelper.prepare(item.type, item.name, item.count, item.isPackage);
            completeCur++;
            showProgress();
            yield return null;
        }
        loadNextLevel();
    }

    static void loadNextLevel()
    {
        phase = SWITCH_PHASE.LOAD_NEW_SCENE;
        _loadProgress = payloadLevels.TryDequeue(out loadingLevel) ? Scenes.add(loadingLevel.path!) : null;
    }

    static void watchLevels()
    {
        if (_loadProgress is { done: false }) return;
        if (_loadProgress != null) countLevel(_loadProgress.result != null);
        if (completeCur < completeMax)
        {
            loadNextLevel();
            return;
        }
        if (completeMax > 0 && !isCompleteSended)
        {
            isCompleteSended = true;
            sys.dispatch(ViewEvent.SCENE_LOADED);
        }
        // Behind the loading screen its large pictures are painted: nobody shall see the place without them.
        if (completeMax == 0 || preActiveLevel(onCompleteActiveLevelName) && View.loadingScreen.isComplete()) onLoadComplete();
    }

    /// <summary>One that could not be built is not waited for.</summary>
    static void countLevel(bool loaded)
    {
        _loadProgress = null;
        if (loaded) completeCur++;
        else if (levelStack.Remove(loadingLevel!)) completeMax--;
        showProgress();
    }

    static void showProgress()
    {
        if (completeMax > 0) View.loadingScreen.setProgress((float)completeCur / completeMax);
    }

    static void onLoadComplete()
    {
        View.loadingScreen.hide(0.3f);
        phase = SWITCH_PHASE.NONE;
        setActiveLevel(onCompleteActiveLevelName);
        if (!isLoaded(onCompleteActiveLevelName)) sys.dispatch(GameEvent.CRASH, $"The level '{onCompleteActiveLevelName}' is missing");
    }

    /// <summary>Gives up what is under way. A scene that is being built goes as soon as it stands.</summary>
    static void stopLoading()
    {
        instance.cancelAll();
        preparing?.stop();
        phase = SWITCH_PHASE.NONE;
        foreach (var level in payloadLevels) levelStack.Remove(level);
        payloadLevels.Clear();
        if (_loadProgress is not { } loading) return;
        levelStack.Remove(loadingLevel!);
        _loadProgress = null;
        loading.ended += () =>
        {
            if (loading.result is { } scene) Scenes.remove(scene.name);
        };
    }
}
