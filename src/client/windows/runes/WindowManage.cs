/*
 * Runs the window that changes one monster's gear, with one GearTrial for runes and one for
 * relics. onAwake builds them, onOpen shows a page and opens the filters, and setMonster begins
 * both trials for the chosen monster. A piece tried on goes through tryOn into its trial, after
 * which refreshPlan works out attributes, affixes and cost over both. doApply sends the changed
 * ids, and the answers come back through onApplied. Where runes and relics need the same handling,
 * a pair of short methods hands its trial to a shared one.
 */
using commdef;
using runtime.common;
using runtime.monster;
using runtime.relic;
using runtime.rune;

/// <summary>
/// Changes all that one monster wears. The player tries things on beside what the monster has now, sees what that would do and
/// cost, and only then has it done, in one go.
/// </summary>
public sealed partial class WindowManage : ChatWindow
{
    /// <summary>Whose gear is being changed. Cells mark what this monster wears, and show who wears the rest.</summary>
    public static int managedMonsterId;
    /// <summary>The next opening begins with the relics.</summary>
    public static bool defaultRelic;

    [Part] Image background, monsterIcon, attributeIcon;
    [Part] AreaCurrency currency;
    [Part] Button runeBtn, relicBtn, planBtn, monsterBtn, otherMonsterBtn, applyBtn;
    [Part] ToggleButton attrBtn;
    [Part] RuneFilters runeFilters;
    [Part] RelicFilters relicFilters;
    [Part] Node runelistGroup, runesetGroup, relicGroup, planFilters, attrGroup, affixGroup, runeSlotGroup, relicSlotGroup, leftPlace, rightPlace;
    [Part] Node relicEnableObj, relicDisableObj, relicEmpty;
    [Part] ScrollView runeScroller, relicScroller;
    [Part] Text levelLabel, monsterName, costLabel, beforeSetLabel, afterSetLabel, runeEmptyLabel, relicEmptyLabel;
    [Part] Button beforeSetButton, afterSetButton;
    [Part] StarBar starBar;
    [Part] DataListVirtual attr1List, attr2List, attr3List, beforeList, afterList, runeList, beforeRelicList, afterRelicList, relicList;
    [Part] DataList affixList;

    GearTrial runes, relics;
    Monster? curMonster;
    /// <summary>
    /// The sum as of the last refreshRemovalCost. The dialog and doApply use it without reckoning
    /// again, so a change to a trial has to be followed by refreshPlan.
    /// </summary>
    int curCost;

    GearTrial[] trials => [runes, relics];
    /// <summary>
    /// Built anew on each read. OfType drops empty places, so a slot without a planned rune has no
    /// key here. Two planned runes with the same slot would make ToDictionary throw.
    /// </summary>
    Dictionary<RUNE_SLOT, Rune?> newRunes => runes.planned.OfType<Rune>().ToDictionary(static rune => rune.slot, Rune? (rune) => rune);
    Dictionary<RELIC_SLOT, Relic?> newRelics => relics.planned.OfType<Relic>().ToDictionary(static relic => relic.slot, Relic? (relic) => relic);

    protected override void onAwake()
    {
        base.onAwake();
        currency.types = [CURRENCY_TYPE.RUNE_SLOT, CURRENCY_TYPE.GOLD, CURRENCY_TYPE.DIAMOND];
        blockScenery = background.node.active = true;
        runeBtn.onClick = showRunelistGroup;
        relicBtn.onClick = showRelicGroup;
        planBtn.onClick = showRunesetGroup;
        attrBtn.onClick = changeAttrInfo;
        monsterBtn.onClick = showMonsterList;
        otherMonsterBtn.onClick = showOtherMonster;
        applyBtn.onClick = onApplyClick;
        // Gives the player the reason when the button is clicked while disabled, which is the case
        // as long as nothing has changed.
        applyBtn.onDisableClick = static () => View.prompt(DBC.text.manage_unchanged);
        (runeFilters.onChange, relicFilters.onChange) = (onFilterChange, onFilterChange);
        // The function passed first is what ties a trial to one kind of gear: it picks that kind
        // from a monster. The lists and filters must be there by now, as they are handed over
        // here.
        runes = new(static monster => monster.runes.Values, runeFilters, beforeList, afterList, runeList, runeEmptyLabel,
            PanelBase.create<PanelRune>("panel_rune", leftPlace), PanelBase.create<PanelRune>("panel_rune", rightPlace));
        relics = new(static monster => monster.relics.Values, relicFilters, beforeRelicList, afterRelicList, relicList, relicEmptyLabel,
            PanelBase.create<PanelRelic>("panel_relic", leftPlace), PanelBase.create<PanelRelic>("panel_relic", rightPlace));
        foreach (var trial in trials) trial.bind();
        bindPlans();
    }

