/*
 * Runs the life of the forge window around two fields, the rune being worked on and the current
 * tab. onAwake wires the controls, onOpen picks the rune and resets the controls, and onClose
 * drops the rune and reports waiting loot as dealt with. onTabSelect moves the one rune display
 * between the power-up and the stone layouts and has the chosen tab drawn. Results of an attempt
 * are checked when the animation reaches its key frame, through onKeyFrame.
 */
using commdef;
using dbc;
using runtime.chat;
using runtime.common;
using runtime.rune;

/// <summary>
/// The forge: makes one rune stronger, level by level, and changes its values with stones. The window is opened with the rune,
/// or shows the one that was chosen among the loot.
/// </summary>
public sealed partial class WindowReinforce : ChatWindow, IGuideAnswers
{
    /// <summary>
    /// The numbers double as tab positions: onTabSelect casts an index to this type and updateTabs
    /// casts back. Reordering the members therefore means reordering the tabs, and POWER_UP must
    /// stay 0, which onOpen selects.
    /// </summary>
    public enum TAB_TYPE { POWER_UP, CONVERT, AMPLIFY, RESET, REFORGE }

    [Part] AreaTab tabArea;
    [Part] AreaCurrency currencyArea;
    [Part] Button helpBtn;
    [Part] AnimListener animListener;
    [Part] Animator bgAnimator, runeAnimator;
    [Part] Node powerupBgGroup, grindBgGroup, runeGroup, powerupRuneContainer, grindRuneContainer;
    [Part] RuneSymbol runeSymbol;
    [Part] CountBar runeStar;

    Rune? curRune;
    TAB_TYPE curTab;

    protected override void onAwake()
    {
        base.onAwake();
        tabArea.onChange = onTabSelect;
        helpBtn.onClick = onShowHelp;
        animListener.onKeyFrame = onKeyFrame;
        bindPowerup();
        bindStones();
    }

    protected override void onOpen()
    {
        // The looted rune is asked for only if initParam is null. A parameter of another type
        // leaves curRune as it was, which is null after onClose.
        if ((initParam ?? Runtime.rune.lootedRune) is Rune rune) curRune = rune;
        initChat();
        updateTabs();
        block(false);
        sellBtn.node.active = false;
        reforgePanel!.visible = false;
        checkQuickBtn();
        powerupLevelList.fill([.. LEVEL_ARRAY.Select(static level => (object)level)]);
        // A saved level that is not in LEVEL_ARRAY gives -1.
        powerupLevelList.setSelectIndexMute(Array.IndexOf(LEVEL_ARRAY, Setting.user.quickLevel));
        tabArea.selectIndex = 0;
        currencyArea.update();
        sys.listen(RuneEvent.INFUSE_COMPLETE, checkInfusePreview);
    }

    protected override void onClose()
    {
        View.hidePopui();
        poweruping = false;
        // Must run before curRune is cleared, since the previews are found through its attributes;
        // without a rune the loop runs zero times.
        foreach (var attr in curRune?.subAttrs ?? []) clearPreview(attr);
        curRune = null;
        interrupted = null;
        if (Runtime.rune?.lootedRune == null) return;
        // Cleared before the event goes out, so that whoever handles LOOTED no longer finds the
        // rune here.
        Runtime.rune.lootedRune = null;
        sys.dispatch(LootNotification.LOOTED);
    }

    /// <summary>
    /// While the reforge panel is visible it takes the key, and the window itself stays.
    /// </summary>
    public override void Escape()
    {
        if (reforgePanel!.visible) reforgePanel.hide();
        else base.Escape();
    }

