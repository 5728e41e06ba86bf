/// <summary>One of the stands on which the monsters of a blessing wait to be chosen.</summary>
[Templated]
public sealed class BlessingStand : Component
{
    static readonly int outId = Animator.id("out");

    /// <summary>The monster's place, which the player can turn.</summary>
    [Part] public Node rotator;
    [Part] Animator mover;

    public void moveOut() => mover.trigger(outId);
}
