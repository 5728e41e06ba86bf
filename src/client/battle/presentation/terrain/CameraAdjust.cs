/// <summary>Steps back on narrow screens, so that both camps stay in the picture, and leans towards whoever acts.</summary>
[Templated]
public sealed class CameraAdjust : Component
{
    const float lean = 0.1f, leanTime = 0.33f, backTime = 0.2f;

    public float multiplier = 0.5f, designAspect = 16f / 9;
    /// <summary>How far away the middle of the fight is.</summary>
    public float target = 12;

    [Part] public Camera cam;

    float lastAspect, defaultDensity;
    int tweenId;

    /// <summary>Where the camera rests.</summary>
    public Vector3 offset { get; private set; }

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
        offset = default;
        float density = defaultDensity;
        if (cam.aspect < designAspect)
        {
            float half = cam.fov * MathF.PI / 360, distance = target * MathF.Tan(designAspect * half) / MathF.Tan(cam.aspect * half);
            offset = new(0, 0, multiplier * (target - distance));
            // From further away the fighters would fade.
            density *= target / distance;
        }
        if (defaultDensity > 0) Render.light = Render.light with { fogDensity = density };
        cam.node.localPosition = offset;
    }

    public void focusOn(Vector3 point)
    {
        clearTween();
        var from = cam.node.position;
        float speed = Math.Max(Runtime.battle.speedScaleF, 0.1f);
        tweenId = Tween.run(from, Vector3.Lerp(from, point, lean), leanTime / speed, Ease.easeOutQuad, place => cam.node.position = place, () =>
            tweenId = Tween.run(cam.node.localPosition, offset, backTime / speed, Ease.easeInOutCubic, place => cam.node.localPosition = place, () => tweenId = 0));
    }

    public void clearTween()
    {
        if (tweenId != 0) Tween.kill(tweenId);
        tweenId = 0;
        cam.node.localPosition = offset;
    }

    protected override void onRemoved()
    {
        if (tweenId != 0) Tween.kill(tweenId);
    }
}
