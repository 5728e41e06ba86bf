using System.Globalization;

namespace engine;

/// <summary>The names that formulas know, and what they do with the skin of the body that is being made.</summary>
interface IFormulaScope
{
    Vector4 find(string name);
    Vector3 snap(Vector3 point, float lift);
    Random random { get; }
}

/// <summary>
/// Arithmetic in content files, without spaces: "(.2,.5,0)*size", "mix(main,pale,.12)". Every value is four numbers, so that
/// places and colours (the fourth says how much they glow) count like others; a plain number stands for all four. Angles are in degrees.
/// </summary>
sealed class Formula
{
    delegate Vector4 Part(IFormulaScope scope);

    const float degrees = MathF.PI / 180;

    /// <summary>How many values each function takes at least and at most.</summary>
    static readonly Dictionary<string, (int least, int most, Func<IFormulaScope, Vector4[], Vector4> call)> functions = new()
    {
        ["sin"] = (1, 1, static (_, v) => new(MathF.Sin(v[0].X * degrees))),
        ["cos"] = (1, 1, static (_, v) => new(MathF.Cos(v[0].X * degrees))),
        ["sqrt"] = (1, 1, static (_, v) => new(MathF.Sqrt(MathF.Max(0, v[0].X)))),
        ["abs"] = (1, 1, static (_, v) => Vector4.Abs(v[0])),
        ["floor"] = (1, 1, static (_, v) => new(MathF.Floor(v[0].X))),
        ["mod"] = (2, 2, static (_, v) => new(v[0].X % v[1].X)),
        ["mix"] = (3, 3, static (_, v) => Vector4.Lerp(v[0], v[1], v[2].X)),
        ["unit"] = (1, 1, static (_, v) => new(Vector3.Normalize(v[0].AsVector3()), 0)),
        // Darker below 1, lighter above; the glow stays.
        ["shade"] = (2, 2, static (_, v) => new(v[0].AsVector3() * v[1].X, v[0].W)),
        ["lit"] = (2, 2, static (_, v) => new(v[0].AsVector3(), v[1].X)),
        ["snap"] = (1, 2, static (scope, v) => new(scope.snap(v[0].AsVector3(), v.Length > 1 ? v[1].X : 0), 0)),
        ["random"] = (2, 2, static (scope, v) => new(float.Lerp(v[0].X, v[1].X, scope.random.NextSingle()))),
    };

    readonly string text;
    readonly Part whole;
    int at;

    public Formula(string text)
    {
        this.text = text;
        whole = sum();
        if (at < text.Length) throw new FormatException($"'{text[at..]}' is left over in '{text}'");
    }

    public Vector4 get(IFormulaScope scope) => whole(scope);

    char next => at < text.Length ? text[at] : '\0';

    bool take(char wanted)
    {
        if (next != wanted) return false;
        at++;
        return true;
    }

    Part sum()
    {
        var left = product();
        while (next is '+' or '-')
        {
            var (a, minus, b) = (left, text[at++] == '-', product());
            left = minus ? scope => a(scope) - b(scope) : scope => a(scope) + b(scope);
        }
        return left;
    }

    Part product()
    {
        var left = value();
        while (next is '*' or '/')
        {
            var (a, over, b) = (left, text[at++] == '/', value());
            left = over ? scope => a(scope) / b(scope) : scope => a(scope) * b(scope);
        }
        return left;
    }

    Part value()
    {
        if (take('-'))
        {
            var positive = value();
            return scope => -positive(scope);
        }
        if (take('(')) return list();
        int start = at;
        while (char.IsLetterOrDigit(next) || next is '.' or '#' or '_') at++;
        string word = text[start..at];
        if (word == "") throw new FormatException($"'{text}' lacks a value at character {start + 1}");
        if (take('(')) return function(word);
        if (word[0] == '#')
        {
            if (!Color.tryParse(word, out var color)) throw new FormatException($"'{word}' is no colour like '#FFC850'");
            return constant(new(color.r, color.g, color.b, 0));
        }
        if (char.IsLetter(word[0])) return scope => scope.find(word);
        return float.TryParse(word, CultureInfo.InvariantCulture, out float number) ? constant(new(number)) : throw new FormatException($"'{word}' is no number");
    }

    static Part constant(Vector4 value) => _ => value;

    /// <summary>One value in brackets is itself, several are the parts of a place.</summary>
    Part list()
    {
        var all = values();
        if (all.Length > 3) throw new FormatException($"a place in '{text}' has {all.Length} numbers");
        if (all.Length == 1) return all[0];
        var (x, y, z) = (all[0], all[1], all.Length > 2 ? all[2] : constant(default));
        return scope => new(x(scope).X, y(scope).X, z(scope).X, 0);
    }

    Part function(string name)
    {
        if (!functions.TryGetValue(name, out var function)) throw new FormatException($"there is no function '{name}'{Guess.among(name, functions.Keys)}");
        var all = values();
        if (all.Length < function.least || all.Length > function.most) throw new FormatException($"'{name}' does not take {all.Length} values");
        return scope => function.call(scope, Array.ConvertAll(all, part => part(scope)));
    }

    /// <summary>Up to the closing bracket.</summary>
    Part[] values()
    {
        var all = new List<Part>();
        do all.Add(sum());
        while (take(','));
        return take(')') ? [.. all] : throw new FormatException($"a bracket stays open in '{text}'");
    }
}
