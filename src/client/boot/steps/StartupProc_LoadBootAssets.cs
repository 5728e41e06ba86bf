/// <summary>
/// Loads what the first screens show from the files that came with the program, and waits until the main canvas is up. After a
/// restart the bundle is there already; the canvas is made anew.
/// </summary>
public sealed class StartupProc_LoadBootAssets : StartupProc
{
    const string boot = "boot";

    public override void start()
    {
        AssetBundleLoader.assetPath = GameFiles.shipped;
        Log.print("start load boot.ab");
        AssetBundleLoader.loadAssetBundleAsync(boot, onBootCompleted);
    }

    void onBootCompleted()
    {
        if (AssetBundleLoader.loadBundle(boot) is not { } bundle)
        {
            // Without it there is not even a screen to say so on.
            engine.Log.error($"The program lacks its own files in {GameFiles.shipped}. Please install it again.");
            Device.quit();
            return;
        }
        Log.print("boot.ab is loaded");
        DBC.boot();
        Looks.load(bundle);
        sys.listen(ViewEvent.START, onViewStarted);
        SceneLoader.ready = true;
        Atlas.index = ResourceManager.loadAtlas(boot, "index");
        AssetBundleLoader.assetPath = GameFiles.folder;
    }

    void onViewStarted() => setComplete(new StartupProc_CreateView());
}
