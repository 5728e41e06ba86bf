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
        try
        {
            if (!GameFiles.isWhole(boot) || AssetBundleLoader.loadBundle(boot) is not { } bundle) throw new InvalidDataException($"{boot} is damaged.");
            read(bundle);
        }
        catch (Exception e)
        {
            engine.Log.error("The first screen cannot be built", e);
            Device.fail(GameFiles.complaint);
        }
    }

    void read(Bundle bundle)
    {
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
