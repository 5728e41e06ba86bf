/// <summary>Swings to and fro on a circle around something, else around its parent, and looks at it.</summary>
[Templated]
public sealed class RotateDrone : Component
{
    [Part] public Node? center;
    public float radius = 1, height;
    /// <summary>The ends of its way, and how far it may miss them, in degrees.</summary>
    public float initialDegree, finalDegree, skewDegree;
    /// <summary>Degrees in a second; without it stays where it is.</summary>
    public float speed;

    bool isInitPosition = true;
    float curDegree;
    int tweenId;

    protected override void onEnable()
    {
        curDegree = initialDegree;
        if (speed > 0) swing();
    }

    void swing()
    {
        float goal = (isInitPosition ? finalDegree : initialDegree) + skewDegree * (Random.Shared.NextSingle() * 2 - 1);
        isInitPosition = !isInitPosition;
        tweenId = Tween.run(curDegree, goal, MathF.Abs(curDegree - goal) / speed, Ease.easeInOutCubic, place, swing);
    }

    void place(float degree)
    {
        curDegree = degree;
        if ((center ?? node.parent) is not { alive: true } middle) return;
        var (sine, cosine) = MathF.SinCos(degree % 360 * MathF.PI / 180);
        node.position = middle.position + new Vector3(radius * sine, height, radius * cosine);
        node.lookAt(middle.position);
    }

    protected override void onDisable()
    {
        if (tweenId != 0) Tween.kill(tweenId);
        tweenId = 0;
    }
}
