using commdef;
using dbc;
using pb_rune;
using runtime.common;
using runtime.rune;
using Rune = runtime.rune.Rune;

/// <summary>
/// The forge: makes one rune stronger, level by level, and changes its values with stones. The window is opened with the rune,
/// or shows the one that was chosen among the loot. It plays the lights around it; the pages say what is done, and what has come of it.
/// </summary>
public sealed class WindowReinforce : ChatWindow, IGuideAnswers
{
    public enum TAB_TYPE { POWER_UP, CONVERT, AMPLIFY, RESET, REFORGE }

    /// <summary>Where a run may end.</summary>
    public static readonly RUNE_KEY_LEVEL[] LEVEL_ARRAY = Enum.GetValues<RUNE_KEY_LEVEL>();

    [Part] AreaTab tabArea;
    [Part] AreaCurrency currencyArea;
    [Part] Button helpBtn;
    [Part] AnimListener animListener;
    [Part] Animator bgAnimator, runeAnimator;
    [Part] Node runeGroup, powerupRuneContainer, grindRuneContainer;
    [Part] RuneSymbol runeSymbol;
    [Part] CountBar runeStar;
    [Part] Image powerupRuneLightBody;
    [Part] LevelPage levelPage;
    [Part] StonePage stonePage;
    /// <summary>Within reach while everything else has to wait.</summary>
    [Part] public Button stopBtn;

    public Rune? curRune { get; private set; }
    public TAB_TYPE curTab { get; private set; }
    public ReforgeChoice choice { get; private set; } = null!;

    ForgePage page => curTab == TAB_TYPE.POWER_UP ? levelPage : stonePage;

    protected override void onAwake()
    {
        base.onAwake();
        choice = new(this);
        levelPage.join(this);
        stonePage.join(this);
        tabArea.onChange = onTabSelect;
        helpBtn.onClick = onShowHelp;
        animListener.onKeyFrame = onKeyFrame;
    }

    protected override void onOpen()
    {
        if ((initParam ?? Runtime.rune.lootedRune) is Rune rune) curRune = rune;
        initChat();
        updateTabs();
        block(false);
        levelPage.prepare();
        tabArea.selectIndex = 0;
        currencyArea.update();
        sys.listen(RuneEvent.INFUSE_COMPLETE, onInfuseComplete);
    }

    protected override void afterOpen() => choice.offer();

    protected override void onClose()
    {
        View.hidePopui();
        levelPage.stop();
        foreach (var attr in curRune?.subAttrs ?? []) InfuseWork.clearPreview(attr);
        curRune = null;
        choice.forget();
        if (Runtime.rune?.lootedRune == null) return;
        Runtime.rune.lootedRune = null;
        sys.dispatch(LootNotification.LOOTED);
    }

    public override void Escape()
    {
        if (choice.isOpen) choice.leave();
        else base.Escape();
    }

    // Which rune, and which page of it.

    public void turnTo(Rune rune, TAB_TYPE tab)
    {
        curRune = rune;
        updateTabs();
        tabArea.selectIndex = (int)tab;
    }

    /// <summary>Runes of low quality take no stones of some kinds.</summary>
    public void updateTabs()
    {
        if (curRune is not { } rune) return;
        var limits = DBC.runeQualities[rune.quality];
        tabArea.hideIndexes((limits.reforgeLimit, limits.resetLimit) switch
        {
            (0, 0) => [(int)TAB_TYPE.REFORGE, (int)TAB_TYPE.RESET],
            (0, > 0) => [(int)TAB_TYPE.RESET],
            ( > 0, 0) => [(int)TAB_TYPE.REFORGE],
            _ => [],
        });
    }

    void onTabSelect(int index)
    {
        if (!Enum.IsDefined((TAB_TYPE)index)) return;
        curTab = (TAB_TYPE)index;
        levelPage.node.active = page == levelPage;
        stonePage.node.active = page == stonePage;
        runeGroup.setParent(page == levelPage ? powerupRuneContainer : grindRuneContainer);
        runeGroup.localPosition = default;
        levelPage.stop();
        page.refresh();
    }

