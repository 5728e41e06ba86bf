namespace pictures;

/// <summary>A place with somebody in it, or an effect on the stage for which it is made.</summary>
sealed class PlaceView(string name)
{
    const string stage = "level/chara";

    /// <summary>Who stands on which spot until the game itself fills them.</summary>
    static readonly string[] guests = ["lumbrel/lumbrel_light", "brambuck/brambuck_fire", "quillimp/quillimp_water", "tarnhide/tarnhide_dark"];

    public void show()
    {
        if (Templates.find(name.Split('/')[0] is "level" or "scene" ? name : stage) is not { } place || Templates.copy(place) is not { } root) return;
        // Of places to fight the first variant is enough.
        all(root).FirstOrDefault(static node => !node.active && node.below<Camera>(hidden: true).Any())?.active = true;
        var spots = all(root).Where(static node => node.name == "spots").ToList();
        for (int i = 0; i < spots.Count; i++) put("character/" + guests[i], spots[i]);
        if (spots.Count > 0 || name.StartsWith("scene/", StringComparison.Ordinal)) return;
        if (name == stage) put("character/" + guests[1], new Node("center") { localAngles = new(0, 188, 0) });
        else put(name, new Node("center"));
    }

    static void put(string template, Node at)
    {
        if (Templates.find(template) is { } found) Templates.copy(found, at);
    }

    static IEnumerable<Node> all(Node branch) => branch.children.SelectMany(all).Prepend(branch);
}
