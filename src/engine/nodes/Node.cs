namespace engine;

/// <summary>
/// A thing in the tree of a scene: a name, switches, a place and components. The order of children is the order in
/// which they are drawn and laid out.
/// </summary>
public partial class Node
{
    readonly List<Node> childList = [];
    internal readonly List<Component> components = [];
    bool ownActive = true;

    public Node(string name = "", Node? parent = null)
    {
        this.name = name;
        if (parent == null)
        {
            scene = Scenes.active;
            scene.rootList.Add(this);
            shown = true;
        }
        else
        {
            layer = parent.layer;
            attach(parent);
            shown = parent.shown;
        }
    }

    public string name { get; set; }
    public string tag { get; set; } = "Untagged";
    /// <summary>Cameras choose by layer what they draw; a canvas goes by the layer of its topmost node.</summary>
    public string layer { get; set; } = "default";

    public Node? parent { get; private set; }
    public IReadOnlyList<Node> children => childList;
    public Scene scene { get; private set; } = null!;

    /// <summary>False from the end of the frame in which <see cref="destroy"/> was called.</summary>
    public bool alive { get; private set; } = true;

    /// <summary>Its own switch.</summary>
    public bool active
    {
        get => ownActive;
        set
        {
            if (ownActive == value) return;
            ownActive = value;
            refreshShown();
            // Also where nobody sees it yet: those around it take it into account when they are shown.
            arrangementChanged();
        }
    }

    /// <summary>This node and all its ancestors are active.</summary>
    public bool shown { get; private set; }

    /// <summary>Its place among its siblings.</summary>
    public int index
    {
        get => siblings.IndexOf(this);
        set
        {
            var list = siblings;
            list.Remove(this);
            list.Insert(Math.Clamp(value, 0, list.Count), this);
            arrangementChanged();
        }
    }

    List<Node> siblings => parent?.childList ?? scene.rootList;

    /// <summary>The names from the root to this node, for messages.</summary>
    public string path => parent == null ? name : $"{parent.path}/{name}";

    /// <summary>The other one is this node or stands somewhere below it.</summary>
    public bool holds(Node? other)
    {
        while (other != null && other != this) other = other.parent;
        return other != null;
    }

    public void setParent(Node? to, bool keepWorld = false)
    {
        if (holds(to)) throw new ArgumentException($"{path} cannot move into its own branch.");
        var world = keepWorld ? matrix : default;
        parent?.arrangementChanged();
        siblings.Remove(this);
        parent = null;
        if (to != null)
        {
            attach(to);
        }
        else
        {
            enter(scene);
            scene.rootList.Add(this);
        }
        parentChanged();
        if (keepWorld) matrix = world;
        arrangementChanged();
        refreshShown();
        hang();
    }

    void hang()
    {
        for (int i = 0; i < components.Count; i++) components[i].hang();
        for (int i = 0; i < childList.Count; i++) childList[i].hang();
    }

    void attach(Node to)
    {
        parent = to;
        to.childList.Add(this);
        enter(to.scene);
        arrangementChanged();
    }

    void enter(Scene to)
    {
        scene = to;
        foreach (var child in childList) child.enter(to);
    }

    /// <summary>Destroys the branch at the end of this frame, or some seconds later.</summary>
    public void destroy(double after = 0) => Life.askDestroy(this, after);

    public T add<T>() where T : Component, new()
    {
        var component = new T();
        add(component);
        return component;
    }

    public void add(Component component)
    {
        component.node = this;
        components.Add(component);
        Life.added(component);
    }

    /// <summary>The component ends at once, and the node goes on without it.</summary>
    public void remove(Component component)
    {
        if (components.Remove(component)) component.remove();
    }

    /// <summary>All components of this kind on this node, in the order in which they were added.</summary>
    public IEnumerable<T> all<T>() where T : class => components.OfType<T>();

    /// <summary>The first component of this kind on this node.</summary>
    public T? get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found) return found;
        return null;
    }

    public Component? get(Type kind) => components.Find(kind.IsInstanceOfType);

    /// <summary>The nearest component of this kind on this node or above.</summary>
    public T? above<T>() where T : class
    {
        for (var at = this; at != null; at = at.parent)
            if (at.get<T>() is { } found) return found;
        return null;
    }

    /// <summary>All components of this kind in this branch, in the order of the tree.</summary>
    public IEnumerable<T> below<T>(bool hidden = false) where T : class
    {
        if (!hidden && !shown) yield break;
        foreach (var component in components)
            if (component is T found) yield return found;
        foreach (var child in childList)
            foreach (var found in child.below<T>(hidden))
                yield return found;
    }

    /// <summary>Finds a node below this one by names joined with "/".</summary>
    public Node? find(string path)
    {
        int cut = path.IndexOf('/');
        string first = cut < 0 ? path : path[..cut];
        foreach (var child in childList)
        {
            if (child.name != first) continue;
            if (cut < 0) return child;
            if (child.find(path[(cut + 1)..]) is { } found) return found;
        }
        return null;
    }

    /// <summary>The first root of this name in any scene.</summary>
    public static Node? root(string name) => Scenes.all.SelectMany(s => s.rootList).FirstOrDefault(n => n.name == name);

    /// <summary>The whole branch changes its flag before the first hook runs.</summary>
    void refreshShown()
    {
        bool now = ownActive && (parent?.shown ?? true);
        if (now == shown) return;
        var turned = new List<Component>();
        show(now, turned);
        foreach (var component in turned) component.settle();
    }

    void show(bool to, List<Component> turned)
    {
        shown = to;
        if (!to) turned.AddRange(components);
        foreach (var child in childList)
            if (child.ownActive && child.shown != to) child.show(to, turned);
        if (to) turned.AddRange(components);
    }

    internal void end()
    {
        var ended = new List<Component>();
        collectEnded(ended);
        foreach (var component in ended) component.settle();
        foreach (var component in ended) component.remove();
        siblings.Remove(this);
        parent?.arrangementChanged();
        markEnded();
    }

    void collectEnded(List<Component> into)
    {
        shown = false;
        into.AddRange(components);
        foreach (var child in childList) child.collectEnded(into);
    }

    /// <summary>Whoever still remembers one of them does not keep the others in memory.</summary>
    void markEnded()
    {
        (alive, parent) = (false, null);
        foreach (var child in childList) child.markEnded();
        childList.Clear();
    }

    protected virtual void parentChanged() => moved();

    /// <summary>Children came, went, moved among each other or were switched.</summary>
    protected internal virtual void arrangementChanged() { }
}
