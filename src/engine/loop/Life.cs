namespace engine;

/// <summary>Awakening, first starts and destructions, which wait for their place in the frame.</summary>
static class Life
{
    static readonly List<Component> awaking = [];
    static readonly Queue<Component> starting = new();
    static readonly List<(Node node, double due)> ending = [];
    static int building;

    /// <summary>
    /// While a branch is being built its components sleep; they awake together at the end, children first,
    /// so that each finds its parts in place.
    /// </summary>
    public static void beginBuilding() => building++;

    public static void endBuilding(Node root)
    {
        if (--building > 0) return;
        var fresh = new HashSet<Component>(awaking);
        var order = new List<Component>(fresh.Count);
        collect(root, order);
        order.RemoveAll(c => !fresh.Remove(c));
        // What was built outside this branch meanwhile comes last.
        order.AddRange(awaking.Where(fresh.Contains));
        awaking.Clear();
        foreach (var component in order) component.awake();
        foreach (var component in order) component.settle();
    }

    public static void added(Component component)
    {
        if (building > 0)
        {
            awaking.Add(component);
            return;
        }
        component.awake();
        component.settle();
    }

    public static void askStart(Component component) => starting.Enqueue(component);

    public static void askDestroy(Node node, double after) => ending.Add((node, Time.now + after));

    /// <summary>Destructions first, so that a view that opens finds its predecessor gone; then first starts, until nothing is left.</summary>
    public static void settle()
    {
        do
        {
            destroyAsked();
            while (starting.TryDequeue(out var component)) component.start();
        }
        while (ending.Exists(static e => e.due <= Time.now));
    }

    static void destroyAsked()
    {
        for (int i = 0; i < ending.Count; i++)
        {
            if (ending[i].due > Time.now) continue;
            var node = ending[i].node;
            ending.RemoveAt(i--);
            if (node.alive) node.end();
        }
    }

    /// <summary>Children first, in the order in which they stand.</summary>
    public static void collect(Node branch, List<Component> into)
    {
        foreach (var child in branch.children) collect(child, into);
        foreach (var component in branch.components) into.Add(component);
    }

    internal static void reset()
    {
        awaking.Clear();
        starting.Clear();
        ending.Clear();
        building = 0;
    }
}
