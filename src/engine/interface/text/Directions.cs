using System.Globalization;

namespace engine;

/// <summary>
/// Finds out which parts of a text run from right to left: the rules of Unicode for mixed directions, without its
/// control characters. An even level runs to the right, an odd one to the left.
/// </summary>
static class Directions
{
    enum Kind : byte { left, right, number, arabicNumber, separator, sign, mark, neutral }

    public static bool anyRight(ReadOnlySpan<char> text)
    {
        foreach (char c in text)
            if (c >= 0x590 && isRight(c)) return true;
        return false;
    }

    static bool isRight(char c) => c is >= '\u0590' and <= '\u08FF' or '\u200F' or >= '\uFB1D' and <= '\uFDFF' or >= '\uFE70' and <= '\uFEFC';

    static Kind kindOf(char c)
    {
        if (c is >= '0' and <= '9' or >= '\u06F0' and <= '\u06F9') return Kind.number;
        if (c is >= '\u0660' and <= '\u0669' or '\u066B' or '\u066C') return Kind.arabicNumber;
        if (c is ',' or '.' or ':' or '/' or '\u00A0') return Kind.separator;
        if (c is '+' or '-' or '%' or '#' or '$' or '°' or '×' or '\u066A' or >= '\u20A0' and <= '\u20BF') return Kind.sign;
        switch (CharUnicodeInfo.GetUnicodeCategory(c))
        {
            case UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark:
                return Kind.mark;
            case UnicodeCategory.UppercaseLetter or UnicodeCategory.LowercaseLetter or UnicodeCategory.TitlecaseLetter or UnicodeCategory.ModifierLetter
                or UnicodeCategory.OtherLetter or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.LetterNumber or UnicodeCategory.OtherNumber:
                return isRight(c) ? Kind.right : Kind.left;
            default:
                return c == '\u200F' ? Kind.right : c == '\u200E' ? Kind.left : Kind.neutral;
        }
    }

    /// <summary>The x of "x500" is no Latin word.</summary>
    static bool isTimes(ReadOnlySpan<char> text, int at) =>
        text[at] == 'x' && at + 1 < text.Length && char.IsAsciiDigit(text[at + 1]) && (at == 0 || !char.IsLetterOrDigit(text[at - 1]));

    /// <summary>Fills in the level of each character of one paragraph and gives the level of the paragraph itself.</summary>
    public static byte find(ReadOnlySpan<char> text, Span<byte> levels)
    {
        var kinds = new Kind[text.Length];
        byte basis = 0;
        bool decided = false;
        for (int i = 0; i < text.Length; i++)
        {
            kinds[i] = isTimes(text, i) ? Kind.sign : kindOf(text[i]);
            if (decided || kinds[i] is not (Kind.left or Kind.right)) continue;
            decided = true;
            basis = kinds[i] == Kind.right ? (byte)1 : (byte)0;
        }
        settleNumbers(kinds, basis);
        settleBrackets(text, kinds, basis);
        settleNeutrals(kinds, basis);
        for (int i = 0; i < kinds.Length; i++)
            levels[i] = kinds[i] switch
            {
                Kind.left => (byte)(basis == 0 ? 0 : 2),
                Kind.right => 1,
                _ => 2,
            };
        // Spaces at the end belong to the paragraph, so that the next word never jumps over them.
        for (int i = text.Length - 1; i >= 0 && char.IsWhiteSpace(text[i]); i--) levels[i] = basis;
        return basis;
    }

    /// <summary>Numbers take their signs and separators with them; after Latin letters they are part of the Latin text.</summary>
    static void settleNumbers(Kind[] kinds, byte basis)
    {
        var start = basis == 0 ? Kind.left : Kind.right;
        // Only a letter before it makes a number Arabic, not the paragraph.
        var strong = Kind.neutral;
        for (int i = 0; i < kinds.Length; i++)
        {
            if (kinds[i] == Kind.mark) kinds[i] = i == 0 ? start : kinds[i - 1];
            if (kinds[i] is Kind.left or Kind.right) strong = kinds[i];
            else if (kinds[i] == Kind.number && strong == Kind.right) kinds[i] = Kind.arabicNumber;
        }
        for (int i = 1; i < kinds.Length - 1; i++)
            if (kinds[i] == Kind.separator && isNumber(kinds[i - 1]) && kinds[i - 1] == kinds[i + 1]) kinds[i] = kinds[i + 1];
        for (int i = 0; i < kinds.Length; i++)
        {
            if (kinds[i] != Kind.sign) continue;
            int end = i;
            while (end < kinds.Length && kinds[end] == Kind.sign) end++;
            // Behind an Arabic word Unicode would turn +8% around. Here a value looks the same in sentences and beside them.
            var number = i > 0 && isNumber(kinds[i - 1]) ? kinds[i - 1] : end < kinds.Length && isNumber(kinds[end]) ? kinds[end] : Kind.neutral;
            kinds.AsSpan(i, end - i).Fill(number);
            i = end - 1;
        }
        strong = start;
        for (int i = 0; i < kinds.Length; i++)
        {
            if (kinds[i] is Kind.left or Kind.right) strong = kinds[i];
            else if (kinds[i] == Kind.number && strong == Kind.left) kinds[i] = Kind.left;
            else if (kinds[i] == Kind.separator) kinds[i] = Kind.neutral;
        }
    }

    static bool isNumber(Kind kind) => kind is Kind.number or Kind.arabicNumber;

    /// <summary>A pair of brackets runs like the paragraph, unless it follows words of the other direction and holds nothing else.</summary>
    static void settleBrackets(ReadOnlySpan<char> text, Kind[] kinds, byte basis)
    {
        const string openings = "([{（", closings = ")]}）";
        var (around, other) = basis == 0 ? (Kind.left, Kind.right) : (Kind.right, Kind.left);
        for (int close = 0; close < text.Length; close++)
        {
            int pair = closings.IndexOf(text[close]), open = close - 1;
            if (pair < 0) continue;
            bool stays = false, turns = false, isBare = true;
            for (int within = 0; open >= 0 && (text[open] != openings[pair] || within-- > 0); open--)
            {
                if (text[open] == closings[pair]) within++;
                stays |= kinds[open] == around;
                turns |= kinds[open] == other;
                isBare &= kinds[open] == Kind.neutral;
            }
            // With signs only, as in "(!)", it goes with the words around it.
            if (open < 0 || isBare) continue;
            int before = open - 1;
            while (before >= 0 && kinds[before] == Kind.neutral) before--;
            kinds[open] = kinds[close] = turns && !stays && before >= 0 && sideOf(kinds[before]) == other ? other : around;
        }
    }

    static Kind sideOf(Kind kind) => kind == Kind.left ? Kind.left : Kind.right;

    /// <summary>What stands between two words of one direction goes with them, everything else with the paragraph.</summary>
    static void settleNeutrals(Kind[] kinds, byte basis)
    {
        var around = basis == 0 ? Kind.left : Kind.right;
        var before = around;
        for (int i = 0; i < kinds.Length; i++)
        {
            if (kinds[i] != Kind.neutral)
            {
                before = sideOf(kinds[i]);
                continue;
            }
            int end = i;
            while (end < kinds.Length && kinds[end] == Kind.neutral) end++;
            var after = end == kinds.Length ? around : sideOf(kinds[end]);
            kinds.AsSpan(i, end - i).Fill(before == after ? before : around);
            i = end - 1;
        }
    }
}
