namespace engine;

/// <summary>An element of a template, read and checked once. Boxes are made from it again and again.</summary>
sealed class Piece(string kind, FileLine line, Piece? parent)
{
    readonly List<Action<Box, Box[]>> steps = [], endings = [];

    public readonly string kind = kind;
    public readonly FileLine line = line;
    public readonly Piece? parent = parent;
    public readonly List<Piece> children = [];

    /// <summary>The kinds of components that its boxes have.</summary>
    public readonly List<Type> types = [];

    /// <summary>Its number among the boxes of a copy.</summary>
    public int place { get; set; }
    public string name { get; set; } = kind;
    public Wish wish { get; set; } = Wish.none;
    public Vector2 pivot { get; set; } = new(0.5f);
    public bool shown { get; set; } = true;

    /// <summary>A class that stands in for the text or picture of the element, which it derives from.</summary>
    public Type? special { get; set; }

    /// <summary>On the root of a part: what its file knows.</summary>
    public Scope? inside { get; set; }

    /// <summary>The frame behind it.</summary>
    public Look? look { get; set; }
    /// <summary>Texts in it begin here, unless they say otherwise.</summary>
    public Align align { get; set; }

    public void add<T>(Action<T>? set = null) where T : Component,
        new() => add(typeof(T), static () => new T(), set == null ? null : (component, _) => set((T)component));

    public void add(Type type, Func<Component> make, Action<Component, Box[]>? set = null)
    {
        types.Add(type);
        steps.Add((box, made) =>
        {
            var component = special?.IsSubclassOf(type) == true ? (Component)Activator.CreateInstance(special)! : make();
            box.add(component);
            // Known at once, so that the children that follow find their container.
            if (component is Layout layout) box.layout = layout;
            set?.Invoke(component, made);
        });
    }

    /// <summary>Runs when the boxes of all children are there; gets all boxes of the copy.</summary>
    public void end(Action<Box, Box[]> step) => endings.Add(step);

    public Box make(Node? under, Box[] made)
    {
        var box = new Box(name, under) { pivot = pivot };
        made[place] = box;
        foreach (var step in steps) step(box, made);
        box.wish = wish;
        foreach (var child in children) child.make(box, made);
        foreach (var step in endings) step(box, made);
        if (!shown) box.active = false;
        return box;
    }
}
