using System.Globalization;

namespace content;

/// <summary>Works out a cell like (40 + 15 * level ^ 2). Words are columns of the same row, or min, max and floor.</summary>
sealed class Formula(string text, Func<string, double> column)
{
    int place;

    public static bool isFormula(string cell) => cell.StartsWith('(') && cell.EndsWith(')');

    public double value()
    {
        double result = sum();
        if (next() != '\0') throw new FormatException($"the formula {text} goes wrong at '{text[place..]}'");
        return result;
    }

    char next()
    {
        while (place < text.Length && text[place] == ' ') place++;
        return place < text.Length ? text[place] : '\0';
    }

    bool take(char sign)
    {
        if (next() != sign) return false;
        place++;
        return true;
    }

    double sum()
    {
        double left = product();
        while (true)
        {
            if (take('+')) left += product();
            else if (take('-')) left -= product();
            else return left;
        }
    }

    double product()
    {
        double left = power();
        while (true)
        {
            if (take('*')) left *= power();
            else if (take('/')) left /= power();
            else if (take('%')) left %= power();
            else return left;
        }
    }

    double power()
    {
        if (take('-')) return -power();
        double left = single();
        return take('^') ? Math.Pow(left, power()) : left;
    }

    double single()
    {
        if (take('('))
        {
            double inner = sum();
            if (!take(')')) throw new FormatException($"the formula {text} lacks a ')'");
            return inner;
        }
        next();
        int start = place;
        while (place < text.Length && (char.IsLetterOrDigit(text[place]) || text[place] is '.' or '_')) place++;
        string word = text[start..place];
        if (word == "") throw new FormatException($"the formula {text} lacks a number at '{text[start..]}'");
        if (char.IsDigit(word[0])) return double.Parse(word, CultureInfo.InvariantCulture);
        if (next() != '(') return column(word);

        place++;
        double first = sum();
        double result = word switch
        {
            "floor" => Math.Floor(first + 1e-9),
            "min" when take(',') => Math.Min(first, sum()),
            "max" when take(',') => Math.Max(first, sum()),
            _ => throw new FormatException($"'{word}' is none of min(a, b), max(a, b) and floor(a)"),
        };
        if (!take(')')) throw new FormatException($"the formula {text} lacks a ')'");
        return result;
    }
}
