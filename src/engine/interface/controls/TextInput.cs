using System.Globalization;

namespace engine;

/// <summary>A field that is typed into while it is selected. It brings its own letters; the box around it is only a frame.</summary>
public sealed class TextInput : Component, IPointer
{
    const double blink = 0.5;
    /// <summary>Between the frame and the letters.</summary>
    const float margin = 14;

    Text? letters, prompt;
    Caret? caret;
    string typed = "", composed = "";
    int at, from;
    double awakeSince;

    /// <summary>The typed letters. Their style is the style of the field.</summary>
    public Text label { get { build(); return letters!; } }

    /// <summary>Shown while nothing has been typed.</summary>
    public Text hint { get { build(); return prompt!; } }

    /// <summary>Most characters that can be typed; 0 for no limit.</summary>
    public int limit { get; set; }

    public InputKind kind { get; set; }

    /// <summary>Enter begins a new line instead of ending the edit.</summary>
    public bool manyLines { get; set; }

    /// <summary>Gets the text, the place and the new character, and gives the one to take instead; '\0' refuses it.</summary>
    public Func<string, int, char, char>? check { get; set; }

    /// <summary>The text has changed, by typing or by code.</summary>
    public event Action<string>? changed;
    /// <summary>Enter was pressed; comes before <see cref="ended"/>.</summary>
    public event Action<string>? entered;
    /// <summary>The edit is over, by a key or because something else was pressed.</summary>
    public event Action<string>? ended;

    public bool focused { get; private set; }

    public string text
    {
        get => typed;
        set
        {
            value ??= "";
            if (value == typed) return;
            at = from = value.Length;
            replace(value);
        }
    }

    /// <summary>Where the next character goes. Setting it selects nothing.</summary>
    public int place { get => at; set => moveTo(value, false); }

    public string selection => typed[Math.Min(at, from)..Math.Max(at, from)];

    public void focus() => Input.selected = node;

    public void selectAll()
    {
        (from, at) = (0, typed.Length);
        show();
    }

    protected override void onAwake() => build();

    /// <summary>The window cuts off what is longer than the field.</summary>
    void build()
    {
        if (letters != null) return;
        var frame = (Box)node;
        if (frame.get<Graphic>() == null) frame.add<TouchArea>();
        var window = new Box("window", frame);
        window.stretch();
        (window.offsetMin, window.offsetMax) = (new(margin, 0), new(-margin, 0));
        window.add<Clip>();
        prompt = new Box("hint", window).add<Text>();
        prompt.box.stretch();
        prompt.color = Color.white.withAlpha(0.5f);
        letters = new Box("label", window).add<Text>();
        letters.box.stretch();
        (letters.flow, letters.markup) = (TextFlow.free, false);
        caret = letters.node.add<Caret>();
        caret.label = letters;
        caret.enabled = false;
    }

    protected override void onDisable()
    {
        if (Input.selected == node) Input.selected = null;
    }

    void IPointer.select(bool on)
    {
        if (on == focused) return;
        focused = on;
        if (on)
        {
            Area area = ((Box)node).rect;
            Vector2 low = ((Box)node).toScreen(new(area.x, area.y)), high = ((Box)node).toScreen(new(area.right, area.top));
            Device.type(new(low.X, low.Y, high.X - low.X, high.Y - low.Y));
            show();
            return;
        }
        Device.type(null);
        (composed, from) = ("", at);
        show();
        ended?.Invoke(typed);
    }

    void IPointer.down(Touch touch) => moveTo(label.lines.near(label.box.toLocal(touch.position)), false);
    void IPointer.drag(Touch touch) => moveTo(label.lines.near(label.box.toLocal(touch.position)), true);

    protected override void onFrame()
    {
        if (!focused) return;
        bool visible = (Time.real - awakeSince) % (blink * 2) < blink || at != from || composed != "";
        caret!.color = Color.white.withAlpha(visible ? 1 : 0);
    }

    internal void type(string letters)
    {
        composed = "";
        string before = typed[..Math.Min(at, from)], after = typed[Math.Max(at, from)..];
        for (int i = 0; i < letters.Length; i++)
        {
            // Characters outside of the first plane come as a pair and go in as one.
            int length = char.IsSurrogatePair(letters, i) ? 2 : 1;
            if (limit > 0 && before.Length + after.Length + length > limit) break;
            string taken = length == 2 ? letters.Substring(i++, 2) : accept(before, after, letters[i]);
            before += taken;
        }
        at = from = before.Length;
        if (before + after != typed) replace(before + after);
        else show();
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
            case Key.left or Key.right when at != from && !shift:
                moveTo(key == Key.left ? Math.Min(at, from) : Math.Max(at, from), false);
                return true;
            case Key.left or Key.right:
                moveTo(step(key == Key.right), shift);
                return true;
            case Key.up or Key.down:
                var foot = label.lines.caret(at);
                float line = label.style.size * TextLines.lineHeight * label.lineSpacing;
                moveTo(label.lines.near(foot + new Vector2(0, key == Key.up ? line * 1.5f : -line * 0.5f)), shift);
                return true;
            case Key.home or Key.end:
                moveTo(key == Key.home ? 0 : typed.Length, shift);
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
                type(Device.clipboard);
                return true;
            default:
                return false;
        }
    }

    /// <summary>The next place to the left or right, never inside a letter and its accents.</summary>
    int step(bool forward)
    {
        if (forward) return at + StringInfo.GetNextTextElementLength(typed, at);
        int place = 0, next;
        while ((next = place + StringInfo.GetNextTextElementLength(typed, place)) < at) place = next;
        return place;
    }

    void moveTo(int place, bool selecting)
    {
        at = Math.Clamp(place, 0, typed.Length);
        if (!selecting) from = at;
        show();
    }

    void replace(string with)
    {
        typed = with;
        show();
        changed?.Invoke(typed);
    }

    void show()
    {
        build();
        string seen = kind == InputKind.password ? new('•', typed.Length) : typed;
        letters!.text = seen.Insert(at, composed);
        prompt!.enabled = letters.text == "";
        awakeSince = Time.real;
        (caret!.at, caret.from) = (at + composed.Length, composed == "" ? from : at + composed.Length);
        (caret.composedFrom, caret.composedTo, caret.enabled) = (at, at + composed.Length, focused);
        caret.redraw();
        follow();
    }

    /// <summary>Moves the letters so that the caret stays in sight.</summary>
    void follow()
    {
        var window = (Box)letters!.node.parent!;
        var label = letters.box;
        Area seen = window.rect;
        Vector2 foot = letters.lines.caret(caret!.at), place = label.anchored;
        float high = letters.style.size * TextLines.lineHeight, x = foot.X + label.localPosition.X, y = foot.Y + label.localPosition.Y;
        if (!focused) place = default;
        else if (letters.flow == TextFlow.wrap) place.Y += y < seen.y ? seen.y - y : y + high > seen.top && place.Y > 0 ? MathF.Max(-place.Y, seen.top - y - high) : 0;
        else if (letters.preferred.X <= seen.w) place.X = 0;
        else place.X += x < seen.x + 2 ? seen.x + 2 - x : x > seen.right - 2 ? seen.right - 2 - x : 0;
        label.anchored = place;
    }
}
