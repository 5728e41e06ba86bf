/*
 * Runs the monster window: it holds the chosen monster and the current tab, and hands both on to
 * the stage, the lists and five pages. Awaking wires the parts up; opening sets the mode, forgets
 * the last monster and lets the lists choose the top one, which comes back through setCurrent.
 * From there refreshCurrentMonster redraws the stage and those pages whose nodes are active.
 * Changes in the player's data come in through the public methods. Closing puts the pages away and
 * takes back talents and stances that were only tried out.
 */
using commdef;
using dbc;
using runtime.chat;
using runtime.common;
using runtime.monster;
using runtime.relic;
using runtime.rune;

/// <summary>
/// The player's monsters. One of them stands on the stage behind the window, where it can be turned and touched; its pages tell
/// what it can do. The same window shows somebody else's monsters, and those chosen for the real-time arena.
/// </summary>
public sealed class WindowMonster : WindowBase, IGuideAnswers
{
    /// <summary>The pages of a monster.</summary>
    public enum TAB_TYPE { INFO, RELIC, SKILL, TALENT }

    /// <summary>
    /// A row of the sort menu is an index into this array: MonsterLists fills the menu from it and
    /// maps the chosen row back through it.
    /// </summary>
    public MONSTER_SORT[] SORT_TYPES = [MONSTER_SORT.OBTAIN, MONSTER_SORT.GRADE, MONSTER_SORT.SCHOOL, MONSTER_SORT.MONSTER];

    [Part] AreaCurrency currency;
    [Part] AreaTab tabs;
    /// <summary>Hides the stage behind the page of cells.</summary>
    [Part] Image background;
    [Part] MonsterStage stage;
    [Part] MonsterLists lists;
    [Part] Node operateGroup;
    [Part] Button markBtn, shareBtn, reviewBtn;
    [Part] InfoPage infoPage;
    [Part] RunePage runePage;
    [Part] RelicPage relicPage;
    [Part] SkillPage skillPage;
    [Part] TalentTrees talentPage;
    /// <summary>Where the cards of pages stand beside them.</summary>
    [Part] public Node gearPlace, talentAnchor;

    MonsterPage[] pages = [];
    /// <summary>
    /// Kept as a number and cast to TAB_TYPE, so the order of the tab buttons has to follow the
    /// order of that enum.
    /// </summary>
    int curTab;

    public WINDOW_MONSTER_TYPE curWindowType { get; private set; }
    public Monster? curMonster { get; private set; }

    /// <summary>
    /// True for the arena as well. Only a visit to another player hides the operations, skips the
    /// listeners in onOpen and skips the question in Close.
    /// </summary>
    public bool isOwn => curWindowType != WINDOW_MONSTER_TYPE.OTHER_PLAYER;

    protected override void onAwake()
    {
        base.onAwake();
        currency.types = [CURRENCY_TYPE.MOSNTER, CURRENCY_TYPE.GOLD, CURRENCY_TYPE.DIAMOND];
        pages = [infoPage, runePage, relicPage, skillPage, talentPage];
        stage.join(this);
        lists.join(this);
        foreach (var page in pages) page.join(this);
        markBtn.onClick = openMarks;
        shareBtn.onClick = share;
        reviewBtn.onClick = openReviews;
        tabs.onChange = forceSelectTab;
    }

    protected override void onOpen()
    {
        // A missing parameter, or one of another type, means DEFAULT. The mode is set first
        // because applyMode and lists.prepare both depend on it.
        curWindowType = initParam as WINDOW_MONSTER_TYPE? ?? WINDOW_MONSTER_TYPE.DEFAULT;
        // Must be null before lists.prepare, or setCurrent would return early if the top monster
        // were the one already held.
        curMonster = null;
        updateCurrency();
        applyMode();
        tabs.selectIndex = (int)TAB_TYPE.INFO;
        lists.prepare();
        // On a visit nothing can be equipped or learned, so the events below are left unheard.
        if (!isOwn) return;
        sys.listen(RuneEvent.SELECT_EMPTY_SYMBOL, onEmptyRune);
        sys.listen(RelicEvent.SELECT_EMPTY_SLOT, onEmptyRelic);
        sys.listen(ViewEvent.REMOVED, onViewRemoved);
        sys.listen(MonsterEvent.TALENT_LEARN, onLearn);
        sys.listen(MonsterEvent.TALENT_UNLEARN, onUnlearn);
    }

