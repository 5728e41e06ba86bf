/*
 * Prepares the team for one festival battle, given as a FestivalBattleVO or its id. onOpen runs
 * openTeam, resolves _battle and calls initFestival, which cleans the saved formation, creates the
 * builder, fills the slots and shows the enemies along with support spells or a rule. Changes to
 * the team reach updateEnergyLabel through showFigures, so the price follows them. onStartClick
 * goes through the obstacles in turn and, if none holds, leads through startSequence to
 * ENTER_FESTIVAL.
 */
using commdef;
using dbc;
using runtime.common;
using runtime.festival;

/// <summary>The team for a battle of a festival. Nobody lends monsters there, but some skills.</summary>
public sealed class WindowPrefestival : TeamWindow
{
    [Part] AreaCurrency currencyArea;
    [Part] Text locationLabel, diffcultyLabel, costLabel, ruleLabel;
    [Part] DataList enemyList;
    [Part] HorizontalGroup enemyHGroup;
    [Part] DataListVirtual monsterList, supportList;
    [Part] Node supportObj;
    [Part] Button startBtn, reserveBtn, settingBtn, supportBtn, strategyBtn, costStat;
    [Part] Image costIcon;
    /// <summary>Where the festivals are held, in their order.</summary>
    [Part] Node[] places;

    FestivalBattleVO _battle = null!;
    PanelSupportspell supportPanel = null!;
    readonly List<FestivalLinearSpell> supportSpells = [];

    protected override DataListVirtual[] lists => [monsterList];

    FestivalVO? festival => Runtime.festival?.getFestival(_battle.festivalId);
    int cost => _builder?.decienergyCost ?? 0;

    protected override void onAwake()
    {
        base.onAwake();
        bindList(monsterList, onBagMonsterClicked);
        startBtn.onClick = onStartClick;
        reserveBtn.onClick = () => openPicker(DBC.text.reserve_monsters, Runtime.monster.getReserveList(), onBagMonsterClicked);
        settingBtn.onClick = static () => View.open(WINDOW_ID.BATTLESETTING, BATTLE_SCENE.FESTIVAL);
        supportBtn.onClick = static () => View.prompt(DBC.text.formation_noaid_dialog);
        strategyBtn.onClick = () => View.open(WINDOW_ID.STRATEGY, _battle.template);
        supportList.onClick = onSupportSpellClick;
        supportPanel = PanelBase.createModal<PanelSupportspell>("panel_supportspell", node);
    }

    protected override void onOpen()
    {
        leaderLabel.setScene(BATTLE_SCENE.FESTIVAL);
        // Paired with popUIBattleScene in onClose; one without the other would leave the pushed
        // scenes uneven.
        MonsterHelper.pushUIBattleScene(BATTLE_SCENE.FESTIVAL);
        openTeam();
        monsterList.fill(Runtime.monster.getMainList());
        // Needed by what follows, even by updateFormation, which reaches updateEnergyLabel and
        // there the battle's template. A parameter that is neither a battle nor an int fails here
        // at the cast.
        _battle = initParam as FestivalBattleVO ?? Runtime.festival.getBattle((int)initParam!)!;
        initFestival();
        updateCurrency();
        tweenSlots();
        refreshList();
        listenToSlots();
    }

    protected override void onClose()
    {
        closeTeam();
        MonsterHelper.popUIBattleScene();
    }

    void initFestival()
    {
        var row = _battle.template;
        // The loop below keeps the first of each kind and puts 0 in place of later ones: for ids
        // 11, 12, 13, where 11 and 13 share a templateId, place 2 becomes 0. ToList fixes the
        // pairs before the array is written to.
        curFormation = Setting.festival.getFormation((int)row.type, row.monsterMax);
        // Each kind may come only once, and a saved team may be older than that.
        foreach (var (place, id) in curFormation.monsters.Index().ToList())
            if (Runtime.monster.bag.get(id) is { } monster
                && curFormation.monsters.Take(place).Any(other => Runtime.monster.bag.get(other)?.templateId == monster.templateId)) curFormation.monsters[place] = 0;
        _builder = new(BATTLE_SCENE.FESTIVAL, row.monsterMax, MONPLACE.PREPARE);
        locationLabel.text = row.name;
        diffcultyLabel.text = row.subName;
        ruleLabel.text = "";
        supportObj.active = false;
        // The position in places matches the order of the keys in DBC.festivals: if the battle's
        // festival is the third key, places[2] is shown.
        for (int i = 0; i < places.Length; i++) places[i].active = DBC.festivals.Keys.ElementAtOrDefault(i) == _battle.festivalId;
        updateFormation();
        // Linear and tagteam battles show the last of their enemy sets, survival battles those
        // that WindowXmasbattle.leadersOf names; another kind gives an empty list.
        enemyList.fill(getEnemies());
        enemyHGroup.layout();
        // Support spells take precedence over a rule. Skill 0 counts as none, so a linear battle
        // with nothing but zeros keeps the support row hidden.
        if (DBC.festivalLinearBattles.GetValueOrDefault(_battle.id) is { } linear && linear.supportSpells.Any(static skill => skill != 0))
        {
            supportObj.active = true;
            updateSupportSpells();
        }
        else if (DBC.festivalTagteamBattles.GetValueOrDefault(_battle.id) is { } ladder && DBC.campModifiers.TryGetValue(ladder.campModifier, out var modifier))
            ruleLabel.text = strutil.format(modifier.description);
    }

