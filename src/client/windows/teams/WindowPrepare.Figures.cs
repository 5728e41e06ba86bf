/*
 * Works out the energy cost and the mf rate, shows both and guards the start of a battle. Changes
 * of the team or the superdrop button lead to updateMFLabel, which leaves the displayed rate in
 * _mfRate, and isReady later tests that field. onStartClick passes through isReady, then energy,
 * then the empty team, before it starts the sequence. Costs and energy are counted in tenths
 * throughout, so they can be compared without conversion.
 */
using commdef;
using runtime.common;

/// <summary>What a battle costs and may bring, and whether it can begin.</summary>
public sealed partial class WindowPrepare
{
    const float countTime = 0.3f;

    [Part] ToggleButton superdropBtn;
    [Part] Text costLabel, mfLabel;
    [Part] Button costStat, mfStat;

    bool useSuperdrop;
    /// <summary>
    /// Handle of the running tween; 0 means that none runs.
    /// </summary>
    int mfTweener;
    /// <summary>
    /// The rate last put on the label, which is also where the next tween starts.
    /// </summary>
    float _mfRate;

    void bindFigures()
    {
        superdropBtn.onClick = onSuperdropClick;
        superdropBtn.tooltip = new() { position = TOOLTIP_POSITION.TOP, text = DBC.text.superdrop_tooltip };
    }

    void checkEnableSelection()
    {
        mfStat.node.active = attrgeon == null;
        ruleLabel.node.active = attrgeon != null;
        // Dungeons and religeons are the places whose enter events carry useSuperdrop, so the
        // button is tied to them and to owning at least one charm.
        superdropBtn.node.active = (dungeon != null || religeon != null) && Runtime.user.luckycharm > 0;
    }

    void onSuperdropClick()
    {
        // The flag is copied first because updateMFLabel reads it.
        useSuperdrop = superdropBtn.selected;
        checkIsRepeat();
        updateMFLabel();
    }

    protected override void showFigures()
    {
        checkIsRepeat();
        updateEnergyLabel();
        updateMFLabel();
    }

    /// <summary>In tenths of a point.</summary>
    int getDeciCost() => BattleHelper.reduceCost(_builder?.decienergyCost ?? 0, _battleType);

    public void updateEnergyLabel()
    {
        // A cost of 45 tenths stands for 4.5 points. Energy equal to the cost is enough and stays
        // white.
        int cost = getDeciCost();
        costLabel.text = strutil.divide10(cost, 1);
        costLabel.color = Runtime.user.decienergy < cost ? Config.color.red : Config.color.white;
    }

    void updateEnergyTooltip() => costStat.tooltip = new() { position = TOOLTIP_POSITION.TOP, text = MonsterHelper.getEnergyTooltip(_battleType) };

    public void updateMFLabel()
    {
        // An older tween has to end before a new rate is set, or its next step would overwrite the
        // label and _mfRate.
        stopMf();
        if (_builder == null) return;
        // The parts are simply added: 20 from the team, 10 from buffs and 5 from tech give 35. A
        // superdrop bonus of 100 makes 135, and a heroic decrease of 30 leaves 105. A missing tech
        // counts as 0.
        int mf = _builder.mf + Runtime.user.buffCenter.getMf(_localSchool, _battleType) + (Runtime.tech?.getAdditionalMF() ?? 0);
        if (useSuperdrop) mf += DBC.constants.luckycharmMfAdditional;
        if (isHeroic) mf -= Runtime.dungeon.heroicDict[dungeon!.type].getDecreaseMF();
        // With superdrop the number runs from the displayed rate to the new one; otherwise it
        // jumps there.
        if (useSuperdrop) mfTweener = Tween.run(_mfRate, mf, countTime, Ease.easeOutQuad, setMfLabel, () => mfTweener = 0);
        else setMfLabel(mf);
        mfStat.tooltip = new() { position = TOOLTIP_POSITION.TOP, text = MonsterHelper.getMFTooltip(_builder, useSuperdrop, false, _localSchool, _battleType, isHeroic ? dungeon!.type : 0) };
    }

