/*
 * Splits a schema into tokens with one regular expression and looks one token ahead. The current
 * match is always a real token or the failed match at the end; take hands it out and moves on, and
 * the other reading methods build on take. Lines are counted along the way, so that errors can say
 * where they arose.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace protocol.generator;

/// <summary>The words and signs of a schema one after another, without blanks and comments.</summary>
internal sealed class Tokens
{
    /// <summary>
    /// The order of the alternatives matters: comments go before single signs, or // would be two
    /// tokens. A dotted name such as pb_common.Monster and a signed number such as -5 are one token
    /// each.
    /// </summary>
    static readonly Regex token = new(@"(?<skipped>\s+|//.*)|""[^""\n]*""|-?\w[\w.]*|.", RegexOptions.Compiled);

    readonly string text;
    Match current;
    int countedTo;

    public Tokens(string text)
    {
        // Has to be set first, as skipBlanks counts lines in it.
        this.text = text;
        current = skipBlanks(token.Match(text));
    }

    /// <summary>The line of the current token.</summary>
    public int line { get; private set; } = 1;

    public bool atEnd => !current.Success;

    public string take()
    {
        if (atEnd)
            throw new SchemaException(line, "The schema ends in the middle of a declaration.");
        string taken = current.Value;
        current = skipBlanks(current.NextMatch());
        return taken;
    }

    public bool takeIf(string expected)
    {
        // At the end the current value is empty and matches no expected sign, so this gives false
        // instead of throwing.
        if (current.Value != expected)
            return false;
        take();
        return true;
    }

    public void expect(string expected)
    {
        // By the time a mismatch shows, take has moved the line on, so it is kept for the message.
        int at = line;
        string found = take();
        if (found != expected)
            throw new SchemaException(at, $"Expected '{expected}' and found '{found}'.");
    }

    public string name()
    {
        int at = line;
        string found = take();
        return char.IsLetter(found[0]) ? found : throw new SchemaException(at, $"Expected a name and found '{found}'.");
    }

    public int number()
    {
        int at = line;
        string found = take();
        // Words, fractions and numbers beyond the range of int all fail here.
        return int.TryParse(found, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int value)
            ? value
            : throw new SchemaException(at, $"Expected a number and found '{found}'.");
    }

    Match skipBlanks(Match next)
    {
        while (next.Groups["skipped"].Success)
            next = next.NextMatch();
        // Counts only the line breaks between the last position and the new token, so the text is
        // walked once in all. At the end the rest of it is counted too.
        int end = next.Success ? next.Index : text.Length;
        for (; countedTo < end; countedTo++)
            if (text[countedTo] == '\n')
                line++;
        return next;
    }
}
