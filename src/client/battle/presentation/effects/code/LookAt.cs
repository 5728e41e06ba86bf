/// <summary>Always faces something else.</summary>
[Templated]
public sealed class LookAt : Component
{
    [Part] public Node? target;

    protected override void onFrame()
    {
        if (target is { alive: true }) node.lookAt(target.position);
    }
}
