/*
 * Turns one plan line into parts for the sculptor. step sends shape the commands it does not
 * handle itself; shape reads the line's formulas, brings them from the plan's space into the
 * figure's, and calls the sculptor or its soft body. Points go through put, directions only
 * through mirror, and lengths are only multiplied with scale, so origin, scale and side must be
 * right before a line is handled. tube and spike both end in the sculptor's tube, one with a path
 * from the plan, the other with a computed one.
 */
namespace engine;

/// <summary>The shapes that plans are made of.</summary>
sealed partial class Modeller
{
    /// <summary>
    /// Serves only the guess in the error below; the choice itself is made in shape, step and
    /// blockEnd, so a new command needs a case there too.
    /// </summary>
    static readonly string[] commands = ["ball", "limb", "paint", "tube", "spike", "leaf", "bead", "eye", "joint", "school", "lid", "cell", "seed", "let",
        "use", "each", "both", "end"];

    void shape(PlanLine line)
    {
        float number(string name, float otherwise = 0) => line.number(this, name, otherwise);
        Vector3 place(string name) => put(line.place(this, name));
        Vector3 way(string name, Vector3 otherwise = default) => mirror(line.place(this, name, otherwise));
        Vector3 size() => line.place(this, "size") * scale;
        Vector4 color(int index = 0) => line.pick(this, "color", index);
        switch (line.command)
        {
            // The soft body
            case "ball":
                var turn = line.place(this, "turn", default);
                // Mirroring in X reverses turns about Y and Z but not about X: (10, 20, 30)
                // becomes (10, -20, -30) on the second side.
                sculptor.body.ball(bone(line), place("at"), size(), color(), number("melt", 0.08f) * scale, turn with { Y = turn.Y * side, Z = turn.Z * side });
                break;
            case "limb":
                // With a single radius, pick returns it for both ends and the limb keeps one
                // thickness.
                sculptor.body.limb(bone(line), place("from"), place("to"), line.pick(this, "radius", 0).X * scale, line.pick(this, "radius", 1).X * scale,
                    color(), number("melt", 0.06f) * scale);
                break;
            // edge is measured in radii of the patch, so unlike melt it is not scaled.
            case "paint": sculptor.body.paint(place("at"), size(), color(), number("edge", 0.12f)); break;

            // Crisp parts
            case "tube": tube(line); break;
            case "spike":
                spike(line, [0, 0.3f, 0.725f, 1], [1, 0.88f, 0.5f, 0], number("gloss", 0.3f), (int)number("sides", 6), 1);
                break;
            case "leaf":
                spike(line, [0, 0.275f, 0.58f, 0.81f, 1], [0.3f, 0.85f, 1, 0.62f, 0], 0, 8, number("flat", 0.25f));
                break;
            case "bead":
                sculptor.bead(bone(line), place("at"), size(), color(), number("gloss"), way("look", Vector3.UnitZ), (int)number("rings", 7));
                break;
            case "eye":
                float radius = number("radius") * scale;
                sculptor.eye(bone(line), place("at"), way("look"), radius, number("tall", 1.12f), color());
                break;

            // About the whole
            case "joint": joint(line.words[0], line.place(this, "at")); break;
            case "school": wear(line.words[0]); break;
            case "lid": lid = color().AsVector3(); break;
            case "cell": cell = number("least"); break;
            case "seed": random = new((int)number("is")); break;
            default: throw new FormatException($"there is no command '{line.command}'{Guess.among(line.command, commands)}");
        }
    }

    /// <summary>Points and radii one by one, or as formulas of t, which goes from 0 to 1 in so many steps.</summary>
    void tube(PlanLine line)
    {
        int steps = (int)line.number(this, "steps", 0), count = steps > 0 ? steps : line.all("at").Length;
        Span<Vector3> path = stackalloc Vector3[count];
        Span<float> radii = stackalloc float[count];
        for (int i = 0; i < count; i++)
        {
            // Must be set before the formulas below are read: with steps=5, t is 0, 0.25, 0.5,
            // 0.75 and 1.
            if (steps > 0) (variables["t"], variables["step"]) = (new(i / (steps - 1f)), new(i));
            path[i] = put(line.pick(this, "at", steps > 0 ? 0 : i).AsVector3());
            // Radii may be fewer than points: .3;.1 over three points gives .3, .1 and .1.
            radii[i] = line.pick(this, "radius", steps > 0 ? 0 : i).X * scale;
        }
        sculptor.tube(bone(line), line.pick(this, "color", 0), line.pick(this, "color", 1), path, radii,
            line.number(this, "gloss", 0), (int)line.number(this, "sides", 8), line.number(this, "flat", 1));
    }

    /// <summary>Thick at the root, sharp at the tip, and bent: the middle of the way is moved aside.</summary>
    void spike(PlanLine line, ReadOnlySpan<float> along, ReadOnlySpan<float> thickness, float gloss, int sides, float flat)
    {
        Vector3 from = put(line.place(this, "from")), to = put(line.place(this, "to")), bend = mirror(line.place(this, "bend", default)) * scale;
        float radius = line.get(this, "radius").X * scale;
        Span<Vector3> path = stackalloc Vector3[along.Length];
        Span<float> radii = stackalloc float[along.Length];
        for (int i = 0; i < along.Length; i++)
        {
            // The sine is 0 at the root and nearly 0 at the tip, so both ends stay in place while
            // the middle moves by the full bend.
            path[i] = Vector3.Lerp(from, to, along[i]) + bend * MathF.Sin(along[i] * MathF.PI);
            radii[i] = thickness[i] * radius;
        }
        sculptor.tube(bone(line), line.pick(this, "color", 0), line.pick(this, "color", 1), path, radii, gloss, sides, flat);
    }

    Bone bone(PlanLine line) => line.words.Length == 0 ? Bone.root : bone(line.words[0], side);

    static Bone bone(string name, int side)
    {
        // Paired bones take the side at work: "arm" is armL while side is 1 and armR while it is
        // -1.
        string own = name is "arm" or "leg" or "hind" ? name + (side > 0 ? "L" : "R") : name;
        return Enum.TryParse(own, out Bone found) ? found : throw new FormatException($"there is no bone '{name}'{Guess.among(name, Enum.GetNames<Bone>())}");
    }

    void joint(string name, Vector3 at)
    {
        // The place is used as written, without origin, scale or side. An unpaired bone gets both
        // writes, so the unmirrored one must come last to count.
        sculptor.skeleton[bone(name, -1)] = at with { X = -at.X };
        sculptor.skeleton[bone(name, 1)] = at;
    }
}
