namespace engine;

/// <summary>A field that is typed into while it is selected. It brings its own letters; the box around it is only a frame.</summary>
public sealed partial class TextInput : Component, IPointer
{
    const double blink = 0.5;
    /// <summary>Between the frame and the letters.</summary>
    const float margin = 14;
    /// <summary>The same above and below several lines.</summary>
    const float air = 10;

    Text? typedText, hintText;
    Caret? caret;
    string typed = "", composed = "";
    int at, from;
    double awakeSince;

    public TextStyle style { get => label.style; set => label.style = hint.style = value; }

    /// <summary>The typed letters.</summary>
    public Text label { get { build(); return typedText!; } }

    /// <summary>Shown while nothing has been typed.</summary>
    public Text hint { get { build(); return hintText!; } }

    /// <summary>Most characters that can be typed; 0 for no limit.</summary>
    public int limit { get; set; }

    public InputKind kind { get; set; }

    /// <summary>Long texts go on in the next line, and Enter begins a new one instead of ending the edit.</summary>
    public bool manyLines
    {
        get => label.flow == TextFlow.wrap;
        set
        {
            label.flow = hint.flow = value ? TextFlow.wrap : TextFlow.free;
            label.align = hint.align = new(0, value ? 1 : 0.5f);
            var window = (Box)label.node.parent!;
            (window.offsetMin, window.offsetMax) = (new(margin, value ? air : 0), new(-margin, value ? -air : 0));
        }
    }

    /// <summary>Gets the text, the place and the new character, and gives the one to take instead; '\0' refuses it.</summary>
    public Func<string, int, char, char>? check { get; set; }

    /// <summary>The text has changed, by typing or by code.</summary>
    public event Action<string>? changed;
    /// <summary>Something was left out because there is no room for it.</summary>
    public event Action? overflowed;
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

    protected override void onAwake() => begin();

    /// <summary>Words that run to the left begin at the right.</summary>
    void begin() => label.align = hint.align = label.align with { X = (label.text == "" ? hint : label).leftward ? 1 : 0 };

    /// <summary>The window cuts off what is longer than the field.</summary>
    void build()
    {
        if (typedText != null) return;
        var frame = (Box)node;
        TouchArea.cover(frame);
        var window = new Box("window", frame);
        window.stretch();
        (window.offsetMin, window.offsetMax) = (new(margin, 0), new(-margin, 0));
        window.add<Clip>();
        hintText = new Box("hint", window).add<Text>();
        hintText.box.stretch();
        hintText.color = Color.white.withAlpha(0.5f);
        typedText = new Box("label", window).add<Text>();
        typedText.box.stretch();
        (typedText.flow, typedText.markup) = (TextFlow.free, false);
        caret = typedText.node.add<Caret>();
        caret.label = typedText;
        caret.enabled = false;
    }

    protected override void onDisable()
    {
        leave();
        if (Input.selected == node) Input.selected = null;
    }

    void IPointer.select(bool on)
    {
        if (!on)
        {
            leave();
            return;
        }
        focused = true;
        var frame = (Box)node;
        Device.type(frame.areaOnScreen(frame.rect));
        show();
    }

    void leave()
    {
        if (!focused) return;
        focused = false;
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
        string seen = kind == InputKind.password ? new('•', typed.Length) : typed;
        label.text = seen.Insert(at, composed);
        hint.enabled = label.text == "";
        begin();
        awakeSince = Time.real;
        (caret!.at, caret.from) = (at + composed.Length, composed == "" ? from : at + composed.Length);
        caret.composedFrom = at;
        caret.composedTo = at + composed.Length;
        caret.enabled = focused;
        caret.redraw();
        follow();
    }

    /// <summary>Moves the letters so that the caret stays in sight.</summary>
    void follow()
    {
        var moving = label.box;
        Area seen = ((Box)moving.parent!).rect;
        Vector2 needed = label.preferred, place = default;
        if (focused)
        {
            var foot = label.lines.caret(caret!.at) + new Vector2(moving.localPosition.X, moving.localPosition.Y);
            if (!manyLines && needed.X > seen.w) place.X = moving.anchored.X + back(foot.X - 2, foot.X + 2, seen.x, seen.right);
            if (manyLines && needed.Y > seen.h) place.Y = moving.anchored.Y + back(foot.Y, foot.Y + style.size * TextLines.lineHeight, seen.y, seen.top);
        }
        moving.anchored = place;

        static float back(float low, float high, float from, float to) => low < from ? from - low : high > to ? to - high : 0;
    }
}
