using System.Collections;

/// <summary>
/// Opens the bundles of the content folder and keeps them open. An item name may go on with the path of the bundle: "a/b"
/// of the bundle "prefab" is the item "b" of the bundle "prefab/a", and "a/" stands for the whole bundle.
/// </summary>
public static class AssetBundleLoader
{
    static readonly Dictionary<string, Bundle> caches = [];
    static readonly Color green = new(0, 1, 0, 1), cyan = new(0, 1, 1, 1);
    static BundleManifest? manifest;
    static string folder = "";

    /// <summary>The folder that holds the bundles. Those that are open stay so.</summary>
    public static string assetPath
    {
        get => folder;
        set
        {
            if (folder == value) return;
            (folder, manifest) = (value, null);
        }
    }

    public static Bundle? loadBundle(string path) => caches.GetValueOrDefault(path) ?? loadAssetBundle(path);

    /// <summary>Opens a bundle with all that it needs. One that failed is tried again the next time.</summary>
    public static Bundle? loadAssetBundle(string path)
    {
        manifest ??= open("Android")?.load<BundleManifest>("AssetBundleManifest");
        if (open(path) is not { } bundle)
        {
            Log.printError("Failed to load AssetBundle:" + path);
            return null;
        }
        keep(path, bundle);
        foreach (string needed in manifest?.dependencies(path) ?? [])
        {
            if (caches.ContainsKey(needed)) continue;
            Log.print($"load {path} dependency:{needed}", cyan);
            loadAssetBundle(needed);
        }
        return bundle;
    }

    /// <summary>Calls back in any case, also if the bundle cannot be opened. What it needs is left to the caller.</summary>
    public static void loadAssetBundleAsync(string path, Callback callback)
    {
        if (caches.ContainsKey(path) || placeOf(path) is not { } file)
        {
            callback();
            return;
        }
        var opening = Bundle.openLater(file);
        opening.ended += () =>
        {
            if (opening.result is not { } bundle) Log.printError("FAILED to load AssetBundle: " + path);
            else if (!caches.ContainsKey(path)) keep(path, bundle);
            callback();
        };
    }

    /// <summary>Opens the bundle without loading anything from it.</summary>
    public static void preload(string path, string packageName) => loadBundle(split(path, packageName).bundle);

    public static T? load<T>(string path, string itemName) where T : class
    {
        var (bundle, item) = split(path, itemName);
        return loadBundle(bundle)?.load<T>(item);
    }

    /// <summary>A routine that opens the bundle, and a frame later calls back with the item, or with nothing.</summary>
    public static IEnumerator loadAsync<T>(string path, string itemName, Callback<T?> callback) where T : class
    {
        var (bundle, item) = split(path, itemName);
        loadBundle(bundle);
        yield return null;
        callback(loadBundle(bundle)?.load<T>(item));
    }

    /// <summary>The path of the first scene of a bundle.</summary>
    public static string? getScene(string path, string itemName)
    {
        if (loadBundle(split(path, itemName).bundle) is not { } bundle) return null;
        engine.Log.info("scenePath:" + bundle.scene);
        return bundle.scene;
    }

    /// <summary>Adds the names of the texts that tell what is new in each version.</summary>
    public static void getPatchlogs(List<string> files)
    {
        if (loadBundle("json") is { } bundle) files.AddRange(bundle.entries.Select(static e => e.name).Where(static name => name.Contains("patchlog")));
    }

    /// <summary>Closes the bundle with everything that was loaded from it.</summary>
    public static void unload(string path, string itemName) => close(split(path, itemName).bundle, withItems: true);

    /// <summary>Closes the bundle; what was loaded from it stays.</summary>
    public static void release(string path) => close(path, withItems: false);

    static void keep(string path, Bundle bundle)
    {
        caches[path] = bundle;
        Log.print($"save ab cache:{path} asset:{bundle.path}", green);
    }

    static void close(string path, bool withItems)
    {
        if (caches.Remove(path, out var bundle)) bundle.close(withItems);
    }

    static Bundle? open(string path) => placeOf(path) is { } file ? Bundle.open(file) : null;

    /// <summary>Names come from tables too, so none may lead out of the folder.</summary>
    static string? placeOf(string path) => ContentPath.inside(folder, path);

    static (string bundle, string item) split(string path, string itemName)
    {
        int end = itemName.LastIndexOf('/');
        return end < 0 ? (path, itemName) : ($"{path}/{itemName[..end]}", itemName[(end + 1)..]);
    }
}
