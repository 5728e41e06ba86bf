/// <summary>Gives an animator another stance now and then: each time it is shown again after a while.</summary>
[Templated]
public sealed class RandomStanceParam : Component
{
    public string paramName = "stance";
    public int minValue, maxValue;
    public float changeDelay;

    double prevTime;

    protected override void onEnable()
    {
        if (prevTime != 0 && Time.real - prevTime <= changeDelay) return;
        int stance = Random.Shared.Next(minValue, maxValue + 1);
        foreach (var animator in node.below<Animator>(hidden: true)) animator.setInt(Animator.id(paramName), stance);
    }

    protected override void onDisable() => prevTime = Time.real;
}
