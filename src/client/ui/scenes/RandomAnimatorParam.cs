/// <summary>Gives an animator another value now and then.</summary>
[Templated]
public sealed class RandomAnimatorParam : Component
{
    public string paramName = "";
    public float minValue;
    public int maxValue = 1;
    public float interval = 1;

    Animator? _controller;
    double prevTime;

    protected override void onEnable()
    {
        _controller ??= node.below<Animator>(hidden: true).FirstOrDefault();
        prevTime = Time.real;
    }

    protected override void onFrame()
    {
        if (Time.real - prevTime <= interval) return;
        prevTime = Time.real;
        _controller?.setFloat(Animator.id(paramName), float.Lerp(minValue, maxValue, Random.Shared.NextSingle()));
    }
}
