/// <summary>Carries a camp along with a part of the place.</summary>
public sealed class CampGround : Component
{
    public Node? anchor;

    protected override void onFrame() => update();

    public void update()
    {
        if (anchor is { alive: true }) (node.position, node.turn) = (anchor.position, anchor.turn);
    }
}
