using runtime.monster;
using runtime.summon;

/// <summary>
/// Reads ten scrolls, one after the other, and gathers who came. In a hurry, only good monsters still get their show.
/// </summary>
public sealed class WindowFissionx : SummonStage
{
    const int most = 10, perfectStar = 4;
    const double backDelay = 0.5, completeDelay = 1;

    /// <summary>Seconds between a result and the next scroll.</summary>
    public float summonInterval = 0.4f;

    [Part] Node effectArea, listArea;
    [Part] Button quickBtn, exitBtn;
    [Part] DataListVirtual monsterGrid;

    int scrollId, summonedTimes;
    bool firstSent, hasNewMonster, isQuickMode;
    readonly List<SummonResult> _resultList = [];
    readonly List<Monster> _monsterList = [];

    SummonResult? last => _resultList.LastOrDefault();
    protected override BlessingPick? offer => last?.blessing;

    protected override void onAwake()
    {
        base.onAwake();
        monsterGrid.registerDeco([ITEM_DECORATER.HIGHLIGHT]);
        skipBtn.onClick = hurry;
        quickBtn.onClick = onQuickClick;
        exitBtn.onClick = onExitClick;
        doneBtn.onClick = onContinueClick;
    }

    protected override void onOpen()
    {
        base.onOpen();
        (scrollId, summonedTimes) = (initParam as int? ?? 0, 0);
        firstSent = false;
        hasNewMonster = false;
        isQuickMode = false;
        _resultList.Clear();
        _monsterList.Clear();
        effectArea.active = true;
        sys.listen(SummonEvent.SHOW_MONSTER, gotoDisplay);
        sys.listen(SummonEvent.ANIM_END, onMonsterShown);
        goOn();
    }

    protected override void onClose()
    {
        foreach (var call in (Action[])[summonNext, delayBackToEffect, showSkipButton, showQuickButton, changeCompletePhase]) cancel(call);
        _resultList.Clear();
        _monsterList.Clear();
        base.onClose();
    }

    protected override void hideAll()
    {
        base.hideAll();
        quickBtn.node.active = exitBtn.node.active = listArea.active = effectArea.active = false;
    }

    void goOn()
    {
        cancel(summonNext);
        later(summonInterval, summonNext);
    }

    void summonNext()
    {
        if (Runtime.summon.getScrollCount(scrollId) < 1 || summonedTimes >= most)
        {
            onTotalComplete();
            return;
        }
        summonedTimes++;
        setFMODSkip(false);
        sys.dispatch(SummonEvent.SUMMON_SCROLL, scrollId, commdef.SCHOOL.SCH_ALONE);
    }

    static bool isPerfect(Monster monster) => monster.template.defaultStar >= perfectStar;

    public void addMonster(Monster monster)
    {
        _resultList.Add(new(monster));
        _monsterList.Add(monster);
        if (!isQuickMode) hasNewMonster = true;
        else if (isPerfect(monster)) later(backDelay, delayBackToEffect);
        else reshowLastMonster();
    }

    public void addBlessing(BlessingPick pick)
    {
        _resultList.Add(new(pick));
        if (isQuickMode) later(backDelay, delayBackToEffect);
        else hasNewMonster = true;
    }

    void delayBackToEffect()
    {
        hasNewMonster = true;
        effectArea.active = true;
        listArea.active = false;
        blessingObj.active = false;
    }

    protected override void onFrame()
    {
        base.onFrame();
        if (!hasNewMonster || !SceneChara.ready) return;
        hasNewMonster = false;
        play(last!);
        firstSent = true;
    }

    /// <summary>The first one always gets a show.</summary>
    void play(SummonResult result)
    {
        if (result.blessing != null) sys.dispatch(SummonEvent.SUMMON_BLESSING, result.blessing);
        else if (isPerfect(result.monster!)) sys.dispatch(SummonEvent.SUMMON_PERFECT, result.monster);
        else
        {
            sys.dispatch(firstSent ? SummonEvent.SUMMON_DIRECTLY : SummonEvent.SUMMON_NORMAL, result.monster);
            later(firstSent ? 0 : beginDelay, showQuickButton);
            return;
        }
        later(beginDelay, showSkipButton);
    }

    void showSkipButton() => (quickBtn.node.active, skipBtn.node.active) = (false, true);
    void showQuickButton() => (quickBtn.node.active, skipBtn.node.active) = (!isQuickMode, false);

    void gotoDisplay()
    {
        cancel(showSkipButton);
        skipBtn.node.active = false;
    }

    void onMonsterShown()
    {
        if (last is not { } result) return;
        if (result.blessing != null)
        {
            listArea.active = effectArea.active = false;
            showOffer(result.blessing);
            return;
        }
        effectArea.active = true;
        if (isPerfect(result.monster!)) showInfo(result.monster!);
        else goOn();
    }

    void showInfo(Monster monster)
    {
        effectArea.active = true;
        quickBtn.node.active = false;
        showMonster(monster);
        cancel(changeCompletePhase);
        later(completeDelay, changeCompletePhase);
    }

    void changeCompletePhase() => (skipBtn.node.active, doneBtn.node.active) = (false, true);

    void onContinueClick()
    {
        doneBtn.node.active = skipBtn.node.active = reviewBtn.node.active = modelToucher.node.active = infoRect.node.active = false;
        sys.dispatch(SummonEvent.CAMERA_CENTER);
        if (isQuickMode)
        {
            showGridArea();
            reshowLastMonster();
        }
        else goOn();
    }

    void onQuickClick()
    {
        isQuickMode = true;
        quickBtn.node.active = false;
        sys.dispatch(SummonEvent.COMPLETE_ANIM);
        setFMODSkip(true);
        showGridArea();
        reshowLastMonster();
    }

    void reshowLastMonster()
    {
        if (!isQuickMode) return;
        showGrid();
        if (_monsterList.Count > 0) monsterGrid.trigger(_monsterList[^1], Trigger.Show);
        goOn();
    }

    void showGridArea()
    {
        (listArea.active, effectArea.active) = (true, false);
        cancel(showSkipButton);
        sys.dispatch(HallEvent.HIDE_MONSTER);
        showGrid();
    }

    void showGrid()
    {
        monsterGrid.datas = [.. _monsterList];
        foreach (var monster in _monsterList) monsterGrid.decorate(monster, ITEM_DECORATER.HIGHLIGHT, isPerfect(monster));
        monsterGrid.refresh();
    }

    void onTotalComplete()
    {
        if (infoRect is { node.active: true, isPlayEnd: false })
        {
            infoRect.directlyComplete();
            return;
        }
        cancel(showQuickButton);
        (quickBtn.node.active, exitBtn.node.active) = (false, true);
        showGridArea();
    }

    void onExitClick()
    {
        sys.dispatch(SummonEvent.CAMERA_SIDE);
        close();
    }

    public override void Escape()
    {
        if (exitBtn.node.active) onExitClick();
        else if (doneBtn.node.active) onContinueClick();
        else if (skipBtn.node.active) hurry();
    }

    /// <summary>The next offer starts without a choice.</summary>
    protected override void choose(Monster monster)
    {
        base.choose(monster);
        selectedMonster = null;
    }

    public void blessingPick(int index)
    {
        if (offer is not { } pick) return;
        _monsterList.Add(pick.monsters[index]);
        showInfo(pick.monsters[index]);
    }
}
