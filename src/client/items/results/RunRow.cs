/// <summary>One of several battles that followed each other, in the colour of its outcome.</summary>
[Templated]
public abstract class RunRow : Component
{
    [Part] protected Image bgImage;
    [Part] protected Animator anim;

    public void appear() => anim.trigger(Trigger.Appear);
}

/// <summary>One of a few, with room for what it was worth.</summary>
public abstract class RepeatedRow : RunRow
{
    static readonly int timeShown = Animator.id("showtime");

    [Part] protected Text bestLabel;

    public void showtime() => anim.trigger(timeShown);
    public void showbest() => bestLabel.node.active = true;
}
