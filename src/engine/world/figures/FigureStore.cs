using System.Xml.Linq;

namespace engine;

/// <summary>What the content files say about figures: how they are built and how they move.</summary>
sealed class FigureStore
{
    const string clips = "figures/clips.xml", shared = "figure";

    readonly Colors colors;
    readonly Dictionary<string, List<PlanLine>> plans = [];
    readonly Dictionary<string, Motion> motions = [];
    readonly string clipText = "";

    public FigureStore(IEnumerable<KeyValuePair<string, string>> files, Colors colors, List<string> mistakes)
    {
        this.colors = colors;
        foreach (var (file, text) in files)
        {
            if (file == clips) clipText = text;
            else PlanLine.read(file, text, mistakes, plans);
        }
    }

    /// <summary>Runs on any thread.</summary>
    /// <param name="name">"quillimp_fire", or "hollowgrum" for a creature of one school only.</param>
    public FigureModel build(string name, float cell)
    {
        var (family, school) = split(name);
        var modeller = new Modeller(plans, colors, school);
        modeller.run(family);
        return new(name, modeller, cell, modeller.color("glow"));
    }

    public IEnumerable<string> names => plans.Keys;
    public bool knows(string plan) => plans.ContainsKey(plan);

    /// <summary>A prop or anything else that has no school and does not move.</summary>
    /// <param name="values">Formulas for the names that the plan uses.</param>
    public Mesh build(string name, float cell, IEnumerable<(string name, Formula value)> values)
    {
        var modeller = new Modeller(plans, colors, "");
        foreach (var (variable, value) in values) modeller.set(variable, value.get(modeller));
        modeller.run(name);
        return modeller.made.finish(MathF.Max(cell, modeller.cell));
    }

    public string? school(string name)
    {
        var (family, school) = split(name);
        return plans.GetValueOrDefault(family) is { } plan && (school != "" || plan.Exists(l => l.command == "school"))
            ? school != "" ? school : plan.Find(l => l.command == "school")!.words[0] : null;
    }

    static (string family, string school) split(string name)
    {
        int cut = name.IndexOf('_');
        return cut < 0 ? (name, "") : (name[..cut], name[(cut + 1)..]);
    }

    /// <summary>The clips that all families share, or the family's own where it has better ones.</summary>
    public Motion motion(string family)
    {
        lock (motions)
        {
            if (!motions.TryGetValue(family, out var found)) motions[family] = found = readMotion(family);
            return found;
        }
    }

    Motion readMotion(string family)
    {
        var all = FileLine.parse(clips, clipText).Elements().ToDictionary(e => e.Attribute("name")?.Value ?? "");
        if (!all.TryGetValue(shared, out var motion)) throw new ContentException($"{clips}: there is no motion '{shared}'");
        var own = all.GetValueOrDefault(family)?.Elements().ToDictionary(nameOf);
        foreach (var (name, better) in own ?? [])
        {
            better.Remove();
            if (motion.Elements().FirstOrDefault(state => nameOf(state) == name) is { } usual) usual.ReplaceWith(better);
            else motion.Add(better);
        }
        foreach (var used in motion.Elements().ToList())
        {
            used.Add(new XElement("call", new XAttribute("at", 0), new XAttribute("method", "begin"), new XAttribute("value", nameOf(used))));
            // Figures on pictures have nobody beside them who would want to know.
            foreach (var call in used.Elements("call")) call.SetAttributeValue("optional", "yes");
        }
        return MotionReader.read(clips, motion, colors);
    }

    static string nameOf(XElement state) => state.Attribute("name")?.Value ?? "";
}