    protected override void onOpen()
    {
        if (defaultRelic) showRelicGroup();
        else showRunelistGroup();
        initChat();
        updateCurrency();
        // Null when the window was opened without a monster. The filters get it before they open,
        // since setMonster comes later.
        relicFilters.monster = initParam as Monster;
        runeFilters.open();
        relicFilters.open();
        // Comes after the filters have been opened, because it refreshes both bags, and these go
        // through the filters.
        if (initParam is Monster monster) setMonster(monster);
        refreshPlans();
        scrollTop();
        sys.listen(RuneEvent.REFRESH_PLANS, refreshPlans);
        sys.listen(RuneEvent.EQUIP_TMP, onEquipTmp);
        sys.listen(RuneEvent.UNEQUIP_TMP, onUnequipTmp);
        sys.listen(RelicEvent.EQUIP_TMP, onEquipTmpRelic);
        sys.listen(RelicEvent.UNEQUIP_TMP, onUnequipTmpRelic);
    }

    protected override void afterOpen() => runeFilters.updateRuneCount();

    void onFilterChange()
    {
        // Both filters report here without saying which one changed, so both bags are refreshed.
        foreach (var trial in trials) trial.refreshBag();
        scrollTop();
    }

    protected override void onClose()
    {
        View.hidePopui();
        foreach (var trial in trials) trial.end();
        // The mark lies on the monster's own data and would outlast the window, so it has to be
        // taken back before curMonster is let go.
        curMonster?.getManageData().isChecked = false;
        curMonster = null;
        // Without this each later opening would begin with the relics too.
        defaultRelic = false;
    }

    void hidePanels()
    {
        foreach (var trial in trials) trial.hideCards();
    }

    public override void Escape()
    {
        // One press undoes one layer: first an open card, then a popup, and last the window
        // itself, which goes through Close and so may still ask about unsaved changes.
        if (trials.Any(static trial => trial.showsCard)) hidePanels();
        else if (View.isPoping) View.hidePopui();
        else Close();
    }

    public override void Close()
    {
        // With changes that were not applied, the window closes only from the answer to the
        // dialog.
        if (isChanged) View.confirm(DBC.text.unsave_dialog, Handler.make(close));
        else close();
    }

    public void updateCurrency() => currency.update();

    // The monster.

    /// <summary>What was planned for another one is forgotten.</summary>
    void setMonster(Monster monster)
    {
        // The same monster is passed again after an apply. Its mark and the filter are right
        // already then, but the trials still have to begin anew from what it wears now.
        if (monster != curMonster)
        {
            curMonster?.getManageData().isChecked = false;
            curMonster = monster;
            monster.getManageData().isChecked = true;
            relicFilters.monster = monster;
        }
        foreach (var trial in trials) trial.begin(monster);
        refreshMonster();
    }

    void refreshMonster()
    {
        if (curMonster is not { } monster) return;
        // Set before the lists are refreshed below, because their cells go by it to mark what this
        // monster wears.
        managedMonsterId = monster.id;
        monsterIcon.sprite = Atlas.chara?.get(monster.template.display);
        attributeIcon.sprite = Config.sprite.getSchoolIcon(monster.template.school);
        (monsterName.text, levelLabel.text) = (monster.name, monster.level.ToString(System.Globalization.CultureInfo.InvariantCulture));
        starBar.setStar(monster.star, monster.talentStar);
        // Decides which of the two relic views is seen. If 5 stars were required, a monster with 4
        // would get the disabled one.
        bool hasRelics = monster.star >= DBC.relicConstants.equipRequireStar;
        (relicEnableObj.active, relicDisableObj.active) = (hasRelics, !hasRelics);
        refreshPlan();
        foreach (var trial in trials)
        {
            trial.refresh();
            trial.refreshBag();
        }
    }

    public void updateMonster(Monster monster)
    {
        // For another monster nothing is done, as the attributes shown are those of curMonster.
        if (monster == curMonster) refreshPlan();
    }

    /// <summary>What the monster would be like, and what that would cost.</summary>
    void refreshPlan()
    {
        refreshAttr();
        refreshAffix();
        refreshRemovalCost();
    }

