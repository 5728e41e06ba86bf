using System.Text.RegularExpressions;

namespace tests.items;

/// <summary>A client with the game's tables, pictures and templates, but without a server.</summary>
public abstract class ItemsClient : IClassFixture<GameTables>
{
    protected readonly TestClient t = new();

    protected ItemsClient()
    {
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        AssetBundleLoader.assetPath = GameTables.content;
        Config.bases = new();
        Config.loadPresentation();
        Atlas.init();
        InterfaceClasses.register();
        Setting.initLocal();
        Setting.initRoaming();
        sys.init();
        PrefabUtil.init();
        PrefabHelper.init();
        new Node("tweens").add<Tween>();
        (Runtime.monster, Runtime.continuous) = (new(), new());
    }

    /// <summary>A row as a list would show it.</summary>
    protected T show<T>(string template, object? data) where T : ListItem
    {
        var item = Templates.copy(Templates.find("item/" + template)!, t.canvas)!.get<T>()!;
        item.data = data;
        item.refresh();
        t.run();
        return item;
    }

    /// <summary>All words that can be seen in a row, whatever their colour.</summary>
    protected static string words(ListItem item) =>
        Regex.Replace(string.Join(" ", item.node.below<Text>().Select(text => text.text).Where(text => text != "")), "<.*?>", "");

    protected static bool sees(ListItem item, string part) => find(item.node, part) is { shown: true };

    static Node? find(Node from, string name) =>
        from.name == name ? from : from.children.Select(child => find(child, name)).FirstOrDefault(found => found != null);
}
