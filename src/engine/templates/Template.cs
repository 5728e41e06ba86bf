namespace engine;

/// <summary>A view, a row or a part of one, as its file describes it. It is read when it is first copied.</summary>
public sealed class Template
{
    readonly TemplateSource source;
    TemplateReader? reader;
    Task? building;

    internal Template(string name, TemplateSource source) => (this.name, this.source) = (name, source);

    /// <summary>Folder and name of its file, such as "window/mail".</summary>
    public string name { get; }

    /// <summary>What is wrong with it, each with file and line.</summary>
    public IReadOnlyList<ContentException> mistakes => plan.mistakes;

    /// <summary>What its root asks for; 0 where that depends on its content.</summary>
    public Vector2 size => plan.pieces is [var root, ..] ? new(root.wish.width, root.wish.height) : default;

    internal TemplateReader plan => reader ??= new(source, name);

    /// <summary>
    /// Builds the creatures and things that stand in it, on other threads, and asks for its art. True when the creatures and things are
    /// there, so that a copy is quick; where frames have to be complete, the copy builds them itself.
    /// </summary>
    public bool prepare()
    {
        if (Render.patience < 0) return true;
        foreach (var picture in plan.pictures) SpaceImage.ask(picture);
        var models = plan.models;
        building ??= Task.Run(() => Parallel.ForEach(models, static build => build()));
        return building.IsCompleted;
    }

    internal Node? copy(Node? parent, out Box[] made)
    {
        made = [];
        if (mistakes.Count > 0) return null;
        made = new Box[plan.pieces.Count];
        bool complete = false;
        Life.beginBuilding();
        Arranger.hold();
        try
        {
            plan.pieces[0].make(parent, made);
            foreach (var binding in plan.bindings) binding.connect(made);
            complete = true;
        }
        catch (Exception e)
        {
            Log.error($"A copy of {name} failed", e);
        }
        // Whatever happened: without this nothing would ever awake again.
        Arranger.release();
        // So that components that awake already know their sizes.
        if (complete) Arranger.changed(made[0]);
        Life.endBuilding(made[0]);
        if (complete) return made[0];
        made[0].end();
        return null;
    }
}