    void refreshAttr()
    {
        if (curMonster is not { } monster) return;
        // Reckoned from the planned gear, not the worn one, with the tech part added. The same sum
        // goes to all three lists, so they agree on what the plan would do.
        var change = MonsterHelper.calcAddonAttr(monster, newRunes, newRelics) + MonsterHelper.calcTechAttr(monster);
        var team = module.support.TeamBuilder.getTeam(monster, MONPLACE.PREPARE);
        attr1List.fill(MonsterHelper.getMainAttrs(monster, team, change));
        attr2List.fill(MonsterHelper.getSub1Attrs(monster, false, team, change));
        attr3List.fill(MonsterHelper.getSub2Attrs(monster, false, team, change));
        // The worn runes give the sets of the before side, the planned ones those of the after
        // side.
        applySetEffects(monster.runes, beforeSetLabel, beforeSetButton);
        applySetEffects(newRunes, afterSetLabel, afterSetButton);
    }

    /// <summary>
    /// Shows the active sets of one side. With none the label says so, the button is disabled and
    /// the tooltip is null; otherwise the names are joined in the label and the tooltip explains
    /// each set on its own line.
    /// </summary>
    static void applySetEffects(IReadOnlyDictionary<RUNE_SLOT, Rune?> runes, Text label, Button button)
    {
        var sets = RuneHelper.getRuneSets(runes);
        label.text = sets.Length == 0 ? DBC.text.no_active_set : string.Join("  ", sets.Select(static set => set.name));
        button.disabled = sets.Length == 0;
        button.tooltip = sets.Length == 0 ? null : new()
        {
            position = TOOLTIP_POSITION.TOP,
            text = string.Join("\n", sets.Select(static set => $"{set.name} : {strutil.param(set.description, set.setAttr.value1, set.setAttr.value2)}")),
        };
    }

    void refreshAffix()
    {
        affixList.fill(RelicHelper.mergeAffixes(newRelics, true));
        // The note for no affixes depends on the merged list, so it also shows when relics are
        // planned but give no affix.
        relicEmpty.active = affixList.datas.Count == 0;
    }

    void showMonsterList() => View.open(WINDOW_ID.MONBAG, new MonbagData { status = MONPLACE.MANAGE, callback = setMonster, autoClose = true });
    /// <summary>
    /// Opens the same window as showMonsterList, but the chosen monster serves as a pattern for the
    /// plan; curMonster stays the one being changed.
    /// </summary>
    void showOtherMonster() => View.open(WINDOW_ID.MONBAG,
        new MonbagData { title = DBC.text.select_apply_monster, status = MONPLACE.MANAGE, callback = setAfterMonster, autoClose = true });

    void setAfterMonster(Monster monster)
    {
        // Takes over runes alone; planned relics stay as they are.
        runes.copyFrom(monster);
        refreshMonster();
    }

    // Trying on.

    void onEquipTmp(Rune rune) => tryOn(runes, rune.place, rune);
    /// <summary>
    /// A null piece empties the place.
    /// </summary>
    void onUnequipTmp(Rune rune) => tryOn(runes, rune.place, null);
    void onEquipTmpRelic(Relic relic) => tryOn(relics, relic.place, relic);
    void onUnequipTmpRelic(Relic relic) => tryOn(relics, relic.place, null);

    void tryOn(GearTrial trial, int place, Gear? piece)
    {
        trial.plan(place, piece);
        trial.hideCards();
        trial.refresh();
        // Has to follow the change of the trial. Cost and attributes are reckoned over both
        // trials, so refreshing the one that changed is not enough.
        refreshPlan();
    }

    bool isChanged => trials.Any(static trial => trial.isChanged);

    public void refreshRemovalCost()
    {
        curCost = trials.Sum(static trial => trial.cost);
        costLabel.text = strutil.grouped(curCost);
        // Red when the cost is above the gold: at 500 gold, 500 is white and 501 is red. Lack of
        // gold does not disable the button; doApply answers it instead.
        costLabel.color = Runtime.user.gold < curCost ? Config.color.red : Config.color.white;
        applyBtn.disabled = !isChanged;
    }

    void onApplyClick()
    {
        if (!isChanged) return;
        View.open(WINDOW_ID.CONFIRM, new ConfirmData
        {
            content = curCost < 1 ? DBC.text.runemng_apply_confirm_no_cost : strutil.param(DBC.text.runemng_apply_confirm, strutil.grouped(curCost)),
            onYes = Handler.make(doApply),
        });
    }

