/// <summary>Keeps an effect upright over what it belongs to.</summary>
[Templated]
public sealed class EffectFloater : Component
{
    public ROLE_ANCHOR anchorType;
    public Vector3 offset;
    public Node? anchor;

    protected override void onLate()
    {
        if (anchor is not { alive: true }) return;
        node.position = anchor.position + offset;
        node.turn = Quaternion.Identity;
    }
}
