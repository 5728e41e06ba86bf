/// <summary>
/// Sees both camps on every screen: from higher up where the picture is high, and from further away if there are many or great ones. It
/// leans towards whoever casts something great.
/// </summary>
[Templated]
public sealed class CameraAdjust : Component
{
    const float degrees = MathF.PI / 180;
    const float lean = 0.1f, leanStep = 0.01f, leanTime = 0.33f, backTime = 0.2f;
    /// <summary>How near the edge somebody may come when it leans, as a share of the picture.</summary>
    const float border = 0.02f;
    /// <summary>
    /// For each degree that a high picture shows more above and below: the way up, around the fight, and how much further it looks down, so
    /// that the end of the sky stays outside.
    /// </summary>
    static readonly Vector3 rise = new(0, 0.32f, 0.12f);
    const float riseTurn = 1.45f;

    public float designAspect = 16f / 9;
    /// <summary>On wider screens one would see past the painted distance, so it looks more closely; from further away, sooner.</summary>
    public float widestAspect = 2.2f, widestFar = 2.05f;
    /// <summary>
    /// High screens show more of the ground, for there is no more sky. The camera rises over it, so that the fight stays in the middle.
    /// </summary>
    public bool skyEnds = true;
    /// <summary>How far away the middle of the fight is.</summary>
    public float target = 12;
    /// <summary>The way that it steps back, and how much further it looks down from there.</summary>
    public Vector3 step = new(0, 1.6f, -2.2f);
    public float stepTurn = 2.1f;

    [Part] public Camera cam;

    float lastAspect, defaultDensity, designFov;
    Vector3 home, homeAngles;
    bool _isFar;
    int tweenId;

    protected override void onAwake()
    {
        designFov = cam.fov;
        home = node.localPosition;
        homeAngles = node.localAngles;
    }

    /// <summary>There are many, or great ones among them.</summary>
    public bool isFar
    {
        get => _isFar;
        set
        {
            _isFar = value;
            relocate();
        }
    }

    protected override void onFrame()
    {
        if (cam.aspect == lastAspect) return;
        lastAspect = cam.aspect;
        relocate();
    }

    /// <summary>How thick the air is where the camera stands as it was meant to.</summary>
    public void setFogDensity(float density)
    {
        defaultDensity = density;
        relocate();
    }

    public void relocate()
    {
        float half = designFov / 2, high = MathF.Atan(MathF.Tan(half * degrees) * Math.Clamp(cam.aspect, designAspect, _isFar ? widestFar : widestAspect) / cam.aspect) / degrees;
        float more = skyEnds ? MathF.Max(0, high - half) : 0;
        cam.fov = 2 * high;
        node.localPosition = home + more * rise + (_isFar ? step : default);
        node.localAngles = homeAngles + new Vector3(more * riseTurn + (_isFar ? stepTurn : 0), 0, 0);
        // From further away the fighters would fade.
        if (defaultDensity > 0) Render.light = Render.light with { fogDensity = defaultDensity * (_isFar ? target / (target + step.Length()) : 1) };
    }

    /// <param name="seen">They stay in the picture, so it may lean less, or not at all.</param>
    public void focusOn(Vector3 point, Vector3[] seen)
    {
        clearTween();
        var from = cam.node.position;
        float part = lean;
        while (part > 0 && !holds(Vector3.Lerp(from, point, part), seen)) part -= leanStep;
        if (part <= 0) return;
        float speed = Math.Max(Runtime.battle.speedScaleF, 0.1f);
        tweenId = Tween.run(from, Vector3.Lerp(from, point, part), leanTime / speed, Ease.easeOutQuad, place => cam.node.position = place, () =>
            tweenId = Tween.run(cam.node.localPosition, default, backTime / speed, Ease.easeInOutCubic, place => cam.node.localPosition = place, () => tweenId = 0));
    }

    bool holds(Vector3 place, Vector3[] seen)
    {
        cam.node.position = place;
        var picture = new Area(0, 0, Screen.size.X, Screen.size.Y).grow(-border * Screen.size.X);
        bool all = Array.TrueForAll(seen, point => picture.holds(cam.toScreen(point).AsVector2()));
        cam.node.localPosition = default;
        return all;
    }

    public void clearTween()
    {
        if (tweenId != 0) Tween.kill(tweenId);
        tweenId = 0;
        cam.node.localPosition = default;
    }

    protected override void onRemoved()
    {
        if (tweenId != 0) Tween.kill(tweenId);
    }
}
