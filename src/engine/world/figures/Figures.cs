using System.Collections.Concurrent;

namespace engine;

/// <summary>
/// Creatures by the name of their model, "quillimp/quillimp_fire" or just "quillimp_fire". Each model is built once, in 10 to
/// 30 ms: templates <see cref="Template.prepare">prepare</see> theirs on other threads.
/// </summary>
public static class Figures
{
    /// <summary>Lengths of the cells that the skin is made of: in a crowd, alone on a picture, and as large as the screen.</summary>
    public const float crowd = 0.062f, portrait = 0.045f, hero = 0.035f;

    /// <summary>What each creature does when nothing else is asked of it.</summary>
    internal const string atRest = "idle";

    static FigureStore store = new([], Colors.none, []);
    static readonly ConcurrentDictionary<(string, float), Lazy<FigureModel>> models = new();
    static readonly ConcurrentDictionary<(string, float, string), Lazy<Mesh>> things = new();

    internal static void load(IEnumerable<KeyValuePair<string, string>> files, Colors colors, List<string> mistakes)
    {
        store = new(files, colors, mistakes);
        models.Clear();
        things.Clear();
    }

    internal static FigureStore content => store;

    /// <summary>The school of a creature; none if there is no such model.</summary>
    public static string? school(string model) => store.school(model);

    /// <summary>Builds the model if nobody has done so yet. May be called from every thread.</summary>
    public static FigureModel find(string model, float cell = crowd)
    {
        string name = model[(model.IndexOf('/') + 1)..];
        return models.GetOrAdd((name, cell), static key => new(() => store.build(key.Item1, key.Item2))).Value;
    }

    /// <summary>A thing of a place, which is built when it is first needed.</summary>
    /// <param name="values">What its plan wants to know, as in "floors=2 roof=rose_middle".</param>
    internal static Lazy<Mesh> prop(string plan, float cell, string values)
    {
        var formulas = Array.ConvertAll(values.Split(' ', StringSplitOptions.RemoveEmptyEntries),
            word => (word[..word.IndexOf('=')], new Formula(word[(word.IndexOf('=') + 1)..])));
        return things.GetOrAdd((plan, cell, values), _ => new(() => store.build(plan, cell, formulas)));
    }

    /// <summary>The clips of a model's family; a missing one is replaced by "cast".</summary>
    public static Motion motion(string model) => store.motion(model[(model.IndexOf('/') + 1)..].Split('_')[0]);

    /// <summary>Puts a creature into the world: a node with its <see cref="Figure"/> and <see cref="Animator"/>, at rest.</summary>
    public static Figure make(string model, Node? parent = null, float cell = crowd)
    {
        var node = new Node(model[(model.IndexOf('/') + 1)..], parent);
        var figure = new Figure { model = find(model, cell) };
        node.add(figure);
        node.add(new Animator { motion = motion(model) });
        return figure;
    }
}
