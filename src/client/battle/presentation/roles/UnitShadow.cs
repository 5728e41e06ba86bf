/// <summary>A spot of shade under a fighter.</summary>
[Templated]
public sealed class UnitShadow : Component
{
    public Node? target;

    protected override void onLate()
    {
        if (target is { alive: true }) node.position = target.position + new Vector3(0, 0.1f, 0);
    }
}
