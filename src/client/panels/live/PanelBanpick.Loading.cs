using commdef;

/// <summary>While its window is open, the battle that is watched loads within the panel.</summary>
public sealed partial class PanelBanpick : ILoadingView
{
    [Part] Node loadObj, loadImageObj;
    [Part] Progresser loadBar;
    [Part] Text loadText;

    bool completeBlock;

    /// <summary>A picture lies over the choice while the battle loads.</summary>
    public void useImageLoader(bool value) => loadImageObj.active = value;

    public void setLoading(BATTLE_TYPE battleType, int param)
    {
        completeBlock = true;
        setProgress(0);
        loadText.text = "";
    }

    public void onBegin() { }
    public void show(LOADING_SCREEN_TYPE type, bool resetProgress) => loadObj.active = true;

    public void setProgress(float progress)
    {
        loadBar.percentage = progress;
        if (progress >= 1) loadText.text = DBC.text.waiting_other_player_loading;
    }

    public void setText(string text) => loadText.text = text;
    public void setAdditionalText(string text) { }
    public void setTouchStart() { }
    public bool isComplete() => !completeBlock && loadBar.complete;
    public void removeBlock() => completeBlock = false;
    bool ILoadingView.isShown => isLoading;
    /// <summary>A battle is on its way.</summary>
    public bool isLoading => loadObj.active;

    public void hide(float second)
    {
        reset();
        showBattle();
        sys.dispatch(RTANotification.LIVEROOM_LOAD_COMPLETE);
    }
}
