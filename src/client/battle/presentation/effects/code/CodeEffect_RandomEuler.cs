/// <summary>Begins turned by chance, so that equal things do not look equal.</summary>
[Templated]
public sealed class CodeEffect_RandomEuler : Component
{
    protected override void onStart() => node.localAngles = new(0, Random.Shared.Next(360), 0);
}