    public void showRune(Rune rune)
    {
        runeSymbol.setRune(rune);
        runeStar.count = rune.star;
        powerupRuneLightBody.sprite = Atlas.symbol?.get($"mask_rune_stone_{(int)rune.slot}");
    }

    public void removeRune(int runeId)
    {
        if (curRune?.id == runeId) close();
    }

    public void updateCost()
    {
        currencyArea.update();
        page.checkCost();
    }

    public void updateMark() => levelPage.updateMark();

    // The answers. Each is shown when the lights have played, and until then nothing can be touched.

    public void showPowerupResult(bool success, int[] attrIndexes)
    {
        levelPage.keepResult(success, attrIndexes);
        bgAnimator.trigger("grow");
        bgAnimator.trigger(success ? "success" : "fail");
    }

    public void startAmplify(S_AMPLIFY reply)
    {
        stonePage.infuseWork.amplifyResult = reply;
        startReset();
    }

    public void startConvert(S_CONVERT reply)
    {
        stonePage.infuseWork.convertResult = reply;
        startReset();
    }

    public void startReforge(PendingReforge pending)
    {
        choice.keepResult(pending);
        startReset();
    }

    public void startReset()
    {
        block(true);
        bgAnimator.trigger("grind");
    }

    void onKeyFrame(string key)
    {
        if (curRune == null) return;
        if (key == KEY_FRAME.powerupComplete) levelPage.checkPowerup();
        else if (key == KEY_FRAME.grindComplete) stonePage.checkGrind();
    }

    public void celebrate() => runeAnimator.trigger("success");

    public void confirmReforge()
    {
        choice.leave();
        page.refresh();
    }

    void onInfuseComplete() => stonePage.infuseWork.checkInfusePreview();

    protected override void onStackChanged() => showNewChat();

    void onShowHelp()
    {
        var ids = DBC.clientConstants;
        var (page, section) = curTab switch
        {
            TAB_TYPE.POWER_UP => (ids.runeHelpId, ids.powerupHelpSubid),
            TAB_TYPE.RESET => (ids.stoneHelpId, ids.resetHelpSubid),
            TAB_TYPE.REFORGE => (ids.stoneHelpId, ids.reforgeHelpSubid),
            _ => (ids.stoneHelpId, ids.convertAmplifyHelpSubid),
        };
        View.open(WINDOW_ID.HELPCONT, new GameSubhelpData { data = DBC.knowledgeHelps[page], subHelpId = section });
    }

    // Templates may ask for these.

    public void showArtiPowerupResult()
    {
        bgAnimator.trigger("grow");
        bgAnimator.trigger("success");
    }

    public void doAmplify() => stonePage.infuseWork.doAmplify();
    public void doConvert() => stonePage.infuseWork.doConvert();
    public void resetInfuse() => stonePage.resetInfuse();
    public void onReforgeDisableClick() => promptQuality(DBC.text.reforge_disable_prompt);
    public void onReprefixDisableClick() => promptQuality(DBC.text.reprefix_disable_prompt);
    public void onResetDisableClick() => promptQuality(DBC.text.reset_disable_prompt);

    static void promptQuality(string text)
    {
        var least = DBC.runeConstants.gemQualityMin;
        View.prompt(strutil.param(text, strutil.warp(DBC.getDefname(DEFNAMES.RUNE_QUALITY, least), Config.color.qualities[(int)least])));
    }

    // What the tutorial asks.

    public bool getIsProcessing() => isBlocking;
    public bool isPowerupLevelGE(int level) => curRune != null && !isBlocking && curRune.level >= level;

    public override Box? getGuideRect(GuideStep step) => step.element switch
    {
        GUIDE_ELEMENT.BTN_CLOSE => (Box?)closeBtn?.node,
        GUIDE_ELEMENT.RUNE_STAR => (Box)runeStar.node,
        _ => levelPage.getGuideRect(step.element),
    };
}
