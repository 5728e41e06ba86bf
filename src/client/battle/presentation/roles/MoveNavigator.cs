/// <summary>A way that is drawn by an animation: whoever charges, or is thrown, follows its point.</summary>
[Templated]
public sealed class MoveNavigator : Component
{
    [Part] public Node mover;

    public Animator animator => node.get<Animator>()!;
}
