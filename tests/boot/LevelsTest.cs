using dbc;

namespace tests.boot;

public sealed class LevelsTest : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("glimmer").FullName;
    readonly TestClient client = new();
    readonly List<SCENE> activated = [];
    readonly LoadingView screen = new();
    int loads;

    public LevelsTest()
    {
        (Config.bases, AssetBundleLoader.assetPath) = (new(), folder);
        foreach (string level in (string[])["hall", "chara", "meadow", "brook"]) write("scene/" + level, "scene", "level/" + level);
        Templates.load(name => name is "level/hall" or "level/chara" or "level/meadow" ? "<node/>" : null);
        new Node("levels").add<LevelManager>();
        stayAlone();
        View.loadingScreen = screen;
        PrefabHelper.init();
        sys.listen(ViewEvent.SCENE_ACTIVE, onActive);
        sys.listen(ViewEvent.SCENE_LOADED, onLoaded);
    }

    /// <summary>Levels need neither the services of the game nor its start.</summary>
    static void stayAlone() => Scenes.all[0].roots.First(static root => root.name.StartsWith("main_", StringComparison.Ordinal)).destroy();

    void onActive(SCENE scene) => activated.Add(scene);
    void onLoaded() => loads++;

    void write(string path, string kind, string name)
    {
        var bundle = new BundleWriter();
        bundle.add(kind, name, []);
        bundle.save(Path.Combine(folder, path));
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    static string loaded => string.Join(' ', Scenes.all.Select(static scene => scene.name));

    [Fact]
    public void a_battle_comes_on_top_of_the_hall_and_goes_with_everything_in_it()
    {
        LevelManager.loadHall();
        client.run(1);
        Assert.Equal((SCENE.INDEX, 1), (LevelManager.curScene, screen.progress));
        screen.touched = true;
        client.run();
        Assert.Equal("main hall chara", loaded);
        Assert.Equal("hall", Scenes.active.name);

        LevelManager.loadBattle(new SceneTemplate { engineScene = "meadow" }, null);
        client.run(1);
        var unit = new Node("unit");
        Assert.Equal("meadow", unit.scene.name);
        Assert.Equal(["meadow"], LevelManager.getBattleLevels().Select(static level => level.name));

        LevelManager.unloadBattle();
        Assert.Equal(SCENE.UI, LevelManager.curScene);
        client.run();
        Assert.False(unit.alive);
        Assert.Equal("main hall chara", loaded);
        Assert.Equal([SCENE.UI, SCENE.BATTLE, SCENE.UI], activated);
        Assert.Equal(2, loads);
    }

    [Fact]
    public void a_level_that_cannot_be_built_does_not_hold_up_the_others()
    {
        screen.touched = true;
        LevelManager.loadBattle(new SceneTemplate { engineScene = "meadow", subScene = "brook" }, null);
        client.run(1);
        Assert.Equal(SCENE.BATTLE, LevelManager.curScene);
        Assert.Single(LevelManager.getBattleLevels());
    }

    [Fact]
    public void a_restart_takes_back_a_level_that_is_still_loading()
    {
        LevelManager.loadHall();
        client.run(0.55);
        LevelManager.unloadAll();
        stayAlone();
        client.run(2);
        Assert.Equal("main", loaded);
        Assert.Equal((SCENE.INDEX, 0), (LevelManager.curScene, LevelManager.levelStack.Count));
    }
}
