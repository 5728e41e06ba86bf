using commdef;

/// <summary>The usual cover: a picture of where the way leads, a tip, a bar, and in the end the invitation to touch.</summary>
[Templated]
public sealed class LoadingScreen : Component, ILoadingView
{
    static readonly int showId = Trigger.Show, hideId = Trigger.Hide;

    [Part] Box bgContainer;
    [Part] Text label, downloadLabel, startTitle;
    [Part] Box downloadObj, progresserObj1;
    [Part] Progresser progresser1;
    [Part] Animator anim;
    /// <summary>Runs along with the end of the bar.</summary>
    [Part] Box runner;

    /// <summary>Heard while the cover is up.</summary>
    public Guid emptyMusic;

    Node? loadingBg;
    /// <summary>Texts may come before the cover does.</summary>
    string? curText, additionalText;
    bool isTouchStart, completeBlock, isHidding, addedMusic;

    public bool isShown => alive && !isHidding && node.active;

    protected override void onAwake()
    {
        setParts(LOADING_SCREEN_TYPE.NONE);
        progresser1.onUpdate = moveRunner;
        if (bgContainer.children is [var first, ..]) useBackground(first);
    }

    protected override void onDisable() => setParts(LOADING_SCREEN_TYPE.NONE);

    protected override void onFrame()
    {
        if (curText != null) label.text = curText;
        if (additionalText != null) downloadLabel.text = additionalText;
        curText = additionalText = null;
    }

    public void onBegin()
    {
        View.closeAll();
        GuideManager.refresh();
    }

    public void show(LOADING_SCREEN_TYPE type, bool resetProgress)
    {
        // Windows may lie over it that have a music of their own, and it is shown again and again.
        if (!addedMusic) AudioManager.addMusic(emptyMusic);
        addedMusic = true;
        Log.print("show progress");
        cancel(endHiding);
        bool wasShown = isShown;
        isHidding = false;
        node.active = true;
        if (!wasShown)
        {
            anim.trigger(showId);
            Render.debut();
        }
        label.text = downloadLabel.text = "";
        setParts(type);
        if (resetProgress) progresser1.set(0);
    }

    void setParts(LOADING_SCREEN_TYPE type)
    {
        bool both = type == LOADING_SCREEN_TYPE.TEXT_AND_BAR;
        label.node.active = both || type == LOADING_SCREEN_TYPE.ONLY_TEXT;
        progresserObj1.active = both || type == LOADING_SCREEN_TYPE.ONLY_BAR;
        downloadObj.active = both && Config.server is { debug: true };
        startTitle.node.active = false;
    }

    public void hide(float second)
    {
        if (isHidding || !node.active) return;
        isHidding = true;
        anim.trigger(hideId);
        later(second, endHiding);
        sys.dispatch(ViewEvent.LOADING_REMOVED);
    }

    void endHiding()
    {
        Log.print("hide progress");
        label.text = downloadLabel.text = "";
        isTouchStart = completeBlock = false;
        node.active = false;
        AudioManager.removeMusic(emptyMusic);
        addedMusic = false;
        clearBackground();
    }

    void moveRunner(float part) => runner.anchorMin = runner.anchorMax = new(part, 0.5f);

    public void setText(string text) => curText = text;
    public void setAdditionalText(string text) => additionalText = text;

    public void setProgress(float progress)
    {
        progresser1.update(progress);
        if (progress < 1 || !isTouchStart) return;
        setParts(LOADING_SCREEN_TYPE.NONE);
        startTitle.node.active = true;
        startTitle.text = DBC.text.touch_to_start;
    }

    public bool isComplete() => !completeBlock && progresser1.complete;
    public void setTouchStart() => isTouchStart = completeBlock = true;
    public void removeBlock() => completeBlock = false;

    void onTouched(Touch touch)
    {
        if (isTouchStart && progresser1.complete) removeBlock();
    }

    public void setLoading(BATTLE_TYPE battleType, int param)
    {
        completeBlock = true;
        var special = Array.Find(DBC.loadingSpecials, row => row.battleType == battleType && battleType switch
        {
            BATTLE_TYPE.BTL_FESTIVAL => row.festivalId == param,
            BATTLE_TYPE.BTL_RELIGEON => row.religeonId == param,
            BATTLE_TYPE.BTL_DUNGEON => (int)row.dungeonType == param,
            _ => true,
        });
        if (special != null)
        {
            setImage(special.image);
            setText(special.getRandomTip());
            return;
        }
        var common = any(DBC.loadingCommons);
        setImage(common.image);
        setText(Random.Shared.Next(100) <= DBC.clientConstants.uniqueTipRate ? common.tip : any(DBC.loadingTips).tip);
    }

    static T any<T>(T[] rows) => rows[Random.Shared.Next(rows.Length)];

    public void setImage(string loadingName)
    {
        clearBackground();
        if (PrefabHelper.get("loading", loadingName, bgContainer) is { } background) useBackground(background);
    }

    void useBackground(Node background)
    {
        loadingBg = background;
        ((Box)background).cover();
        EventTriggerListener.Get(background).onDown = onTouched;
    }

    void clearBackground()
    {
        if (loadingBg != null) PrefabHelper.free(loadingBg);
        loadingBg = null;
        foreach (var rest in bgContainer.children) rest.destroy();
    }
}
