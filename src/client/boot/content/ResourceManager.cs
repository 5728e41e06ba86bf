/// <summary>
/// What the rest of the client loads from bundles. Before the build's options are known there is nothing to load. Loads that
/// take frames run on the one component of this class, on the node of the interface.
/// </summary>
public sealed class ResourceManager : Component
{
    public static ResourceManager? manager;

    static bool ready => Config.bases is { useAssetBundle: true };

    public static void init() => manager = View.container.get<ResourceManager>() ?? View.container.add<ResourceManager>();

    public static T? load<T>(string abPath, string name) where T : class => ready ? AssetBundleLoader.load<T>(abPath, name) : null;

    public static T? load<T>(string path, string abName, string name) where T : class => load<T>(path == "" ? abName : $"{path}/{abName}", name);

    /// <summary>A new copy of a template: "mail" of "prefab/window". Nothing if there is none.</summary>
    public static Node? instantiate(string path, string name, Node? parent) =>
        ready && Templates.find(TemplateBundles.nameOf(path, name)) is { } template ? Templates.copy(template, parent) : null;

    public static TextFile? loadText(string abPath, string name, string extension = "") => load<TextFile>(abPath, name);
    public static TextFile? loadJson(string abPath, string name, string extension = "") => load<TextFile>(abPath, name);
    public static SpriteAtlas? loadAtlas(string abPath, string name) => load<SpriteAtlas>(abPath, name);
    public static SpriteAtlas? loadEmojiAtlas(string abPath, string name) => loadAtlas(abPath, "emoji_" + name);

    /// <summary>How the emojis of a group move.</summary>
    public static Motion? loadEmoji(string group) => Art.motion("emoji_" + group);

    /// <summary>Pictures that belong to no group, and those that fill the screen behind a view.</summary>
    public static Sprite? loadAlone(string name) => loadAtlas("alone", "alone")?.get(name);
    public static Sprite? loadBackground(string name) => loadAtlas("background", "background")?.get(name);

    /// <summary>The lights that are stored for a place; nothing if it has only its own.</summary>
    public static LightmapConfig? loadLightmap(string sceneName, Node parent) => instantiate("scene", sceneName + "_lightmap", parent)?.get<LightmapConfig>();

    /// <summary>Calls back in a later frame, with nothing if there is no such item.</summary>
    public static void loadAsync<T>(string abPath, string name, Callback<T?> callback) where T : class
    {
        if (ready) manager?.routine(AssetBundleLoader.loadAsync(abPath, name, callback));
    }

    public static void unload(string abPath, string name)
    {
        if (ready) AssetBundleLoader.unload(abPath, name);
    }
}
