using System.Globalization;

namespace engine;

/// <summary>What letters and keys do to the text.</summary>
public partial class TextInput
{
    internal void type(string letters)
    {
        composed = "";
        string before = typed[..Math.Min(at, from)], after = typed[Math.Max(at, from)..];
        bool isFull = false;
        for (int i = 0; i < letters.Length; i++)
        {
            // Characters outside of the first plane come as a pair and go in as one.
            int length = char.IsSurrogatePair(letters, i) ? 2 : 1;
            if (isFull = limit > 0 && before.Length + after.Length + length > limit) break;
            string taken = length == 2 ? letters.Substring(i++, 2) : accept(before, after, letters[i]);
            before += taken;
        }
        at = from = before.Length;
        if (before + after != typed) replace(before + after);
        else show();
        if (isFull) overflowed?.Invoke();
    }

    string accept(string before, string after, char letter)
    {
        if (letter == '\r' || char.IsControl(letter) && !(manyLines && letter == '\n')) return "";
        bool taken = kind switch
        {
            InputKind.integer or InputKind.number => char.IsAsciiDigit(letter) && !after.StartsWith('-') || letter == '-' && before == "" && !after.StartsWith('-')
                || kind == InputKind.number && letter == '.' && !(before + after).Contains('.'),
            InputKind.alphanumeric => char.IsAsciiLetterOrDigit(letter),
            _ => true,
        };
        if (taken && check != null) letter = check(before + after, before.Length, letter);
        return taken && letter != '\0' ? letter.ToString() : "";
    }

    /// <summary>Letters that an input method has not finished yet. They are shown but do not count.</summary>
    internal void compose(string letters)
    {
        if (at != from && letters != "") type("");
        composed = letters;
        show();
    }

    /// <summary>Gives false for keys that mean nothing here.</summary>
    internal bool press(Key key, bool shift)
    {
        // While letters are composed the keys belong to the input method.
        if (composed != "") return true;
        switch (key)
        {
            case Key.escape:
                Input.selected = null;
                return true;
            case Key.enter when manyLines:
                type("\n");
                return true;
            case Key.enter:
                entered?.Invoke(typed);
                if (focused) Input.selected = null;
                return true;
            case Key.backspace or Key.delete:
                if (at == from) from = step(key == Key.delete);
                type("");
                return true;
            case Key.left or Key.right:
                // The caret goes where the arrow points, also where that leads back to the beginning.
                bool forward = key == Key.right != label.leftward;
                if (at == from || shift) moveTo(step(forward), shift);
                else moveTo(forward ? Math.Max(at, from) : Math.Min(at, from), false);
                return true;
            case Key.up or Key.down:
                var foot = label.lines.caret(at);
                float line = label.style.size * TextLines.lineHeight * label.lineSpacing;
                moveTo(label.lines.near(foot + new Vector2(0, key == Key.up ? line * 1.5f : -line * 0.5f)), shift);
                return true;
            case Key.home or Key.end:
                moveTo(key == Key.home ? label.lines.start(at) : label.lines.end(at), shift);
                return true;
            case Key.selectAll:
                selectAll();
                return true;
            case Key.copy or Key.cut:
                if (selection == "" || kind == InputKind.password) return true;
                Device.clipboard = selection;
                if (key == Key.cut) type("");
                return true;
            case Key.paste:
                type(manyLines ? Device.clipboard : joined(Device.clipboard));
                return true;
            default:
                return false;
        }
    }

    /// <summary>Words of different lines stay apart, and what ends with its line brings no blank along.</summary>
    static string joined(string lines) => lines.Trim('\r', '\n').ReplaceLineEndings(" ");

    /// <summary>The next place to the left or right, never inside a letter and its accents.</summary>
    int step(bool forward)
    {
        if (forward) return at + StringInfo.GetNextTextElementLength(typed, at);
        int place = 0, next;
        while ((next = place + StringInfo.GetNextTextElementLength(typed, place)) < at) place = next;
        return place;
    }
}
