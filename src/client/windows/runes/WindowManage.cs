using runtime.monster;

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
    [Part] Text levelLabel, monsterName, costLabel;
    [Part] StarBar starBar;
    [Part] DataListVirtual attr1List, attr2List, attr3List;

    Monster? curMonster;
    int curCost;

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
        applyBtn.onDisableClick = static () => View.prompt(DBC.text.manage_unchanged);
        (runeFilters.onChange, relicFilters.onChange) = (onFilterChange, onFilterChange);
        bindRunes();
        bindRelics();
        bindPlans();
        (runeFilters.onSearch, relicFilters.onSearch) = (rightRunePanel.hide, rightRelicPanel.hide);
    }

    protected override void onOpen()
    {
        if (defaultRelic) showRelicGroup();
        else showRunelistGroup();
        initChat();
        updateCurrency();
        relicFilters.monster = initParam as Monster;
        runeFilters.open();
        relicFilters.open();
        if (initParam is Monster monster) setMonster(monster);
        updateRelics();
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
        updateRunes();
        updateRelics();
        scrollTop();
    }

    protected override void onClose()
    {
        View.hidePopui();
        removeAllTempRunes();
        removeAllTempRelics();
        curMonster?.getManageData().isChecked = false;
        curMonster = null;
        newRunes = null;
        newRelics = null;
        defaultRelic = false;
        hidePanels();
    }

    IEnumerable<GearPanel> openPanels => ((GearPanel[])[leftRunePanel, rightRunePanel, leftRelicPanel, rightRelicPanel]).Where(static panel => panel.visible);

    void hidePanels()
    {
        foreach (var panel in openPanels) panel.hide();
    }

    public override void Escape()
    {
        if (openPanels.Any()) hidePanels();
        else if (View.isPoping) View.hidePopui();
        else Close();
    }

    public override void Close()
    {
        if (runeChanged() || relicChanged()) View.confirm(DBC.text.unsave_dialog, Handler.make(close));
        else close();
    }

    public void updateCurrency() => currency.update();

    // The monster.

    /// <summary>What was planned for another one is forgotten.</summary>
    void setMonster(Monster monster)
    {
        if (monster != curMonster)
        {
            curMonster?.getManageData().isChecked = false;
            curMonster = monster;
            monster.getManageData().isChecked = true;
            relicFilters.monster = monster;
        }
        reapplyNewRunes();
        reapplyNewRelics();
        refreshMonster();
        updateRunes();
    }

    void refreshMonster()
    {
        if (curMonster is not { } monster) return;
        managedMonsterId = monster.id;
        monsterIcon.sprite = Atlas.chara?.get(monster.template.display);
        attributeIcon.sprite = Config.sprite.getSchoolIcon(monster.template.school);
        (monsterName.text, levelLabel.text) = (monster.name, monster.level.ToString(System.Globalization.CultureInfo.InvariantCulture));
        starBar.setStar(monster.star, monster.talentStar);
        bool hasRelics = monster.star >= DBC.relicConstants.equipRequireStar;
        (relicEnableObj.active, relicDisableObj.active) = (hasRelics, !hasRelics);
        refreshBeforeRune();
        refreshAfterRune();
        refreshBeforeRelic();
        refreshAfterRelic();
        refreshAttr();
        refreshAffix();
        refreshRemovalCost();
        checkPanels();
    }

    /// <summary>What a card offers depends on who would wear the piece, and on the plan.</summary>
    void checkPanels()
    {
        if (leftRunePanel.visible && !newRunes!.Values.Contains(leftRunePanel.data)) leftRunePanel.hide();
        if (leftRelicPanel.visible && !newRelics!.Values.Contains(leftRelicPanel.data)) leftRelicPanel.hide();
        foreach (var panel in openPanels)
        {
            panel.setTargetMonster(curMonster);
            panel.refresh();
        }
    }

    public void updateMonster(Monster monster)
    {
        if (monster != curMonster) return;
        refreshAttr();
        refreshAffix();
    }

    /// <summary>What the monster would be like.</summary>
    void refreshAttr()
    {
        if (curMonster is not { } monster || newRunes == null || newRelics == null) return;
        var change = MonsterHelper.calcAddonAttr(monster, newRunes, newRelics) + MonsterHelper.calcTechAttr(monster);
        var team = module.support.TeamBuilder.getTeam(monster, MONPLACE.PREPARE);
        show(attr1List, MonsterHelper.getMainAttrs(monster, team, change));
        show(attr2List, MonsterHelper.getSub1Attrs(monster, false, team, change));
        show(attr3List, MonsterHelper.getSub2Attrs(monster, false, team, change));
        applySetEffects(monster.runes, beforeSetLabel, beforeSetButton);
        applySetEffects(newRunes, afterSetLabel, afterSetButton);
    }

    static void show(DataListVirtual list, IReadOnlyList<object?> rows) => list.fill(rows);

    void showMonsterList() => View.open(WINDOW_ID.MONBAG, new MonbagData { status = MONPLACE.MANAGE, callback = setMonster, autoClose = true });
    void showOtherMonster() => View.open(WINDOW_ID.MONBAG,
        new MonbagData { title = DBC.text.select_apply_monster, status = MONPLACE.MANAGE, callback = setAfterMonster, autoClose = true });

    // The pages.

    void showRunelistGroup() => showGroup(runeBtn);
    void showRunesetGroup() => showGroup(planBtn);
    void showRelicGroup() => showGroup(relicBtn);

    void showGroup(Button tab)
    {
        hidePanels();
        foreach (var one in (Button[])[runeBtn, planBtn, relicBtn]) one.selected = one == tab;
        runelistGroup.active = runeFilters.node.active = tab == runeBtn;
        runesetGroup.active = planFilters.active = tab == planBtn;
        relicGroup.active = relicFilters.node.active = tab == relicBtn;
        showInfo(tab == relicBtn);
        currency.setStyle(0, tab == relicBtn ? CURRENCY_TYPE.RELIC_SLOT : CURRENCY_TYPE.RUNE_SLOT);
        updateCurrency();
        refreshRemovalCost();
    }

    /// <summary>The values that runes change, or the words of the relics.</summary>
    void showInfo(bool affixes)
    {
        attrBtn.selected = !affixes;
        attrGroup.active = runeSlotGroup.active = !affixes;
        affixGroup.active = relicSlotGroup.active = affixes;
    }

    void changeAttrInfo() => showInfo(!attrBtn.selected);

    void scrollTop() => runeScroller.position = relicScroller.position = Vector2.One;

    protected override void onStackChanged() => showNewChat();
}
