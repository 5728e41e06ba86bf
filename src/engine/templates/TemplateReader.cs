using System.Globalization;
using System.Xml.Linq;

namespace engine;

/// <summary>
/// Turns the elements of a template and of the parts that it uses into pieces. Mistakes are collected, so that one run
/// shows them all.
/// </summary>
sealed class TemplateReader
{
    const int deepest = 16;

    readonly TemplateSource source;
    int depth;

    public readonly List<Piece> pieces = [];
    public readonly List<Binding> bindings = [];
    public readonly List<ContentException> mistakes = [];
    /// <summary>Build the creatures and things that stand in it, on any thread.</summary>
    public readonly List<Action> models = [];
    /// <summary>The art that stands in space.</summary>
    public readonly List<Sprite> pictures = [];
    /// <summary>The ids of the template itself, for sample data.</summary>
    public readonly Scope scope;

    public TemplateReader(TemplateSource source, string name)
    {
        this.source = source;
        scope = new(name + ".xml", source.nameFor(name));
        try
        {
            read(source.file(name)!.root, null, scope, isRoot: true);
        }
        catch (ContentException wrong)
        {
            // This file or a part of it is no XML, so the rest cannot be judged.
            mistakes.Add(wrong);
        }
        if (pieces.Count == 0 && mistakes.Count == 0) mistake(new(scope.file, 1), "the template is empty");
    }

    public IEnumerable<string> names => source.names;
    public bool knows(string template) => source.exists(template);

    public void mistake(FileLine line, string message) => mistakes.Add(line.error(message));

    public string translate(string key, FileLine line)
    {
        if (source.text(key) is { } text) return text;
        mistake(line, $"there is no text '{key}'{Guess.among(key, source.texts.Keys)}");
        return key;
    }

    public void read(XElement e, Piece? parent, Scope scope, bool isRoot = false)
    {
        var line = lineOf(e, parent, scope);
        if (e.Attribute("if") != null && new Attributes(this, e, line, scope).text("if") == null) return;
        int copies = e.Attribute("repeat") == null ? 1 : (int)new Attributes(this, e, line, scope).length("repeat", 1);
        for (int i = 1; i <= copies; i++)
        {
            var inner = copies == 1 ? scope : scope with { values = new Dictionary<string, string>(scope.values) { ["i"] = i.ToString(CultureInfo.InvariantCulture) } };
            readOne(e, parent, inner, line, isRoot);
        }
    }

    /// <summary>Elements that stand for others, such as the text of a button, belong to the line of those.</summary>
    static FileLine lineOf(XElement e, Piece? parent, Scope scope) => FileLine.of(scope.file, e) is { line: > 0 } own ? own : parent?.line ?? new(scope.file, 1);

    void readOne(XElement e, Piece? parent, Scope scope, FileLine line, bool isRoot)
    {
        string kind = e.Name.LocalName;
        var from = new Attributes(this, e, line, scope);
        if (kind == "slot")
        {
            if (scope.content == null) return;
            foreach (var child in scope.content.Elements()) read(child, parent, scope.outer!);
            return;
        }
        if (kind == "anim" && parent != null)
        {
            readMotion(e, from, parent, scope);
            return;
        }
        var piece = kind switch
        {
            "use" => readPart(e, from, "parts/" + (from.text("part") ?? ""), parent, scope),
            "window" => readPart(e, from, "parts/" + (from.text("frame") ?? "page"), parent, scope),
            _ => readElement(e, from, parent, scope),
        };
        if (piece == null) return;
        if (kind == "window") piece.add<Canvas>();
        identify(piece, e, scope);
        addClasses(piece, kind, e, from, scope, isRoot);
    }

    Piece? readElement(XElement e, Attributes from, Piece? parent, Scope scope)
    {
        if (!Elements.all.TryGetValue(e.Name.LocalName, out var kind))
        {
            mistake(from.line, $"there is no element '{e.Name}'{Guess.among(e.Name.LocalName, Elements.all.Keys.Concat(["window", "use", "slot"]))}");
            return null;
        }
        var piece = child(e.Name.LocalName, parent, from.line);
        var inner = kind(new(this, piece, from, scope));
        foreach (var element in e.Elements()) read(element, inner, scope);
        return piece;
    }