    void doApply()
    {
        // The gold may have changed while the dialog was open, so it is compared when the answer
        // comes. If it falls short, neither request is sent and the plan stays.
        if (Runtime.user.gold < curCost)
        {
            sys.dispatch(UserEvent.INSUFFICIENT_GOLD);
            return;
        }
        // An answer may come before the second request has been put together.
        var (runeIds, relicIds) = (runes.changedIds, relics.changedIds);
        // Null means that this kind has no change, and no request is sent for it. So one apply
        // leads to one or two requests, each with its own answer.
        if (runeIds != null) sys.dispatch(RuneEvent.MANAGE, curMonster!.id, runeIds);
        if (relicIds != null) sys.dispatch(RelicEvent.MANAGE, curMonster!.id, relicIds);
    }

    public void onApplyRuneComplete() => onApplied(runes);
    public void onApplyRelicComplete() => onApplied(relics);

    void onApplied(GearTrial trial)
    {
        // Collects first, so that the bag knows the new wearers before the monster is set and
        // everything is drawn again.
        recollect(trial);
        hidePanels();
        // Begins both trials anew, including the one whose answer may still be on its way. That is
        // why doApply takes the ids of both before it sends the first request.
        if (curMonster != null) setMonster(curMonster);
    }

    // What happens meanwhile.

    public void refreshRunes() => soon(recollectRunes);
    /// <summary>
    /// Goes through soon, whereas onApplied calls recollect directly because the steps after it
    /// build on the result.
    /// </summary>
    public void refreshRelics() => soon(recollectRelics);
    void recollectRunes() => recollect(runes);
    void recollectRelics() => recollect(relics);

    void recollect(GearTrial trial)
    {
        trial.recollect();
        updateCurrency();
    }

    public void updateRune(Rune rune) => update(runes, rune);
    public void updateRelic(Relic relic) => update(relics, relic);

    void update(GearTrial trial, Gear piece)
    {
        trial.update(piece);
        // Runs whether or not the piece is part of the plan, as the piece may count among those
        // worn or planned.
        refreshPlan();
    }

    public void onRuneEquiped() => onEquiped(runes);
    public void onRelicEquiped() => onEquiped(relics);

    /// <summary>
    /// Refreshes the trial without beginning it again, unlike onApplied, so this step does not
    /// start the plan over.
    /// </summary>
    void onEquiped(GearTrial trial)
    {
        updateCurrency();
        trial.refresh();
        refreshPlan();
    }

    public void onRuneRemove(int removeId) => remove(runes, removeId);
    public void onRelicRemove(int removeId) => remove(relics, removeId);

    void remove(GearTrial trial, int id)
    {
        // The trial answers whether the removal matters to the plan; if not, attributes and cost
        // are left as they are.
        if (trial.remove(id)) refreshPlan();
    }

    // The pages.

    void showRunelistGroup() => showGroup(runeBtn);
    void showRunesetGroup() => showGroup(planBtn);
    void showRelicGroup() => showGroup(relicBtn);

    void showGroup(Button tab)
    {
        hidePanels();
        // The tab is compared with each button, so choosing one page also takes the mark off the
        // other two.
        foreach (var one in (Button[])[runeBtn, planBtn, relicBtn]) one.selected = one == tab;
        runelistGroup.active = runeFilters.node.active = tab == runeBtn;
        runesetGroup.active = planFilters.active = tab == planBtn;
        relicGroup.active = relicFilters.node.active = tab == relicBtn;
        // The relic page starts with the affixes, the rune and plan pages with the attributes. The
        // player can switch afterwards with attrBtn.
        showInfo(tab == relicBtn);
        // Index 0 is the first of the currency types set in onAwake. It shows rune slots there,
        // and gives way to relic slots while the relic page is open.
        currency.setStyle(0, tab == relicBtn ? CURRENCY_TYPE.RELIC_SLOT : CURRENCY_TYPE.RUNE_SLOT);
        updateCurrency();
        refreshRemovalCost();
    }

    /// <summary>The values that runes change, or the words of the relics.</summary>
    void showInfo(bool affixes)
    {
        // A selected button means that attributes are shown, the opposite of the parameter.
        attrBtn.selected = !affixes;
        attrGroup.active = runeSlotGroup.active = !affixes;
        affixGroup.active = relicSlotGroup.active = affixes;
    }

    /// <summary>
    /// The button already holds its new state when the click arrives. Selected stands for
    /// attributes, so the value is turned round for showInfo.
    /// </summary>
    void changeAttrInfo() => showInfo(!attrBtn.selected);

    /// <summary>
    /// Moves the hidden page too, so that changing the tab does not land in the middle of a list
    /// that was filled anew.
    /// </summary>
    void scrollTop() => runeScroller.position = relicScroller.position = Vector2.One;

    protected override void onStackChanged() => showNewChat();
}
