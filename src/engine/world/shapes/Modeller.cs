/*
 * Interprets plans line by line and collects the result in one sculptor. The public run finds a
 * plan by name; the private one walks a range of its lines and hands them to step, which repeats
 * blocks, sets variables, enters other plans or passes the line on to shape. Formulas look up
 * names through this object, first among the variables, then among the colours. origin, scale and
 * side say where the current plan stands, and use and both set them back afterwards. Variables
 * have no such scope: what a block or an inner plan sets stays set.
 */
namespace engine;

/// <summary>
/// Builds a figure or prop by its plan. Inside "both" everything is made twice, the second time mirrored: a plan describes the
/// left side only, and "arm" is then the arm of the side at work.
/// </summary>
sealed partial class Modeller : IFormulaScope
{
    readonly IReadOnlyDictionary<string, List<PlanLine>> plans;
    readonly Colors colors;
    string school;
    readonly Dictionary<string, Vector4> variables = [];
    readonly Sculptor sculptor = new();
    Vector3 origin;
    float scale = 1;
    int side = 1;

    /// <summary>Colour of the closed eye.</summary>
    public Vector3 lid { get; private set; }
    public Sculptor made => sculptor;
    public Random random { get; private set; } = new(1);

    /// <summary>Least length of a cell of the skin, for large figures.</summary>
    public float cell { get; private set; }

    public Modeller(IReadOnlyDictionary<string, List<PlanLine>> plans, Colors colors, string school)
    {
        (this.plans, this.colors, this.school) = (plans, colors, school);
        if (school != "") wear(school);
    }

    /// <summary>Takes the colours of a school.</summary>
    void wear(string school)
    {
        this.school = school;
        var skin = colors.gradient(school + "_figure");
        // The order matches the gradient, which must hold at least five colours. Only "glow" gets
        // a fourth component above 0; it ends up in the top byte of the vertex colour.
        string[] names = ["main", "deep", "pale", "glow", "second"];
        for (int i = 0; i < names.Length; i++) variables[names[i]] = new(skin[i].r, skin[i].g, skin[i].b, names[i] == "glow" ? 0.9f : 0);
    }

    public Vector4 color(string name) => ((IFormulaScope)this).find(name);

    public void set(string name, Vector4 value) => variables[name] = value;

    public void run(string name)
    {
        // "$" stands for the current school, so one plan can use a different model for each.
        name = name.Replace("$", school);
        if (!plans.TryGetValue(name, out var plan)) throw new FormatException($"there is no model '{name}'{Guess.among(name, plans.Keys)}");
        run(plan, 0, plan.Count);
    }

    Vector4 IFormulaScope.find(string name)
    {
        if (variables.TryGetValue(name, out var value)) return value;
        var color = colors.get(name);
        return new(color.r, color.g, color.b, 0);
    }

    /// <summary>
    /// Formulas work in the plan's space, so the point goes out through put and comes back through
    /// unput. Only parts already added to the body can be hit, which makes the order of lines
    /// matter.
    /// </summary>
    Vector3 IFormulaScope.snap(Vector3 point, float lift) => unput(sculptor.body.snap(put(point), lift * scale));

    Vector3 mirror(Vector3 v) => v with { X = v.X * side };
    Vector3 put(Vector3 point) => mirror(origin + point * scale);
    /// <summary>
    /// Undoes put; mirror is its own inverse because side is 1 or -1. With origin X 1, scale 2 and
    /// side -1, X 0.5 goes to -2 and back.
    /// </summary>
    Vector3 unput(Vector3 point) => (mirror(point) - origin) / scale;

    void run(List<PlanLine> plan, int from, int to)
    {
        for (int i = from; i < to; i++)
        {
            var line = plan[i];
            int end = line.command is "each" or "both" ? blockEnd(plan, i) : i;
            line.line.tell<object?>(() =>
            {
                if (line.number(this, "if", 1) > 0) step(plan, line, i, end);
                return null;
            });
            // Jumps over the block, which step has already run, or which "if" has switched off.
            i = end;
        }
    }

    static int blockEnd(List<PlanLine> plan, int start)
    {
        int open = 0;
        for (int i = start; i < plan.Count; i++)
        {
            if (plan[i].command is "each" or "both") open++;
            // Counts nested blocks, so that an inner "end" does not close the outer one.
            if (plan[i].command == "end" && --open == 0) return i;
        }
        throw plan[start].line.error($"'{plan[start].command}' lacks its 'end'");
    }

    void step(List<PlanLine> plan, PlanLine line, int start, int end)
    {
        switch (line.command)
        {
            case "both":
                foreach (int half in (ReadOnlySpan<int>)[1, -1])
                {
                    side = half;
                    run(plan, start + 1, end);
                }
                side = 1;
                break;
            case "each":
                string name = line.names.First(n => n != "if");
                var values = line.all(name);
                // Several values are taken in turn; a single one is a count, so i=3 runs the block
                // with 0, 1 and 2.
                int count = values.Length > 1 ? values.Length : (int)values[0].get(this).X;
                for (int i = 0; i < count; i++)
                {
                    variables[name] = values.Length > 1 ? values[i].get(this) : new(i);
                    run(plan, start + 1, end);
                }
                break;
            case "let":
                foreach (string variable in line.names) variables[variable] = line.get(this, variable);
                break;
            case "use": use(line); break;
            default: shape(line); break;
        }
    }

    /// <summary>Adds another plan at a place and in a size of its own; its other values are variables for that plan.</summary>
    void use(PlanLine line)
    {
        var (outerOrigin, outerScale) = (origin, scale);
        foreach (string variable in line.names)
            if (variable is not ("at" or "size" or "if")) variables[variable] = line.get(this, variable);
        // Comes before the change of scale, since "at" is measured in the outer plan: at scale 2,
        // at=(1,0,0) with size=.5 moves the origin by 2 and leaves scale 1.
        origin += line.place(this, "at", default) * scale;
        scale *= line.number(this, "size", 1);
        run(line.words[0]);
        (origin, scale) = (outerOrigin, outerScale);
    }
}