    /// <summary>States of the element around: its animator moves it and what is in it.</summary>
    void readMotion(XElement e, Attributes from, Piece around, Scope scope)
    {
        if (around.types.Contains(typeof(Animator))) from.mistake($"this {around.kind} moves already; put a layer around the animation and what it moves");
        try
        {
            var motion = MotionReader.read(scope.file, e);
            around.add<Animator>(animator => animator.motion = motion);
        }
        catch (ContentException wrong)
        {
            mistakes.Add(wrong);
        }
        identify(around, e, scope);
        // Hears the key frames; a name for it, instead of "yes", makes it a part of the view.
        if (from.text("listener") is not { } listener) return;
        if (listener != "yes") addId(around, listener, scope);
        if (TemplateClasses.usual("listener") is { } type) around.add(type, () => (Component)Activator.CreateInstance(type)!);
    }

    public Piece child(string kind, Piece? parent, FileLine line)
    {
        var piece = new Piece(kind, line, parent) { place = pieces.Count };
        pieces.Add(piece);
        parent?.children.Add(piece);
        return piece;
    }

    /// <summary>Copies a part. Its attributes fill the holes; place, size and id belong to the copy as a whole.</summary>
    Piece? readPart(XElement use, Attributes from, string name, Piece? parent, Scope scope)
    {
        if (source.file(name) is not { } file)
        {
            mistake(from.line, $"there is no part '{name}'{Guess.among(name, source.names)}");
            return null;
        }
        if (depth >= deepest)
        {
            mistake(from.line, $"'{name}' uses itself");
            return null;
        }
        var values = new Dictionary<string, string>();
        foreach (var attribute in use.Attributes().Select(a => a.Name.LocalName))
            if (file.holes.Contains(attribute)) values[attribute] = from.text(attribute) ?? "";
        from.others = file.holes;
        int first = pieces.Count;
        var own = new Scope(name + ".xml", values, use, scope);
        depth++;
        read(file.root, parent, own, isRoot: true);
        depth--;
        if (pieces.Count == first) return null;
        var piece = pieces[first];
        piece.inside = own;
        if (Elements.inSpace(piece)) Elements.stand(piece, from);
        else Elements.place(piece, from);
        if (use.Name.LocalName == "window" || from.flag("export"))
            foreach (var (id, found) in own.ids.Concat(own.offered)) scope.offered.TryAdd(id, found);
        return piece;
    }

    static void identify(Piece piece, XElement e, Scope scope)
    {
        if (e.Attribute("id")?.Value is not { } id) return;
        if (e.Name != "anim") piece.name = id.Replace("[]", "");
        addId(piece, id, scope);
    }

    static void addId(Piece piece, string id, Scope scope)
    {
        if (!scope.ids.TryGetValue(id, out var same)) scope.ids[id] = same = [];
        same.Add(piece);
    }

    /// <summary>Adds the components that the game has for this kind of element, and the one that the element names.</summary>
    void addClasses(Piece piece, string kind, XElement e, Attributes from, Scope scope, bool isRoot)
    {
        string? wanted = e.Attribute("class")?.Value;
        var named = wanted == null ? null : TemplateClasses.find(wanted);
        var types = new List<Type>();
        // Two of one family would both hear the same press.
        if (TemplateClasses.usual(kind) is { } usual && (named == null || !named.IsAssignableTo(usual) && !usual.IsAssignableTo(named))) types.Add(usual);
        if (named != null) types.Add(named);
        if (piece.types.Contains(typeof(ButtonFace)) && scrolls(piece) && TemplateClasses.usual("scrolled") is { } scrolled) types.Add(scrolled);
        foreach (var type in types)
        {
            var fields = from.left.Select(name => ClassFields.setter(type, name, from)).OfType<Action<Component>>().ToArray();
            if (type.IsSubclassOf(typeof(Graphic)) && piece.types.Exists(type.IsSubclassOf))
            {
                piece.special = type;
                piece.types.Add(type);
                piece.end((box, _) => { foreach (var set in fields) set(box.get(type)!); });
                continue;
            }
            piece.add(type, () => (Component)Activator.CreateInstance(type)!, (component, _) => { foreach (var set in fields) set(component); });
        }
        // Of a class that is not written yet nobody knows the fields.
        if (wanted == null || named != null) from.reportLeft();
        if (isRoot && named != null) bindings.Add(new(piece, named, scope, mistake));
    }

    static bool scrolls(Piece? piece) => piece != null && (piece.kind == "scroll" || scrolls(piece.parent));
}
