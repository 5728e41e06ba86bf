/// <summary>Always faces something else.</summary>
[Templated]
public sealed class LookAt : Component
{
    /// <summary>The name of what stands somewhere around it, for templates.</summary>
    public string targetName = "";
    public Node? target;

    protected override void onStart()
    {
        for (var around = node.parent; target == null && around != null; around = around.parent) target = around.find(targetName);
    }

    protected override void onLate()
    {
        if (target is { alive: true }) node.lookAt(target.position);
    }
}
