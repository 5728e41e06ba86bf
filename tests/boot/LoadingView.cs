namespace tests.boot;

/// <summary>Remembers what a player would see, and waits for his touch.</summary>
sealed class LoadingView : ILoadingView
{
    public float progress { get; private set; }
    public string text { get; private set; } = "";
    public bool touched { get; set; }
    public bool isShown { get; private set; }

    public void setLoading(commdef.BATTLE_TYPE battleType, int param) { }
    public void onBegin() { }
    public void show(LOADING_SCREEN_TYPE type, bool resetProgress) => isShown = true;
    public void hide(float second) => isShown = false;
    public void setText(string text) => this.text = text;
    public void setAdditionalText(string text) { }
    public void setProgress(float progress) => this.progress = progress;
    public bool isComplete() => touched && progress >= 1;
    public void setTouchStart() { }
    public void removeBlock() { }
}
