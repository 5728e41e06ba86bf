using dbc;
using runtime.monster;

/// <summary>
/// Runs the tutorial. The tables hold guides of several steps; the first guide that fits the player is taken, and of it the first
/// step that fits what is on the screen. Views ask it to look again when what they show has changed.
/// </summary>
public sealed partial class GuideManager : Component
{
    /// <summary>The tutorial is off, and what it has just shown is gone.</summary>
    public static bool disable
    {
        get;
        set
        {
            field = value;
            if (value) hideGuide();
        }
    }

    public static GuideTemplate? curGuide { get; private set; }
    public static GuideStep? curStep { get; private set; }
    /// <summary>The one that the guide is about, so that windows can point at it.</summary>
    public static Monster? curMonster { get; private set; }

    /// <summary>Only what the tutorial points at takes touches.</summary>
    public static bool isMasking { get; private set; }
    /// <summary>The player has tasks, which stand on the board.</summary>
    public static bool isQuesting { get; private set; }

    /// <summary>They enter themselves.</summary>
    public static CanvasBase? canvasHall, canvasBattle;
    public static WidgetGuide? guider;
    public static GuideBoard? guideBoard;

    /// <summary>Explanations that were read, and guides that the player did not want. Both come back after the next login.</summary>
    static readonly HashSet<GuideStep> finishedSteps = [];
    static readonly HashSet<int> dismissedGuides = [];

    static GuideManager? instance;
    static bool delayUpdateFlag, searching;

    /// <summary>Once for each login, when the client knows the player.</summary>
    public static void init()
    {
        clear();
        if (instance is not { alive: true }) instance = new Node("guide", View.container).add<GuideManager>();
        findAvailableGuide();
        sys.listen(AnimEvent.KEYFRAME, onAnimKeyframe);
    }

    /// <summary>Before everything begins anew.</summary>
    public static void clear()
    {
        hideGuide();
        (curMonster, delayUpdateFlag) = (null, false);
        quests.Clear();
        enteredObjectives.Clear();
        finishedSteps.Clear();
        dismissedGuides.Clear();
    }

    protected override void onEnable() => Input.touched += onTouched;
    protected override void onDisable() => Input.touched -= onTouched;

    protected override void onRemoved()
    {
        if (instance == this) instance = null;
    }

    protected override void onFrame()
    {
        // The light follows a target that moves.
        if (isMasking && curStep != null) showGuideStep(curStep);
        if (!delayUpdateFlag) return;
        delayUpdateFlag = false;
        refresh();
    }

    static void onTouched(Touch touch)
    {
        if (touch.phase != TouchPhase.ended) return;
        refresh();
        delayRefresh();
    }

    static void onAnimKeyframe(string key)
    {
        if (key == KEY_FRAME.guide_refresh) delayRefresh();
    }

    /// <summary>Looks again in the next frame.</summary>
    public static void delayRefresh() => delayUpdateFlag = true;

    /// <summary>Looks at the player and the screen again.</summary>
    public static void refresh()
    {
        if (!ready) return;
        // Showing a step may open a window, which asks for the same.
        if (searching)
        {
            delayRefresh();
            return;
        }
        searching = true;
        try
        {
            look();
        }
        finally
        {
            searching = false;
        }
    }

    static bool ready => !disable && Runtime.dataInited && Runtime.newbie != null;

    static void look()
    {
        findAvailableGuide();
        if (curGuide is not { } guide) return;
        if (checkComplete(guide))
        {
            // Whoever saves it may be late.
            dismissedGuides.Add(guide.id);
            hideGuide();
            delayRefresh();
            sys.dispatch(GuideEvent.SAVE_COMPLETE, guide.id);
            return;
        }
        if (isQuesting && curStep != null && (curWindow != null || curStep.windowId == WINDOW_ID.NONE)) showGuide(curStep);
        else checkAllSteps(guide);
    }

    static void findAvailableGuide()
    {
        if (!ready || curGuide != null) return;
        foreach (var guide in DBC.guides.Values)
        {
            if (Runtime.newbie.isGuideComplete(guide.id) || dismissedGuides.Contains(guide.id) || !checkTrigger(guide.triggers)) continue;
            curGuide = guide;
            return;
        }
    }

    static bool checkComplete(GuideTemplate guide) => guideBoard is not { alive: true, node.active: true } && checkTrigger(guide.completions);

    /// <summary>An explanation was read.</summary>
    public static void setStepComplete()
    {
        if (curStep != null) finishedSteps.Add(curStep);
        refresh();
    }

    /// <summary>The player wants none of it: nobody is ever held by a step that cannot be taken.</summary>
    public static void dismiss()
    {
        if (curGuide != null) dismissedGuides.Add(curGuide.id);
        hideGuide();
        delayRefresh();
    }

    /// <summary>Forgets the guide without counting it as done.</summary>
    public static void hideGuide()
    {
        endQuest();
        closeGuider();
        hold(null);
        (curGuide, curStep) = (null, null);
    }

    static void closeGuider()
    {
        isMasking = false;
        if (guider is { alive: true }) guider.node.active = false;
    }
}
