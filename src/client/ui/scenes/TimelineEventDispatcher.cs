/// <summary>Tells the game about a moment of a story when the timeline shows its node.</summary>
[Templated]
public sealed class TimelineEventDispatcher : Component
{
    public TIMELINE_EVT_TYPE eventType;

    protected override void onEnable()
    {
        if (sys.inited) sys.dispatch(TimelineEvent.TRIGGER, eventType);
    }
}
