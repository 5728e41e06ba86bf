/// <summary>
/// Opens the bundles of the content folder and keeps them open. An item name may go on with the path of the bundle: "a/b"
/// of the bundle "prefab" is the item "b" of the bundle "prefab/a", and "a/" stands for the whole bundle.
/// </summary>
public static class AssetBundleLoader
{
    static readonly Dictionary<string, Bundle> caches = [];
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
        caches[path] = bundle;
        foreach (string needed in manifest?.dependencies(path) ?? [])
            if (!caches.ContainsKey(needed)) loadAssetBundle(needed);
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
            if (opening.result is { } bundle) caches.TryAdd(path, bundle);
            else Log.printError("FAILED to load AssetBundle: " + path);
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

    /// <summary>Calls back in a later frame, with nothing if there is no such item.</summary>
    public static void loadAsync<T>(string path, string itemName, Callback<T?> callback) where T : class =>
        Loop.post(() => callback(load<T>(path, itemName)));

    /// <summary>The first scene of a bundle.</summary>
    public static string? getScene(string path, string itemName) => loadBundle(split(path, itemName).bundle)?.scene;

    /// <summary>Closes the bundle with everything that was loaded from it.</summary>
    public static void unload(string path, string itemName) => close(split(path, itemName).bundle, withItems: true);

    /// <summary>Closes the bundle; what was loaded from it stays.</summary>
    public static void release(string path) => close(path, withItems: false);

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
