/// <summary>What the rest of the client loads from bundles. Before the build's options are known there is nothing to load.</summary>
public static class ResourceManager
{
    static bool ready => Config.bases is { useAssetBundle: true };

    public static T? load<T>(string abPath, string name) where T : class => ready ? AssetBundleLoader.load<T>(abPath, name) : null;

    public static T? load<T>(string path, string abName, string name) where T : class => load<T>(path == "" ? abName : $"{path}/{abName}", name);

    public static void loadAsync<T>(string abPath, string name, Callback<T?> callback) where T : class
    {
        if (ready) AssetBundleLoader.loadAsync(abPath, name, callback);
    }

    public static void unload(string abPath, string name)
    {
        if (ready) AssetBundleLoader.unload(abPath, name);
    }
}
