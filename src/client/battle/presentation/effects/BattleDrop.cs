/*
 * Lets a drop fall along an animated path and shows its amount where it lands. play prepares the
 * number and borrows the movement of a DropNavigator, whose mover the drop follows in onLate.
 * After a short time land shows the number and destroys both nodes.
 */
using runtime.battle;

/// <summary>What a fallen enemy leaves tumbles to the ground and becomes a number.</summary>
public sealed class BattleDrop : Component
{
    DropNavigator? nav;
    BubbleEntity bubble;

    public void play(BATTLE_DROP_TYPE type, int amount)
    {
        bubble = new(BUBBLE_TYPE.DROP) { value = (int)type, value2 = amount };
        nav = PrefabHelper.inst(PREFAB_TYPE.NAVIGATOR, "drop", node.parent)?.get<DropNavigator>();
        if (nav != null)
        {
            (nav.node.position, nav.node.localAngles) = (node.position, new(0, Random.Shared.Next(360), 0));
            // The width lies between 0.3 and 1.3; with the random turn, drops from one place
            // spread differently.
            nav.node.localScale = new(0.3f + Random.Shared.NextSingle(), 1, 1);
            nav.fallAnim.trigger("fall");
            nav.moveAnim.trigger("move");
        }
        node.below<Animator>().FirstOrDefault()?.trigger("rotate");
        // Lands after 1 to 1.5, also without a navigator; the drop then stays where it was.
        later(1 + Random.Shared.NextSingle() / 2, land);
    }

    protected override void onLate()
    {
        if (nav is { alive: true }) node.position = nav.mover.position;
    }

    void land()
    {
        bubble.anchor = node.position;
        BubblePlayer.displayFixedBubble(bubble);
        nav?.node.destroy();
        node.destroy();
    }
}

/// <summary>The way that it falls.</summary>
[Templated]
public sealed class DropNavigator : Component
{
    [Part] public Animator fallAnim, moveAnim;
    [Part] public Node mover;
}
