/// <summary>Shows who made the game, one after the other, once in each run of the program.</summary>
[Templated]
public sealed class SplashView : Component
{
    [Part] Animator[] logos;

    /// <summary>Seconds for each.</summary>
    public float durationLog = 2;
    public Callback? onComplete;

    Animator[] playList = [];
    int playIndex;

    protected override void onStart()
    {
        playList = Array.FindAll(logos, logo => logo.node.active);
        playNext();
    }

    void playNext()
    {
        if (playIndex == playList.Length)
        {
            onComplete?.Invoke();
            node.destroy();
            return;
        }
        playList[playIndex++].trigger(Trigger.Show);
        later(durationLog, playNext);
    }
}
