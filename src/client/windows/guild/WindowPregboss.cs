using runtime.guildboss;

/// <summary>The team against a boss of the guild. Each boss has its own, in which nobody stands twice.</summary>
public sealed class WindowPregboss : TeamWindow
{
    [Part] AreaCurrency currencyArea;
    [Part] Text titleLabel, locationLabel, bossHpLabel, costLabel;
    [Part] Progresser bossHpBar;
    [Part] Button costStat, startBtn, testBtn, reserveBtn, settingBtn, aidBtn;
    [Part] DataListVirtual monsterList;
    [Part] Image fieldImage;

    GuildbossData _guildboss = null!;

    protected override DataListVirtual[] lists => [monsterList];

    protected override void onAwake()
    {
        base.onAwake();
        currencyArea.setStyle(CURRENCY_TYPE.ENERGY_GUILDBOSS, CURRENCY_TYPE.DIAMOND, CURRENCY_TYPE.NONE, CURRENCY_TYPE.NONE);
        bindList(monsterList, onBagMonsterClicked);
        startBtn.onClick = onStartClick;
        testBtn.onClick = onTestClick;
        reserveBtn.onClick = onReserveClick;
        aidBtn.onClick = onAidClick;
        settingBtn.onClick = static () => View.open(WINDOW_ID.BATTLESETTING, BATTLE_SCENE.GUILDBOSS);
        costStat.tooltip = new() { position = TOOLTIP_POSITION.TOP, text = DBC.text.prepare_guildboss_cost_desc };
    }

    protected override void onOpen()
    {
        _guildboss = initParam as GuildbossData ?? Runtime.gboss!.bosses.Values.First();
        leaderLabel.setScene(BATTLE_SCENE.GUILDBOSS);
        MonsterHelper.pushUIBattleScene(BATTLE_SCENE.GUILDBOSS);
        titleLabel.text = DBC.text.guild_boss;
        (locationLabel.text, fieldImage.sprite) = (_guildboss.monster.name, GbossArt.field(_guildboss.monster));
        _builder = new(BATTLE_SCENE.GUILDBOSS, DBC.guildbossConstants.battleMonsterMax, MONPLACE.PREPARE);
        curFormation = Setting.gboss.getFormation(_guildboss.id);
        monsterList.datas = Runtime.monster.getMainList();
        openTeam();
        createEnemySlots(team1positions, look: "boss_slot");
        foreach (var slot in rivalSlots) slot.enemy = DBC.guildbossEnemies[_guildboss.id];
        updateFormation();
        updatePhase();
        updateBoss();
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

    public void updatePhase() => startBtn.node.active = Runtime.gboss is { phase: pb_guildboss.GLOBAL_PHASE.GP_WAR };

    /// <summary>A new week brings new records.</summary>
    public void updateBoss()
    {
        _guildboss = Runtime.gboss?.bosses.GetValueOrDefault(_guildboss.id) ?? _guildboss;
        float left = GbossArt.part(_guildboss.remainHp, _guildboss.totalHP);
        bossHpBar.update(left);
        bossHpLabel.text = GbossArt.percent(left);
    }

    public void updateCurrency()
    {
        currencyArea.update();
        updateEnergyLabel();
    }

    public void updateEnergyLabel()
    {
        costLabel.text = "1";
        costLabel.color = (Runtime.gboss?.remainChance ?? 0) < 1 ? Config.color.red : Config.color.white;
    }

    protected override void showFigures() => updateEnergyLabel();

    protected override void updateListLock()
    {
        foreach (var monster in Runtime.monster.bag)
            if (monster.prepareData != null) monster.prepareData.isNotavailable = _builder!.isFull || _builder.contains(monster.templateId);
    }

    protected override bool oneOfKind => true;

    public void monsterAiChanged(int monsterId)
    {
        foreach (var slot in mySlots.Values) if (slot.ally?.id == monsterId) slot.refresh();
        onTeamChanged();
    }

    void onStartClick()
    {
        if ((Runtime.gboss?.remainChance ?? 0) < 1) sys.dispatch(UserEvent.INSUFFICIENT_GBOSS_ENERGY);
        else precheck(() => startSequence(enterBattle));
    }

    /// <summary>A chance is dear, so the player hears what could be better.</summary>
    void precheck(Callback goOn)
    {
        if (_builder!.getMyCount() == 0)
        {
            View.prompt(DBC.text.formation_empty_dialog);
            return;
        }
        var texts = DBC.text;
        string[] faults = [.. _builder.isFull ? Array.Empty<string>() : [texts.pvp_team_not_full],
            .. _builder.leaderEnable ? Array.Empty<string>() : [texts.pvp_team_no_leader],
            .. _builder.isFullyRuned() ? Array.Empty<string>() : [texts.pvp_team_no_rune]];
        if (faults.Length == 0) goOn();
        else View.confirm(strutil.param(texts.pvp_team_check_prompt, string.Concat(faults.Select(static fault => fault + "\n"))), Handler.make(goOn));
    }

    void onTestClick() => startSequence(enterTestBattle);

    void enterBattle() => sys.dispatch(PrepareEvent.ENTER_GUILDBOSS, _guildboss.id);
    void enterTestBattle() => sys.dispatch(PrepareEvent.TEST_GUILDBOSS, _guildboss.id);

    protected override void saveFormation()
    {
        curFormation.monsters = _builder!.getFormation();
        Setting.gboss.save();
    }

    void onReserveClick() => openPicker(DBC.text.reserve_monsters, Runtime.monster.getReserveList(), onBagMonsterClicked);
    static void onAidClick() => View.prompt(DBC.text.formation_noaid_dialog);
}
