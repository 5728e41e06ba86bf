/*
 * Prepares a battle against the game: it shows the player's monsters in one of two layouts beside
 * the lent ones, works out the energy cost, and starts the fight. openLists fills the lists;
 * showFigures and updateFigures keep the numbers current as the team or the player's means change.
 * onStartClick asks isReady, then checks the energy and the empty team, and leaves the rest to
 * startSequence, which ends in enterBattle. Subclasses name the battle type, supply enterBattle,
 * and can narrow the choice through allowed or add objections in isReady.
 */
using commdef;
using runtime.common;
using runtime.monster;

/// <summary>The team against those whom the game puts in its way: the player's monsters and a lent one, for energy.</summary>
public abstract partial class HuntWindow : TeamWindow
{
    [Part] protected AreaCurrency currencyArea;
    [Part] Node singleListObj, doubleListObj;
    [Part] protected DataListVirtual monsterList, doubleMonsterList, aidList;
    [Part] protected Button startBtn, reserveBtn, doubleReserveBtn, settingBtn, supportBtn, strategyBtn;
    [Part] Text costLabel;
    /// <summary>Where there are more places than monsters may come.</summary>
    [Part] Text? linesLabel;
    [Part] protected Button costStat;

    protected abstract BATTLE_TYPE battleType { get; }

    protected override DataListVirtual[] lists => [monsterList, doubleMonsterList, aidList];
    /// <summary>
    /// Lent monsters are candidates too, beside those of the base class; without aid data nothing
    /// is added.
    /// </summary>
    protected override IEnumerable<Monster> candidates() => base.candidates().Concat(Runtime.aid?.displayList ?? []);

    protected override void onAwake()
    {
        base.onAwake();
        bindList(monsterList, onBagMonsterClicked);
        bindList(doubleMonsterList, onBagMonsterClicked);
        bindList(aidList, onAidMonsterClicked);
        startBtn.onClick = onStartClick;
        reserveBtn.onClick = doubleReserveBtn.onClick = onReserveClick;
        supportBtn.onClick = onSupportClick;
        settingBtn.onClick = onSettingClick;
        strategyBtn.onClick = onStrategyClick;
    }

    protected void openLists()
    {
        // Both layouts have a reserve button of their own, and neither is shown while the reserve
        // is empty.
        reserveBtn.node.active = doubleReserveBtn.node.active = Runtime.monster.getReserveList().Count > 0;
        refreshLayout();
        initList();
        refreshAids();
    }

    public void refreshLayout()
    {
        (singleListObj.active, doubleListObj.active) = (!Setting.user.isHideSupportMode, Setting.user.isHideSupportMode);
        foreach (var list in lists) list.scrollTo(0);
    }

    public void updateCurrency() => currencyArea.update();

    public virtual void updateFigures()
    {
        updateCurrency();
        updateEnergyLabel();
    }

    /// <summary>Those who may fight here.</summary>
    protected virtual List<Monster> allowed(List<Monster> all) => all;

    protected void initList()
    {
        // Both layouts get the same list, so refreshLayout can switch between them without filling
        // anything.
        monsterList.datas = doubleMonsterList.datas = allowed(Runtime.monster.getMainList());
        foreach (var list in (DataListVirtual[])[monsterList, doubleMonsterList])
        {
            list.refresh();
            list.scrollTo(0);
        }
    }

    void onReserveClick() => openPicker(DBC.text.reserve_monsters, allowed(Runtime.monster.getReserveList()), onBagMonsterClicked);
    protected abstract void onSettingClick();
    protected abstract void onStrategyClick();

    public void monsterAiChanged(int monsterId)
    {
        // Matched by the monster's own id, not its kind; an empty place has no id and is passed
        // over.
        foreach (var slot in mySlots.Values.Where(slot => slot.ally?.id == monsterId)) slot.refresh();
        onTeamChanged();
    }

    protected override void showFigures()
    {
        updateEnergyLabel();
        linesLabel?.text = strutil.format(_team2 == null ? DBC.text.lines_taken : DBC.text.two_teams_taken,
            teams.Sum(static team => team.getCount()), BattleHelper.getMonsterMax(leaderLabel._scene));
    }

    /// <summary>In tenths of a point.</summary>
    protected virtual int getDeciCost() => BattleHelper.reduceCost(averageCost, battleType);
    /// <summary>
    /// Without a builder the cost is taken as 0, so the label can be drawn before a team exists.
    /// </summary>
    protected virtual int averageCost => _builder?.decienergyCost ?? 0;

    protected virtual string costText(int cost) => strutil.divide10(cost, 1);

    public void updateEnergyLabel()
    {
        int cost = getDeciCost();
        costLabel.text = costText(cost);
        // Energy that just covers the cost stays white, in step with onStartClick, which only
        // stops when something is missing.
        costLabel.color = Runtime.user.decienergy < cost ? Config.color.red : Config.color.white;
    }

    protected void updateEnergyTooltip() => costStat.tooltip = new() { position = TOOLTIP_POSITION.TOP, text = MonsterHelper.getEnergyTooltip(battleType) };

    /// <summary>Whatever keeps the player from fighting is said at once.</summary>
    protected virtual bool isReady() => Runtime.user.diamond >= 0 || ask(UserEvent.PUNISH_DIAMOND);

    /// <summary>
    /// Returns false in every case, so that isReady can write a condition, then || and the refusal:
    /// the text appears only when the condition fails.
    /// </summary>
    protected static bool refuse(string text)
    {
        View.open(WINDOW_ID.ALERT, new AlertData { content = text });
        return false;
    }

    /// <summary>
    /// Like refuse, but the reason goes out as an event for others to answer.
    /// </summary>
    protected static bool ask(string what)
    {
        sys.dispatch(what);
        return false;
    }

    /// <summary>None of the player's own monsters is in one of the teams.</summary>
    protected bool isLacking => teams.Any(static team => team.isEmpty);

    protected void onStartClick()
    {
        if (!isReady()) return;
        // In tenths: a cost of 60 against an energy of 45 reports 15 missing, and the battle does
        // not start. The empty team is only looked at once the energy suffices.
        int missing = getDeciCost() - Runtime.user.decienergy;
        if (missing > 0) sys.dispatch(UserEvent.INSUFFICIENT_ENERGY, missing);
        else if (isLacking) View.prompt(DBC.text.formation_empty_dialog);
        else startSequence(enterBattle);
    }

    protected abstract void enterBattle();
}
