/// <summary>Something that happens a second after the timeline has shown its node.</summary>
[Templated]
public abstract class StoryMoment : Component
{
    const double delay = 1;

    /// <summary>The story runs; before that its nodes may be shown without meaning.</summary>
    public bool isPlaying;

    double timeStart;

    protected override void onEnable() => timeStart = isPlaying ? Time.real : 0;

    protected override void onFrame()
    {
        if (!isPlaying || timeStart == 0 || Time.real - timeStart <= delay) return;
        timeStart = 0;
        happen();
    }

    protected abstract void happen();
}

/// <summary>The story has been told: the hall gets ready behind it.</summary>
public sealed class StoryCompleter : StoryMoment
{
    protected override void happen()
    {
        sys.dispatch(StoryEvent.COMPLETE);
        LevelManager.preActiveLevel(LevelManager.HALL);
    }
}

public sealed class StoryExiter : StoryMoment
{
    protected override void happen() => LevelManager.unloadStory();
}