    /// <summary>Those who come last.</summary>
    Enemy[] getEnemies() => _battle switch
    {
        { linearInfo: not null } => DBC.festivalLinearEnemies[DBC.festivalLinearBattles[_battle.id].enemyIds[^1]].getList(),
        { tagteamInfo: not null } => DBC.festivalTagteamEnemies[DBC.festivalTagteamBattles[_battle.id].enemyIds[^1]].getList(),
        { survivalInfo: { } stand } => WindowXmasbattle.leadersOf(stand.enemySetId),
        _ => []
    };

    public void updateCurrency()
    {
        if (_battle == null) return;
        currencyArea.changeParam(1, _battle.festivalId);
        currencyArea.setStyle(CURRENCY_TYPE.ENERGY, CURRENCY_TYPE.FESTIVAL_KEY, CURRENCY_TYPE.DIAMOND, CURRENCY_TYPE.NONE);
        currencyArea.update();
        updateEnergyLabel();
    }

    protected override void showFigures() => updateEnergyLabel();

    public void updateEnergyLabel()
    {
        var row = _battle.template;
        // Energy goes before keys if a row names both, as in onStartClick. The price turns red
        // when the player has less than the cost, which is one key in a key battle. Where neither
        // branch applies, the label stays as it was.
        if (row.isCostEnergy)
            show(Config.sprite.iconEnergy, strutil.divide10(cost, 1), Runtime.user.decienergy < cost, MonsterHelper.getEnergyTooltip(BATTLE_TYPE.BTL_FESTIVAL));
        else if (row.isCostKey && festival is { } own) show(Atlas.symbol?.get(own.template.keyIcon), "1", own.key < 1, own.template.keyDesc);

        void show(Sprite? icon, string price, bool isMissing, string explanation)
        {
            costIcon.sprite = icon;
            costLabel.text = price;
            costLabel.color = isMissing ? Config.color.red : Config.color.white;
            costStat.tooltip = new() { position = TOOLTIP_POSITION.TOP, text = explanation };
        }
    }

    protected override bool oneOfKind => true;

    protected override void updateListLock()
    {
        foreach (var monster in Runtime.monster.bag) monster.prepareData?.isNotavailable = isFull || refusal(monster) != null;
    }

    public void updateSupportSpells()
    {
        // supportList is filled in the same order, so a click's index fits supportSpells; the two
        // have to be renewed together.
        supportSpells.Clear();
        if (DBC.festivalLinearBattles.TryGetValue(_battle.id, out var linear)) supportSpells.AddRange(FestivalLinearSpell.listOf(linear));
        supportList.fill([.. supportSpells]);
    }

    void onSupportSpellClick(int index)
    {
        supportPanel.showSpell(supportSpells[index]);
        supportPanel.popup();
    }

    void onStartClick()
    {
        // The first obstacle that applies ends the check. The energy event carries the shortfall:
        // a cost of 50 with 35 in hand sends 15. Past the first test festival is not null, which
        // the key test relies on. A missing support spell just asks for confirmation.
        var row = _battle.template;
        if (festival is null or { endTime.expired: true }) View.open(WINDOW_ID.ALERT, new AlertData { content = DBC.text.event_ended });
        else if (Runtime.user.diamond < 0) sys.dispatch(UserEvent.PUNISH_DIAMOND);
        else if (row.isCostEnergy && Runtime.user.decienergy < cost) sys.dispatch(UserEvent.INSUFFICIENT_ENERGY, cost - Runtime.user.decienergy);
        else if (row is { isCostEnergy: false, isCostKey: true } && festival.key < 1) sys.dispatch(UserEvent.INSUFFICIENT_FESTIVAL_KEY, festival.id);
        else if (_builder!.isEmpty) View.prompt(DBC.text.formation_empty_dialog);
        else if (DBC.festivalLinearBattles.GetValueOrDefault(_battle.id) is { noSupportHint: true } && !supportSpells.Exists(static spell => spell.selected))
            View.confirm(DBC.text.festival_no_support_alert, Handler.make(goEnterBattle));
        else goEnterBattle();
    }

    void goEnterBattle() => startSequence(enterBattle);
    void enterBattle() => sys.dispatch(PrepareEvent.ENTER_FESTIVAL, _battle.id);

    protected override void saveFormation()
    {
        // curFormation was handed out by Setting.festival, so it is brought up to date before that
        // is saved.
        curFormation.monsters = _builder!.getFormation();
        Setting.festival.save();
    }
}