    void stopMf()
    {
        if (mfTweener != 0) Tween.kill(mfTweener);
        mfTweener = 0;
    }

    void setMfLabel(float value)
    {
        // The unrounded value is kept for the next tween, while the label gets it cut to a whole
        // number.
        _mfRate = value;
        mfLabel.text = strutil.percentize((int)value, true, false);
    }

    /// <summary>Whatever keeps the player from fighting is said at once.</summary>
    bool isReady()
    {
        // The first obstacle found ends the check, so one message appears at a time. Attrgeon
        // returns before the tests of boxes and bags.
        var user = Runtime.user;
        if (Runtime.continuous is { isRunning: true }) return refuse(DBC.text.continuous_prevent_new_battle);
        if (user.diamond < 0) return ask(UserEvent.PUNISH_DIAMOND);
        if (_mfRate < 0) return refuse(DBC.text.fm_under_zero);
        if (attrgeon != null) return true;
        if (Runtime.loot.getBoxCount() >= DBC.constants.lootCountBattleLimit) return ask(UserEvent.INSUFFICIENT_LOOTCOUNT);
        // A bag with free room passes without a message. At 100 of 100 the right side runs, sends
        // the event and yields false.
        if (religeon != null) return Runtime.relic.bag.count < DBC.relicConstants.bagCapacity || ask(UserEvent.INSUFFICIENT_RELICBAG);
        return Runtime.rune.bag.count < DBC.runeConstants.bagCapacity || ask(UserEvent.INSUFFICIENT_RUNEBAG);
    }

    /// <summary>
    /// Returns false so that a check can show its message and fail in one expression; ask does the
    /// same with an event.
    /// </summary>
    static bool refuse(string text)
    {
        View.open(WINDOW_ID.ALERT, new AlertData { content = text });
        return false;
    }

    static bool ask(string what)
    {
        sys.dispatch(what);
        return false;
    }

    void onStartClick()
    {
        if (!isReady()) return;
        // With a cost of 50 and 30 tenths of energy, 20 are missing. Zero or less means the player
        // can pay.
        int missing = getDeciCost() - Runtime.user.decienergy;
        if (missing > 0) sys.dispatch(UserEvent.INSUFFICIENT_ENERGY, missing);
        else if (_builder!.isEmpty) View.prompt(DBC.text.formation_empty_dialog);
        else startSequence(enterBattle);
    }

    /// <summary>
    /// Handed to startSequence after onStartClick has made its checks, so it makes none itself.
    /// </summary>
    void enterBattle()
    {
        if (scenario != null) sys.dispatch(PrepareEvent.ENTER_SCENARIO, scenario.id);
        else if (dungeon != null) sys.dispatch(PrepareEvent.ENTER_DUNGEON, dungeon.type, dungeon.floor, useSuperdrop);
        else if (attrgeon != null) sys.dispatch(PrepareEvent.ENTER_ATTRGEON, attrgeon.school, attrgeon.floor);
        else if (religeon != null) sys.dispatch(PrepareEvent.ENTER_RELIGEON, religeon.id, religeon.floor, useSuperdrop);
    }

    protected override void saveFormation()
    {
        curFormation.monsters = _builder!.getFormation();
        var aid = _builder.aidInfo;
        if (scenario != null) (Runtime.scenario.aidInfo, _) = (aid, save(Setting.formation));
        else if (dungeon != null) (Runtime.dungeon.aidInfo, _) = (aid, save(Setting.dungeon));
        else if (attrgeon != null) (Runtime.attrgeon.aidInfo, _) = (aid, save(Setting.attrgeon));
        else if (religeon != null) (Runtime.religeon.aidInfo, _) = (aid, save(Setting.religeon));
    }

    static bool save(RoamingData setting)
    {
        setting.save();
        return true;
    }
}
