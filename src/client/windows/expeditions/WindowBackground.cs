using pb_continuous;
using runtime.continuous;

/// <summary>
/// Battles that go on behind the screen, seen from afar: how far they are, how they went and what they brought. From here the player
/// ends them, goes there, or sends the team out once more.
/// </summary>
public sealed partial class WindowBackground : WindowBase
{
    const float STARTING_DELAY = 1;

    /// <summary>How often a second the lamp of the present wave fills.</summary>
    public float breathSpeed = 1;

    [Part] AreaCurrency currencyArea;
    [Part] Text locationLabel, countLabel, reasonLabel, firstLabel;
    [Part] Image placeImage, bossIcon;
    [Part] Box[] waveObjs;
    [Part] Image[] waveImages;
    [Part] HorizontalGroup waveGroup;
    [Part] DataListVirtual resultList;
    [Part] Button stopBtn, rerunBtn, enterBtn;

    int curWave;
    bool isRunning;
    float timer;

    static Data run => Runtime.continuous;

    protected override void onAwake()
    {
        base.onAwake();
        stopBtn.onClick = onStopClick;
        enterBtn.onClick = onEnterClick;
        rerunBtn.onClick = onRerunClick;
        bindLoot();
    }

    protected override void onOpen()
    {
        passLootConfirmed = energyChecked = false;
        currencyArea.setStyle(CURRENCY_TYPE.ENERGY, CURRENCY_TYPE.GOLD, CURRENCY_TYPE.DIAMOND, CURRENCY_TYPE.NONE);
        updateCurrency();
        lootPage.init(false);
        updateInfo();
        updateProgress();
        updateResult();
        showLoots();
        lootPage.autoScroll();
        sys.listen(LootEvent.STOP_LOOT, onStopLoot);
    }

    protected override void onClose()
    {
        hideLoot();
        sys.dispatch(GameEvent.CHECK_BACKGROUND);
    }

    public void updateCurrency() => currencyArea.update();

    public void updateProgress()
    {
        timer = 0;
        curWave = run.round;
        isRunning = run.stopReason == STOP_REASON.SR_NONE;
        stopBtn.node.active = enterBtn.node.active = waveGroup.node.active = isRunning;
        rerunBtn.node.active = reasonLabel.node.active = !isRunning;
        stopBtn.selected = run.stopReserved;
        stopBtn.label = run.stopReserved ? DBC.text.expedition_go_on : DBC.text.expedition_stop;
        countLabel.text = $"{run.curCount}/{run.maxCount}";
        if (!isRunning) reasonLabel.text = run.ending;
    }

    public void updateResult()
    {
        var info = run.location?.getInfo();
        foreach (var result in run.results)
        {
            result.monsters ??= defaultMonsters;
            if (info != null) ClearTimes.raise(info, result.res);
        }
        resultList.fill(run.results);
        firstLabel.node.active = run.results.Count == 0;
        if (run.results.Count > 0) resultList.scrollTo(run.results.Count - 1);
    }

    protected override void onFrame()
    {
        timer += Time.delta * breathSpeed;
        for (int i = 0; i < waveImages.Length; i++) waveImages[i].fillAmount = i >= curWave ? 0 : i == curWave - 1 && isRunning ? timer % 1 : 1;
    }

    /// <summary>The button changes when the server has heard it.</summary>
    void onStopClick()
    {
        if (stopBtn.selected) stop(false);
        else ask(DBC.text.end_background_alert, Handler.make(stop, true));
    }

    static void stop(bool value) => sys.dispatch(BackgroundEvent.STOP, value);
    static void ask(string content, Handler onYes) => View.confirm(content, onYes);

    public override void Escape()
    {
        if (!hideDetail()) base.Escape();
    }

    /// <summary>While the battles go on it is only a look. When they are over, so are their results.</summary>
    public override void Close()
    {
        if (lootPage.isSelling())
        {
            lootPage.endBatchSell();
            return;
        }
        if (isBlocking) return;
        if (run.stopReason == STOP_REASON.SR_NONE) close();
        else if (lootPage.hasUnclaimedLoot()) ask(DBC.text.close_background_result_alert, Handler.make(clearAndClose));
        else clearAndClose();
    }

    void clearAndClose()
    {
        if (run.stopReason == STOP_REASON.SR_NONE) return;
        sys.dispatch(BackgroundEvent.CLEAR);
        close();
    }

    void onEnterClick()
    {
        if (View.backgroundComp != BACKGROUND_COMPATIBLE.OK) View.open(WINDOW_ID.ALERT, DBC.text.cannot_during_scene);
        else if (LevelManager.curScene == SCENE.BATTLE) View.open(WINDOW_ID.ALERT, DBC.text.cannot_during_battle);
        else if (Setting.user.silentPopup) preEnterBattle();
        else ask(DBC.text.back_background_alert, Handler.make(preEnterBattle));
    }

    /// <summary>The screen darkens before the battle comes.</summary>
    void preEnterBattle()
    {
        if (!isRunning) return;
        block(true);
        View.masker.cover(STARTING_DELAY, doEnterBattle);
    }

    void doEnterBattle()
    {
        block(false);
        if (added && isRunning) sys.dispatch(BackgroundEvent.ENTER);
        else View.masker.opening(STARTING_DELAY);
    }
}
