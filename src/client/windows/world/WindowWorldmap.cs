using commdef;
using dbc;

/// <summary>
/// The map with the ways to every battle: chapters of the story, and the places where other contents wait. The window over it shows
/// the chapter that is chosen here; both know each other by events only.
/// </summary>
public sealed partial class WindowWorldmap : WindowBase
{
    const double afterWindow = 0.2, guildDelay = 0.4, revealTime = 1;

    /// <summary>How large the map is drawn, compared with what limits the scrolling.</summary>
    public float mapScale = 1;

    [Part] ScrollView scroller;
    [Part] Box scrollerRect, limitContent, mapContent, mapCenter, buttonGroup;
    [Part] Image blackLayer;
    [Part] Button[] areas;
    [Part] Box[] extras;
    [Part] Button closeChapterBtn, dungeonBtn, arenaBtn, coreBtn, riftBtn, guildBtn, raidBtn;
    [Part] Button[] holidayBtns;
    [Part] Image raidBgImage, raidBtnImage;
    [Part] Node riftEffect;
    [Part] Button leftHintBtn, rightHintBtn;
    [Part] Image leftHintImage, rightHintImage;

    Dictionary<Button, int>? buttonIndexDict;
    Button? curArea;
    bool initParamChecked, waitingParamCheck;
    int newScenarioId;

    static bool isGm => Runtime.user.isGm;
    static bool isOpenFor(DIALOG_OPEN_FUNCTION content) => isGm || Runtime.newbie.isContentOpen(content);

    protected override void onAwake()
    {
        base.onAwake();
        for (int i = 0; i < areas.Length; i++)
        {
            int chapter = i + 1;
            (areas[i].onClick, areas[i].onDisableClick) = (() => onAreaSelect(chapter), () => explainArea(chapter));
        }
        for (int i = 0; i < holidayBtns.Length; i++)
        {
            int place = i;
            holidayBtns[i].onClick = () => onHolidaySelect(place);
        }
        dungeonBtn.onClick = openDungeon;
        arenaBtn.onClick = openArena;
        coreBtn.onClick = openCore;
        riftBtn.onClick = openRift;
        guildBtn.onClick = openGuildWar;
        raidBtn.onClick = openRaid;
        // What is shut says what it waits for.
        arenaBtn.onDisableClick = openArena;
        guildBtn.onDisableClick = openGuildWar;
        raidBtn.onDisableClick = explainRaid;
        closeChapterBtn.onClick = onCloseChapter;
        leftHintBtn.onClick = rightHintBtn.onClick = onFocusHoliday;
        scroller.moved += onScrollChange;
    }

    protected override void onOpen()
    {
        measure();
        recordAllButtonIndex();
        activeScenario();
        activeFestival();
        checkContent();
        scrollTo(-scrollBoundOffset);
        scroller.ends = ScrollEnd.elastic;
        setCurArea(null);
        (initParamChecked, waitingParamCheck) = (false, true);
        if (initParam is ScenarioFloor floor) centerArea(floor.chapterId);
        checkInitParam();
        sys.listen(ViewEvent.REMOVED, onWindowChange);
        sys.listen(WorldmapEvent.UNSELECT_AREA, unselectArea);
        sys.listen(WorldmapEvent.NEW_CHAPTER, showNewScenario);
    }

    protected override void onClose()
    {
        cancel(checkInitParam);
        clearTween();
        MapMotion.turn(arenaBtn, "float", false);
        MapMotion.turn(guildBtn, "float", false);
    }

    void recordAllButtonIndex() =>
        buttonIndexDict ??= buttonGroup.children.Select(static child => child.get<Button>()).OfType<Button>()
            .ToDictionary(static button => button, static button => button.node.index);

    void activeScenario()
    {
        for (int i = 0; i < areas.Length; i++) areas[i].disabled = !Runtime.scenario.isChapterActive(i + 1);
    }

    void onAreaSelect(int chapterId)
    {
        sys.dispatch(WorldmapEvent.SELECT_AREA, chapterId);
        setCurArea(areas.ElementAtOrDefault(chapterId - 1));
        focusArea(chapterId);
        // It may be dragged past its ends while the chapter covers a side of it.
        scroller.ends = ScrollEnd.free;
    }

    void setCurArea(Button? area)
    {
        if (curArea != null)
        {
            // It has its place below all others again, by which theirs are counted.
            blackLayer.node.index = 0;
            if (buttonIndexDict!.TryGetValue(curArea, out int place)) curArea.node.index = place;
            curArea.selected = false;
            blackLayer.node.active = false;
        }
        curArea = area;
        if (area == null) return;
        area.selected = blackLayer.node.active = true;
        // The area comes to lie over what darkens the others.
        blackLayer.node.index = buttonGroup.children.Count - 1;
        area.node.index = buttonGroup.children.Count - 1;
    }

    void unselectArea()
    {
        scroller.ends = ScrollEnd.elastic;
        setCurArea(null);
    }

    void onCloseChapter()
    {
        clearTween();
        sys.dispatch(WorldmapEvent.CLOSE_CHAPTER);
    }

    /// <summary>What the window was opened for is shown once, after the film of a festival at the latest.</summary>
    void checkInitParam()
    {
        initParamChecked = true;
        if (checkFestivalMovie()) initParam = null;
        if (initParam is ScenarioFloor floor) onAreaSelect(floor.chapterId);
        initParam = null;
    }

    void onWindowChange(ViewBase window)
    {
        if (View.getFirstWindowId() == WINDOW_ID.WORLDUI)
        {
            if (initParamChecked) return;
            waitingParamCheck = true;
            later(afterWindow, checkInitParam);
        }
        else if (waitingParamCheck)
        {
            waitingParamCheck = false;
            cancel(checkInitParam);
        }
    }

    void showNewScenario(int id)
    {
        newScenarioId = id;
        if (id < 1 || id > areas.Length) return;
        centerArea(id);
        MapMotion.play(areas[id - 1], "appear");
        block(true);
        later(revealTime, afterAppear);
    }

    void afterAppear()
    {
        onAreaSelect(newScenarioId);
        block(false);
    }

    public override Box? getGuideRect(GuideStep step)
    {
        switch (step.element)
        {
            case GUIDE_ELEMENT.BTN_FESTIVAL when getFestivalBtn(step.eleParam1) is { } spot:
                centerButton(spot);
                return (Box)spot.node;
            case GUIDE_ELEMENT.BTN_ARENA: return (Box)arenaBtn.node;
            case GUIDE_ELEMENT.BTN_SCENARIO:
                centerArea(step.eleParam1);
                return areas.ElementAtOrDefault(step.eleParam1 - 1)?.node as Box;
            default: return null;
        }
    }
}

/// <summary>Signs on the map move by themselves, besides what they do as buttons.</summary>
static class MapMotion
{
    public static void play(Button button, string trigger)
    {
        foreach (var animator in find(button, trigger)) animator.trigger(trigger);
    }

    public static void turn(Button button, string flag, bool on)
    {
        foreach (var animator in find(button, flag)) animator.setBool(Animator.id(flag), on);
    }

    /// <summary>A motion may change the branch in which it is found.</summary>
    static Animator[] find(Button button, string motion) => [.. button.node.below<Animator>(hidden: true).Where(animator => animator.has(motion))];
}
