namespace engine;

/// <summary>
/// A line of content such as "ball head at=(0,.9,0) size=.4 color=main": a command, plain words and named formulas. Several
/// formulas for one name stand between semicolons.
/// </summary>
sealed class PlanLine
{
    readonly Dictionary<string, Formula[]> values = [];

    public readonly FileLine line;
    public readonly string command;
    public readonly string[] words;

    PlanLine(FileLine line, string[] all)
    {
        (this.line, command) = (line, all[0]);
        words = [.. all.Skip(1).Where(w => !w.Contains('='))];
        foreach (string word in all.Skip(1).Where(w => w.Contains('=')))
        {
            int cut = word.IndexOf('=');
            values.Add(word[..cut], Array.ConvertAll(word[(cut + 1)..].Split(';'), text => new Formula(text)));
        }
    }

    public IEnumerable<string> names => values.Keys;

    /// <summary>Reads the lines of a file. A heading such as "[lantern]" begins a new list of that name.</summary>
    public static void read(string file, string text, List<string> mistakes, Dictionary<string, List<PlanLine>> into)
    {
        List<PlanLine>? current = null;
        foreach (var (line, content) in Lines.of(file, text)) line.attempt(mistakes, () =>
        {
            if (content[0] != '[')
                (current ?? throw new FormatException("a heading such as [lantern] should come first"))
                    .Add(new(line, content.Split(' ', StringSplitOptions.RemoveEmptyEntries)));
            else if (!into.TryAdd(content.Trim('[', ']'), current = [])) throw new FormatException($"there is already a list {content}");
        });
    }

    public Formula[] all(string name) => values.TryGetValue(name, out var found) ? found
        : throw new FormatException($"'{command}' needs '{name}'{Guess.among(name, values.Keys)}");

    public Vector4 get(IFormulaScope scope, string name) => all(name)[0].get(scope);
    public Vector4 get(IFormulaScope scope, string name, Vector4 otherwise) => values.TryGetValue(name, out var found) ? found[0].get(scope) : otherwise;
    public float number(IFormulaScope scope, string name, float otherwise) => get(scope, name, new(otherwise)).X;
    public Vector3 place(IFormulaScope scope, string name) => get(scope, name).AsVector3();
    public Vector3 place(IFormulaScope scope, string name, Vector3 otherwise) => get(scope, name, otherwise.AsVector4()).AsVector3();

    /// <summary>The last of several values counts for all that are missing.</summary>
    public Vector4 pick(IFormulaScope scope, string name, int index)
    {
        var found = all(name);
        return found[Math.Min(index, found.Length - 1)].get(scope);
    }
}
