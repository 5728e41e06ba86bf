using dbc;

/// <summary>What lies over the map: the chosen chapter, the player's energy and buffs, and the chat. The map closes with it.</summary>
public sealed class WindowWorldui : ChatWindow, IGuideAnswers
{
    const double afterWindow = 0.2, revealTime = 1;

    [Part] AreaCurrency currencyArea;
    [Part] Box chapterAnchor;
    [Part] Text titleLabel;
    [Part] DataListVirtual buffList;

    PanelChapter panelChapter = null!;
    bool initParamChecked, waitingParamCheck;
    int newScenarioId;

    protected override void onAwake()
    {
        base.onAwake();
        PrefabUtil.register<PanelChapter>(PREFAB_TYPE.PANEL, "panel_chapter");
        panelChapter = PrefabUtil.get<PanelChapter>()!;
        panelChapter.setAnchor(chapterAnchor);
        panelChapter.onPanelHide = onChapterPanelClosed;
        panelChapter.visible = false;
        currencyArea.types = [CURRENCY_TYPE.ENERGY, CURRENCY_TYPE.GOLD, CURRENCY_TYPE.DIAMOND];
    }

    protected override void onOpen()
    {
        titleLabel.text = DBC.text.world_name;
        initChat();
        updateBuffs();
        updateEnergy();
        (initParamChecked, waitingParamCheck) = (false, true);
        checkInitParam();
        sys.listen(ViewEvent.ADDED, onWindowChange);
        sys.listen(ViewEvent.REMOVED, onWindowChange);
        sys.listen(WorldmapEvent.CLOSE_CHAPTER, closeChapter);
        sys.listen(WorldmapEvent.SELECT_AREA, onAreaSelect);
        sys.listen(DialogEvent.SHOW_DIALOG, closeChapter);
    }

    protected override void onClose()
    {
        cancel(checkInitParam);
        View.close(WINDOW_ID.WORLDMAP);
    }

    /// <summary>First the chapter, then the map.</summary>
    public override void Close()
    {
        if (panelChapter.visible) panelChapter.hide();
        else base.Close();
    }

    protected override void onStackChanged() => showNewChat();

    public void updateEnergy() => currencyArea.update();
    public void refreshChapterList() => panelChapter.updateList();

    public void updateBuffs()
    {
        buffList.fill(Runtime.user.buffCenter.buffs);
    }

    void onAreaSelect(int chapterId)
    {
        if (!DBC.scenarios.TryGetValue(chapterId, out var chapter)) return;
        panelChapter.popup();
        panelChapter.setChapter(chapter);
        titleLabel.text = chapter.name;
    }

    void closeChapter() => panelChapter.hide();

    void onChapterPanelClosed()
    {
        titleLabel.text = DBC.text.world_name;
        checkNewScenario();
        sys.dispatch(WorldmapEvent.UNSELECT_AREA);
    }

    /// <summary>After the last stage of a chapter the next one appears.</summary>
    void checkNewScenario()
    {
        var story = Runtime.scenario;
        if (!isFront() || panelChapter.visible || story.scenarioCleared <= 0) return;
        (newScenarioId, story.scenarioCleared) = (story.scenarioCleared + 1, 0);
        if (DBC.scenarios.ContainsKey(newScenarioId)) gotoNewChapter();
    }

    void gotoNewChapter()
    {
        sys.dispatch(WorldmapEvent.NEW_CHAPTER, newScenarioId);
        block(true);
        later(revealTime, afterAppear);
    }

    void afterAppear()
    {
        panelChapter.newChapterId = newScenarioId;
        onAreaSelect(newScenarioId);
        block(false);
    }

    /// <summary>The map plays the film.</summary>
    static bool checkFestivalMovie() => Runtime.festival?.festivals.Values.Any(WindowWorldmap.hasFilm) == true;

    void checkInitParam()
    {
        initParamChecked = true;
        if (checkFestivalMovie()) (Runtime.scenario.scenarioCleared, initParam) = (0, null);
        if (initParam is ScenarioFloor floor)
        {
            onAreaSelect(floor.chapterId);
            panelChapter.setDifficulty(floor.difficulty);
        }
        initParam = null;
    }

    void onWindowChange(ViewBase window)
    {
        if (isFront())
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

    public bool isChapterOpened(int scenarioId) => panelChapter.visible && panelChapter.getCurScenarioId() == scenarioId;

    public override Box? getGuideRect(GuideStep step)
    {
        if (step.element == GUIDE_ELEMENT.BTN_BACK)
        {
            panelChapter.hide();
            return closeBtn?.node as Box;
        }
        if (step.element is not (GUIDE_ELEMENT.SCENARIO_FLOOR or GUIDE_ELEMENT.SCENARIO_FLOOR_BTN)) return null;
        var row = panelChapter.getFloorRenderer(step.eleParam1);
        return (step.element == GUIDE_ELEMENT.SCENARIO_FLOOR ? row?.node : row?.battleButton.node) as Box;
    }
}
