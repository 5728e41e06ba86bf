using System.Runtime.InteropServices;
using runtime.battle;

/// <summary>A lesson: the battle stands still, and what it speaks of is seen in a circle of light. A tap goes on.</summary>
[Templated]
public sealed class IntroMasker : Component
{
    const float openTime = 0.5f, openFrom = 3, margin = 24;
    /// <summary>How much of a ring's radius lies within it.</summary>
    const float inner = 0.76f;

    [Part] Button toucher;
    [Part] Box shade;
    [Part] Box[] borders;
    [Part] Text descLabel;
    [Part] Box continueObj;

    Spotlight mask;
    readonly List<Area> lights = [];
    /// <summary>By their circles. They move when the window changes its size.</summary>
    readonly List<Box?> subjects = [];
    string desc = "";
    /// <summary>Called when the player has read it.</summary>
    public Callback? onRead;
    int shown;
    bool canHide;

    static Data battle => Runtime.battle;

    protected override void onAwake()
    {
        mask = shade.add<Spotlight>();
        (mask.color, mask.round) = (new(0.01f, 0, 0.05f, 0.6f), true);
        toucher.onClick = hideSelf;
        reset();
    }

    public void setDesc(string text)
    {
        (desc, canHide) = (text, false);
        descLabel.text = "";
        node.active = true;
        // Whoever finds nothing to point at still lets the player go on.
        later(openTime, finish);
    }

    /// <summary>In units of the interface, from the middle of the screen.</summary>
    /// <param name="subject">What the circle stays on.</param>
    public void show(float x, float y, float radius, Box? subject = null)
    {
        if (shown >= borders.Length) return;
        var ring = borders[shown++];
        ring.active = true;
        ring.localPosition = new(x, y, 0);
        int light = lights.Count;
        lights.Add(default);
        subjects.Add(subject);
        Tween.run(radius * openFrom, radius, openTime, Ease.easeOutQuad, size =>
        {
            ring.setSize(new(size * 2));
            draw(light);
        });
    }

    void draw(int light)
    {
        if (light >= lights.Count) return;
        var ring = borders[light];
        lights[light] = new Area(ring.localPosition.X, ring.localPosition.Y, 0, 0).grow(ring.size.X / 2 * inner);
        mask.show(CollectionsMarshal.AsSpan(lights));
    }

    protected override void onLate()
    {
        for (int i = 0; i < subjects.Count; i++)
        {
            if (subjects[i] is not { alive: true } subject) continue;
            borders[i].localPosition = new(middleOf(subject), 0);
            draw(i);
        }
    }

    public Vector2 middleOf(Box subject) => ((Box)node).toLocal(subject.toScreen(subject.rect.center));

    void finish()
    {
        continueObj.active = canHide = true;
        descLabel.text = strutil.format(desc);
        hang(top: true);
        var (area, place) = (continueObj.rect, continueObj.localPosition);
        var words = area with { x = area.x + place.X, y = area.y + place.Y };
        if (lights.Concat(subjects.OfType<Box>().Where(static subject => subject.alive).Select(areaOf)).Any(lit => !lit.cut(words).empty)) hang(top: false);
    }

    /// <summary>Long words stand out of their circle.</summary>
    Area areaOf(Box subject)
    {
        Area whole = subject.rect;
        var frame = (Box)node;
        Vector2 low = frame.toLocal(subject.toScreen(new(whole.x, whole.y))), high = frame.toLocal(subject.toScreen(new(whole.right, whole.top)));
        return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    /// <summary>The words hang at the top, unless they would cover there what they speak of.</summary>
    void hang(bool top)
    {
        var side = new Vector2(0.5f, top ? 1 : 0);
        (continueObj.anchorMin, continueObj.anchorMax, continueObj.pivot) = (side, side, side);
        continueObj.anchored = new(0, top ? -margin : margin);
    }

    public void hideSelf()
    {
        if (!canHide) return;
        resume();
        reset();
        onRead?.Invoke();
    }

    public void reset()
    {
        cancel(finish);
        shown = 0;
        lights.Clear();
        subjects.Clear();
        mask.show();
        foreach (var ring in borders) ring.active = false;
        continueObj.active = node.active = false;
    }

    public static void pause()
    {
        battle.isPause = true;
        sys.dispatch(BattleEvent.SPEED_CHANGE, 0);
    }

    public static void resume()
    {
        battle.isPause = false;
        sys.dispatch(BattleEvent.SPEED_CHANGE, battle.speedScale);
    }
}