    void onEmptyRune(RUNE_SLOT slot) => runePage.fill(slot);
    void onEmptyRelic(RELIC_SLOT slot) => relicPage.fill(slot);
    void onLearn(TalentVO talent) => talentPage.learn(talent);
    void onUnlearn(TalentVO talent) => talentPage.unlearn(talent);

    void onViewRemoved(object view)
    {
        // The place stays marked while its window of choice is open. release checks for itself
        // that neither the card nor the choice is left before it takes the mark off.
        if (view is WindowRuneequip) runePage.release();
        else if (view is WindowRelicequip) relicPage.release();
    }

    protected override void afterOpen()
    {
        // In the grid the stage is covered, so the model is only asked for in the line layout.
        if (!lists.isGrid) stage.showModel();
    }

    protected override void onClose()
    {
        curMonster = null;
        foreach (var page in pages) page.close();
        sys.dispatch(HallEvent.HIDE_MONSTER);
        if (Runtime.monster?.bag == null) return;
        // Goes through the whole bag and not just the chosen monster, since talents or stances may
        // have been tried on several during one visit. Monsters with a second form go back to
        // stance 0.
        foreach (var monster in Runtime.monster.bag)
        {
            monster.revertTalent();
            if (monster.template.stance != null) monster.setStance(0);
        }
        View.hidePopui();
    }

    public override void Escape()
    {
        // Takes away one layer at a time: an open rune card, then an open relic card, and only
        // with neither open does the base handle the key.
        if (runePage.isCardOpen) runePage.hideCard();
        else if (relicPage.isCardOpen) relicPage.hideCard();
        else base.Escape();
    }

    /// <summary>What was only tried out goes with the window.</summary>
    public override void Close()
    {
        // One monster in the bag with tried talents is enough to ask first; close then runs from
        // the confirmation. The talents themselves are reverted in onClose.
        if (isOwn && Runtime.monster.bag.Any(static monster => monster.isTryingTalents)) View.confirm(DBC.text.unsave_dialog, Handler.make(close));
        else close();
    }

    protected override void onStackChanged()
    {
        // Skipped while the window is hidden or off the stack, because choosing another monster
        // redraws the pages and may send a model to the stage.
        if (added && visiblity) lists.checkCurrent();
    }

    /// <summary>What a visitor may not do cannot be seen.</summary>
    void applyMode()
    {
        operateGroup.active = currency.node.active = isOwn;
        lists.applyMode();
        runePage.applyMode();
        relicPage.applyMode();
    }

    /// <summary>
    /// Which content was opened does not matter: the whole mode is applied again.
    /// </summary>
    public void openContent(DIALOG_OPEN_FUNCTION content) => applyMode();

    public void updateCurrency()
    {
        if (Runtime.user != null && Runtime.monster?.bag != null) currency.update();
    }

    /// <summary>The page of cells needs all the room.</summary>
    public void openStage(bool isOpen)
    {
        // The scenery stays unblocked only with an open stage outside the arena. In RTA the result
        // is true even when isOpen is true.
        blockScenery = !isOpen || curWindowType == WINDOW_MONSTER_TYPE.RTA;
        background.node.active = !isOpen;
        stage.canTouch = isOpen;
        View.checkOverlap();
        if (isOpen) stage.showModel();
        else sys.dispatch(HallEvent.HIDE_MONSTER);
    }

    // Whom it shows, and which page.

