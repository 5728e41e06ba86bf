/// <summary>
/// A story plays once, with the best picture that there is. Its timeline shows the nodes "complete" and "exit" at their times;
/// they get the hall ready and lead there.
/// </summary>
public sealed class SceneStory : SceneBase
{
    [Part] Animator timeline;
    [Part] StoryCompleter complete;
    [Part] StoryExiter exit;

    public Animator director => timeline;

    protected override void onAwake() => Render.quality = (int)QUALITY_LEVEL.FILM;

    public override void start()
    {
        View.loadingScreen?.hide(0);
        timeline.play(timeline.state);
        exit.isPlaying = complete.isPlaying = true;
        sys.listen(StoryEvent.SKIP, onSkipHandler);
    }

    public override void dispose()
    {
        Render.quality = (int)(Setting.device?.qualityLevel ?? QUALITY_LEVEL.HIGH);
        sys.dispatch(GameEvent.ENTER_HALL);
    }

    /// <summary>To the last moment that the story marks; to its end if it marks none.</summary>
    void onSkipHandler()
    {
        var story = timeline.playing!;
        timeline.play(story.name, story.calls is [.., var last] ? last.at / story.length : 1);
    }
}
