/// <summary>What covers the screen while levels load, at the start and during the login. Everybody reaches it as <see cref="View.loadingScreen"/>.</summary>
public interface ILoadingView
{
    /// <summary>Chooses picture and tip for a battle, and stays until the battle begins.</summary>
    void setLoading(commdef.BATTLE_TYPE battleType, int param);

    /// <summary>Levels begin to load.</summary>
    void onBegin();

    void show(LOADING_SCREEN_TYPE type, bool resetProgress);
    void hide(float second);

    void setText(string text);
    /// <summary>The line below, such as the speed of a download.</summary>
    void setAdditionalText(string text);
    /// <param name="progress">From 0 to 1.</param>
    void setProgress(float progress);

    /// <summary>Nothing holds it any more, and the bar is full.</summary>
    bool isComplete();

    /// <summary>Wait for a touch once the bar is full.</summary>
    void setTouchStart();
    void removeBlock();

    bool isShown { get; }
}