    public void setCurrent(Monster monster)
    {
        // Choosing the same monster again changes nothing, so a card that is open stays open.
        if (monster == curMonster) return;
        // Two monsters of the same template keep the talent tag, so they can be compared on it.
        // Coming from no monster, null differs from any id and the tag starts at 0.
        if (monster.templateId != curMonster?.templateId) talentPage.curMonsterTag = 0;
        curMonster = monster;
        if (!lists.isGrid) stage.showModel();
        // Closing hides the cards before the refresh, which would otherwise redraw a visible card
        // with the old piece for the new monster.
        foreach (var page in pages) page.close();
        refreshCurrentMonster();
    }

    /// <summary>
    /// Redraws even when the tab is already the current one. The tab bar calls it for each change
    /// too.
    /// </summary>
    public void forceSelectTab(int tab)
    {
        curTab = tab;
        refreshTab();
    }

    void refreshTab()
    {
        var tab = (TAB_TYPE)curTab;
        // INFO and RELIC share this page; only what stands with it differs, runes for INFO and
        // relics for RELIC.
        infoPage.node.active = tab is TAB_TYPE.INFO or TAB_TYPE.RELIC;
        runePage.node.active = tab == TAB_TYPE.INFO;
        relicPage.node.active = tab == TAB_TYPE.RELIC;
        skillPage.node.active = tab == TAB_TYPE.SKILL;
        talentPage.node.active = tab == TAB_TYPE.TALENT;
        // Runs after the flags above are set, since they decide which pages have been left and
        // must put their cards away.
        foreach (var page in pages)
            if (!page.node.active) page.close();
        refreshCurrentMonster();
    }

    public void refreshCurrentMonster()
    {
        // The pages read curMonster as not null in their refresh, so this check has to stay in
        // front of them.
        if (curMonster == null) return;
        stage.refresh(curMonster);
        foreach (var page in pages)
            if (page.node.active) page.refresh();
    }

    /// <summary>
    /// The cells are updated for whichever monster changed, the stage and the pages only if it is
    /// the one shown.
    /// </summary>
    public void updateMonster(Monster monster)
    {
        lists.update(monster);
        if (monster == curMonster) refreshCurrentMonster();
    }

    public void refreshGrid() => lists.refreshGrid();
    /// <summary>
    /// The argument is not looked at: an open card is redrawn whichever rune changed.
    /// </summary>
    public void updateRune(Rune rune) => runePage.refreshCard();
    public void removeRune(int runeId) => runePage.remove(runeId);
    public void runeUnequiped() => runePage.hideCard();
    /// <summary>
    /// Equipping also closes the window of choice, while unequipping only hides the card.
    /// </summary>
    public void runeEquiped() => runePage.close();
    public void updateRelic(Relic relic) => relicPage.refreshCard();
    public void removeRelic(int relicId) => relicPage.remove(relicId);
    public void relicUnequiped() => relicPage.hideCard();
    public void relicEquiped() => relicPage.close();

    void openMarks()
    {
        if (curMonster != null) View.open(WINDOW_ID.MONSTERMARK, curMonster);
    }

    void openReviews()
    {
        if (curMonster != null) View.open(WINDOW_ID.REVIEW, curMonster.templateId);
    }

    void share()
    {
        if (curMonster != null) View.open(WINDOW_ID.SHARE, ChatShareData.of(curMonster));
    }

    // What others ask.

    public int getCurMonster() => curMonster?.id ?? 0;
    public bool isSelectedMonster(int templateId) => curMonster?.templateId == templateId;
    public bool wasRuneDetailOpened() => runePage.runeDetailWasOpened;
    public override int getTabIndex() => curTab;

    /// <summary>
    /// What is not matched here goes to the rune page, which answers null for elements it does not
    /// know. A node that is not a Box becomes null as well.
    /// </summary>
    public override Box? getGuideRect(GuideStep step) => (step.element switch
    {
        GUIDE_ELEMENT.BTN_CLOSE => closeBtn?.node,
        GUIDE_ELEMENT.SLOT_MONSTER => lists.findCell(GuideManager.curMonster),
        GUIDE_ELEMENT.BTN_TAB => tabs.getTabBtn(step.eleParam1)?.node,
        _ => runePage.getGuideRect(step),
    }) as Box;
}
