/// <summary>A restless line between two points: lightning, a beam, a leash.</summary>
[Templated]
public sealed class ChainConfig : Component
{
    /// <summary>Of all chains, in percent.</summary>
    public static int speed = 100;

    /// <summary>How long it shows, and when it hits.</summary>
    public float duration = 1, hitTime = 1;
    /// <summary>Its far end stays where it was put.</summary>
    public bool endSideFixed;
    /// <summary>How often each half is bent, how far at first, and how much less each time.</summary>
    public int split = 2;
    /// <summary>
    /// The stray is divided by reduction + 1 after each bend: with these values 10, then about 6.7.
    /// </summary>
    public float amplitude = 10, reduction = 0.5f;
    /// <summary>How wide it is over its time.</summary>
    public float[] widthCurve = [];

    [Part] public Node? start, end;

    SpaceLine? _lineRender;
    CodeEffect[] scripts = [];
    Node? _shotAnchor, _bodyAnchor;
    float _startWidth, _endWidth;
    double beginTime;

    protected override void onAwake()
    {
        _lineRender = node.get<SpaceLine>() ?? node.below<SpaceLine>(hidden: true).FirstOrDefault();
        scripts = [.. node.below<CodeEffect>(hidden: true).Where(script => script.node != node)];
        // The widths of the template are kept, so that setScale multiplies these and repeated
        // calls do not add up.
        if (_lineRender != null) (_startWidth, _endWidth) = (_lineRender.startWidth, _lineRender.endWidth);
    }

    public void setAnchor(Node shotAnchor, Node bodyAnchor)
    {
        (_shotAnchor, _bodyAnchor) = (shotAnchor, bodyAnchor);
        // Set here once, because updateLine leaves the end alone when endSideFixed is on.
        if (end != null) end.position = bodyAnchor.position;
        updateLine();
    }

    public void setAnchor(Node shotAnchor, Vector3 bodyPos)
    {
        (_shotAnchor, _bodyAnchor) = (shotAnchor, null);
        if (end != null) end.position = bodyPos;
        updateLine();
    }

    public void play()
    {
        foreach (var script in scripts) script.play();
        beginTime = now;
        updateWidth();
    }

    /// <summary>
    /// The start and the progress of the width are both measured with this, so a chain also runs
    /// where no battle clock is active.
    /// </summary>
    static double now => BattleClock.isActive ? BattleClock.getTime : Time.now;

    public void setScale(float scale)
    {
        if (_lineRender != null) (_lineRender.startWidth, _lineRender.endWidth) = (_startWidth * scale, _endWidth * scale);
    }

    protected override void onFrame()
    {
        // This comes before the return, so that a speed of 0 reaches the scripts too. The line
        // itself then keeps its last shape.
        foreach (var script in scripts) script.setSpeed(speed / 100f);
        if (speed <= 0) return;
        updateLine();
        updateWidth();
    }

    void updateWidth()
    {
        if (_lineRender == null || widthCurve.Length < 2) return;
        // With widths 0, 1, 0 and a quarter of the time gone, at is 0.5 and the factor 0.5. At the
        // end at is 2, but before is held at 1 so that before + 1 stays inside the array.
        float at = Math.Clamp((float)(now - beginTime) / duration, 0, 1) * (widthCurve.Length - 1);
        int before = Math.Min((int)at, widthCurve.Length - 2);
        _lineRender.factor = float.Lerp(widthCurve[before], widthCurve[before + 1], at - before);
    }

    void updateLine()
    {
        // An anchor that has gone leaves its end at the last place it had.
        if (_shotAnchor is { alive: true } && start != null) start.position = _shotAnchor.position;
        if (_bodyAnchor is { alive: true } && !endSideFixed && end != null) end.position = _bodyAnchor.position;
        if (_lineRender != null) calcPos(_lineRender.points, start?.position ?? default, end?.position ?? default);
    }

    /// <summary>Both halves begin at the middle and stray less and less towards the ends.</summary>
    void calcPos(List<Vector3> line, Vector3 from, Vector3 to)
    {
        line.Clear();
        line.Add(from);
        Vector3 left = (from + to) / 2, right = left;
        float stray = amplitude;
        for (int i = 0; i < split; i++)
        {
            // The shares cut each half into equal steps: with split 3 they are 1/3 and then 1/2 of
            // the rest. Inserting at 1 and adding at the back keeps the points in order from one
            // end to the other. The middle is added once, so split 2 gives five points with both
            // ends.
            if (i > 0) (left, right) = (Vector3.Lerp(left, from, 1f / (split + 1 - i)), Vector3.Lerp(right, to, 1f / (split + 1 - i)));
            left += chance() * stray;
            right += chance() * stray;
            line.Insert(1, left);
            if (i > 0) line.Add(right);
            stray /= reduction + 1;
        }
        line.Add(to);
    }

    static Vector3 chance() => new(Random.Shared.NextSingle() - 0.5f, Random.Shared.NextSingle() - 0.5f, Random.Shared.NextSingle() - 0.5f);
}