    /// <summary>Runes of low quality take no stones of some kinds.</summary>
    void updateTabs()
    {
        // Without a rune there is no quality to look up, so the tabs stay as they are.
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
        // An index with no tab behind it, such as -1 or 5, changes nothing, and curTab stays
        // valid.
        if (!Enum.IsDefined((TAB_TYPE)index)) return;
        curTab = (TAB_TYPE)index;
        bool isPowerup = curTab == TAB_TYPE.POWER_UP;
        (powerupBgGroup.active, grindBgGroup.active) = (isPowerup, !isPowerup);
        // Both layouts share this one node, so it changes parent and then goes back to the origin
        // of its new container.
        runeGroup.setParent(isPowerup ? powerupRuneContainer : grindRuneContainer);
        runeGroup.localPosition = default;
        stopBtn.node.active = false;
        if (isPowerup)
        {
            refreshPowerup();
            autoBtn.node.active = true;
        }
        else showStoneTab();
    }

    void showRune(Rune rune)
    {
        runeSymbol.setRune(rune);
        runeStar.count = rune.star;
    }

    static (string text, Color color) nameOf(RUNE_QUALITY quality) => (DBC.getDefname(DEFNAMES.RUNE_QUALITY, quality), Config.color.runeLights[(int)quality]);

    /// <summary>How much it costs, in red if the player has less.</summary>
    static bool showCost(Text label, int cost)
    {
        // Having exactly the price is enough: with 500 gold a cost of 500 stays white and gives
        // false, 501 turns red and gives true.
        bool isShort = Runtime.user.gold < cost;
        (label.text, label.color) = (strutil.grouped(cost), isShort ? Config.color.red : Config.color.white);
        return isShort;
    }

    public void updateCost()
    {
        currencyArea.update();
        if (curTab == TAB_TYPE.POWER_UP) checkPowerupCost(true);
        else checkGrindCost();
    }

    public void removeRune(int runeId)
    {
        // With no rune the comparison is null against a number, which is false, so nothing closes.
        if (curRune?.id == runeId) close();
    }

    void onKeyFrame(string key)
    {
        // A key frame can still arrive when the rune is gone, and there is no result to check
        // then.
        if (curRune == null) return;
        if (key == KEY_FRAME.powerupComplete) checkPowerup();
        else if (key == KEY_FRAME.grindComplete) checkGrind();
    }

    protected override void onStackChanged() => showNewChat();

    void onShowHelp()
    {
        var ids = DBC.clientConstants;
        // CONVERT and AMPLIFY fall through to the last case and share one section.
        var (page, section) = curTab switch
        {
            TAB_TYPE.POWER_UP => (ids.runeHelpId, ids.powerupHelpSubid),
            TAB_TYPE.RESET => (ids.stoneHelpId, ids.resetHelpSubid),
            TAB_TYPE.REFORGE => (ids.stoneHelpId, ids.reforgeHelpSubid),
            _ => (ids.stoneHelpId, ids.convertAmplifyHelpSubid),
        };
        View.open(WINDOW_ID.HELPCONT, new GameSubhelpData { data = DBC.knowledgeHelps[page], subHelpId = section });
    }

    void onMarkClick() => View.open(WINDOW_ID.GEARMARK, curRune);

    void onShareClick()
    {
        if (curRune != null) View.open(WINDOW_ID.SHARE, ChatShareData.of(curRune));
    }

    // What the tutorial asks.

    public bool getIsProcessing() => isBlocking;
    /// <summary>
    /// False while the window is blocked, even if the level is already reached, so the tutorial
    /// goes on only after the block ends.
    /// </summary>
    public bool isPowerupLevelGE(int level) => curRune != null && !isBlocking && curRune.level >= level;

    public override Box? getGuideRect(GuideStep step) => (Box?)(step.element switch
    {
        GUIDE_ELEMENT.BTN_CLOSE => closeBtn?.node,
        GUIDE_ELEMENT.BTN_POWER_UP => powerupBtn.node,
        GUIDE_ELEMENT.RUNE_LEVEL => levelLabel.node,
        GUIDE_ELEMENT.BTN_POWER_UP_REPEAT => autoBtn.node,
        GUIDE_ELEMENT.RUNE_STAR => runeStar.node,
        _ => null,
    });
}
