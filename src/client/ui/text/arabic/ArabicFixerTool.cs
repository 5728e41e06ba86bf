/*
 * Turns the letters of a line into the forms that join their neighbours. FixLine takes the marks
 * out, maps each letter to its isolated form, moves it to the right shape by an offset, and puts
 * the marks back by the number of letters before them. The shape tests expect isolated forms, so a
 * letter straight from a text counts as ignored. Both static switches are set by ArabicFixer.Fix
 * before it shapes its lines; a direct call to FixLine uses whatever was set last.
 */
using System.Text;
using static ArabicTool.IsolatedArabicLetters;

namespace ArabicTool;

/// <summary>Shapes the letters of one line.</summary>
public static class ArabicFixerTool
{
    /// <summary>Joins the letters before and after it and has one shape only.</summary>
    const char tatweel = 'ـ';
    /// <summary>Takes the place of an alef that has melted into the lam before it.</summary>
    const char melted = '\0';

    public static bool showTashkeel = true, useHinduNumbers;

    public static string FixLine(string str)
    {
        var letters = RemoveTashkeel(str, out var locations).Select(static c => (char)ArabicTable.ArabicMapper.Convert(c)).ToArray();
        // Neighbours are judged by the isolated forms in letters, while the results go to shaped.
        // With one array, a Beh already moved to 0xFE91 would no longer be found in the enum, and
        // the letter after it would not join.
        char[] shaped = [.. letters];
        // Offset 1 is the end shape, 2 the beginning and 3 the middle: Beh, Alef, Beh become
        // 0xFE91, 0xFE8E, 0xFE8F, as an alef joins backward only.
        for (int i = 0; i < letters.Length; i++)
        {
            if (useHinduNumbers && char.IsAsciiDigit(letters[i])) shaped[i] = strutil.ARABIC_NUMBERS[letters[i] - '0'];
            if (IsIgnoredCharacter(letters[i])) continue;
            // The alef's place is filled, not removed, because marks return by counted letters.
            if (letters[i] == (char)Lam && i + 1 < letters.Length && ligature(letters[i + 1]) is { } both)
            {
                shaped[i] = (char)(both + (joinsBefore(letters, i) ? 1 : 0));
                shaped[++i] = melted;
            }
            else shaped[i] += (char)(IsMiddleLetter(letters, i) ? 3 : IsFinishingLetter(letters, i) ? 1 : IsLeadingLetter(letters, i) ? 2 : 0);
        }
        return ReturnTashkeel(shaped, showTashkeel ? locations : []);
    }

    /// <summary>Lam and alef, as they stand alone.</summary>
    static int? ligature(char alef) => (IsolatedArabicLetters)alef switch
    {
        AlefMadda => 0xFEF5,
        AlefHamzaAbove => 0xFEF7,
        AlefHamzaBelow => 0xFEF9,
        Alef => 0xFEFB,
        _ => null,
    };

    /// <summary>It is no letter that has shapes.</summary>
    public static bool IsIgnoredCharacter(char ch) => !Enum.IsDefined((IsolatedArabicLetters)ch);

    public static bool IsMiddleLetter(ReadOnlySpan<char> letters, int index) => joinsBefore(letters, index) && joinsAfter(letters, index);
    public static bool IsFinishingLetter(ReadOnlySpan<char> letters, int index) => joinsBefore(letters, index) && !joinsAfter(letters, index);
    public static bool IsLeadingLetter(ReadOnlySpan<char> letters, int index) => !joinsBefore(letters, index) && joinsAfter(letters, index);

    static bool joinsBefore(ReadOnlySpan<char> letters, int index) => index > 0 && joinsForward(letters[index - 1]) && joinsBackward(letters[index]);
    static bool joinsAfter(ReadOnlySpan<char> letters, int index) =>
        index + 1 < letters.Length && joinsForward(letters[index]) && joinsBackward(letters[index + 1]);

    static bool joinsBackward(char ch) => ch == tatweel || !IsIgnoredCharacter(ch) && ch != (char)Hamza;

    /// <summary>
    /// The letters listed here have no shapes at offsets 2 and 3. Without its entry, an Alef at the
    /// start of a word would turn into Beh, 0xFE8D + 2.
    /// </summary>
    static bool joinsForward(char ch) => ch == tatweel || !IsIgnoredCharacter(ch)
        && (IsolatedArabicLetters)ch is not (Hamza or Alef or AlefMadda or AlefHamzaAbove or AlefHamzaBelow or Waw or WawHamza or Dal or Thal or Reh or Zain or Jeh or TehMarbuta);

    /// <summary>Takes the marks out, which would part the letters beside them.</summary>
    public static string RemoveTashkeel(string str, out List<TashkeelLocation> locations)
    {
        locations = [];
        var letters = new StringBuilder(str.Length);
        for (int i = 0; i < str.Length; i++)
        {
            if (!TashkeelLocation.isMark(str[i])) letters.Append(str[i]);
            else if (locations is [.., var last] && last.position == i - 1 && last.with(str[i]) is { } both) locations[^1] = both;
            else locations.Add(new(str[i], i, letters.Length));
        }
        return letters.ToString();
    }

    /// <summary>Puts each mark behind its letter again, and leaves out what has melted away.</summary>
    public static string ReturnTashkeel(ReadOnlySpan<char> letters, List<TashkeelLocation> locations)
    {
        var line = new StringBuilder(letters.Length + locations.Count);
        int next = 0;
        // Runs one step past the last letter, so that marks at the end are written too. In lam,
        // fatha, alef the fatha has count 1 and so follows the ligature.
        for (int i = 0; i <= letters.Length; i++)
        {
            for (; next < locations.Count && locations[next].letters == i; next++) line.Append(locations[next].tashkeel);
            if (i < letters.Length && letters[i] != melted) line.Append(letters[i]);
        }
        return line.ToString();
    }
}
