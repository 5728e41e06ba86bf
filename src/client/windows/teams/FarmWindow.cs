/*
 * Adds the mf rate and the clover to the hunt window. updateMFLabel sums the rate from teams,
 * buffs, tech and cards, adds the clover's share, subtracts what heroic options take away, and
 * hands the result to setMfLabel. This keeps it in _mfRate and disables both start buttons while
 * it is negative or another row is running. isReady checks the same two conditions again, because
 * a touch on a disabled button still runs the click handlers.
 */
using commdef;

/// <summary>A battle that players fight for what is found there. Luck counts, and a clover helps.</summary>
public abstract partial class FarmWindow : HuntWindow
{
    const float countTime = 0.3f;

    [Part] protected ToggleButton superdropBtn;
    [Part] Text mfLabel;
    [Part] protected Button mfStat;

    protected bool useSuperdrop;
    /// <summary>
    /// The running tween of the label, or 0 if there is none; stopMf and the tween's end both set
    /// it back.
    /// </summary>
    int mfTweener;
    float _mfRate;

    /// <summary>The school of the place.</summary>
    protected abstract SCHOOL school { get; }
    /// <summary>Whose options lower what is found.</summary>
    protected virtual DUNGEON_TYPE heroicDungeon => 0;

    protected override void onAwake()
    {
        base.onAwake();
        superdropBtn.onClick = onSuperdropClick;
        superdropBtn.tooltip = new() { position = TOOLTIP_POSITION.TOP, text = DBC.text.superdrop_tooltip };
        bindRepeat();
        (startBtn.onDisableClick, repeatBtn.onDisableClick) = (onStartClick, onRepeatClick);
    }

    protected override void onClose()
    {
        stopMf();
        closeTeam();
        superdropBtn.selected = useSuperdrop = false;
        MonsterHelper.popUIBattleScene();
    }

    void onSuperdropClick()
    {
        useSuperdrop = superdropBtn.selected;
        checkIsRepeat();
        updateMFLabel();
    }

    protected override void showFigures()
    {
        base.showFigures();
        checkIsRepeat();
        updateMFLabel();
    }

    public override void updateFigures()
    {
        base.updateFigures();
        updateMFLabel();
    }

    protected void updateMFLabel()
    {
        // An older tween would go on writing its own values over the new one; _mfRate keeps the
        // value it had reached, and the next tween starts from there.
        stopMf();
        // There is nothing to sum before the team has been set up.
        if (_builder == null) return;
        int mf = teams.Sum(static team => team.mf) + Runtime.user.buffCenter.getMf(school, battleType) + (Runtime.tech?.getAdditionalMF() ?? 0)
            + (Runtime.payment?.runningCards.Sum(static card => card.mfRateUp) ?? 0);
        if (useSuperdrop) mf += DBC.constants.luckycharmMfAdditional;
        if (heroicDungeon != 0) mf -= Runtime.dungeon.heroicDict[heroicDungeon].getDecreaseMF();
        // With a clover the rate runs up to its new value, and the buttons follow it through
        // setMfLabel: on the way from -20 to 30 they become usable once 0 is reached.
        if (useSuperdrop) mfTweener = Tween.run(_mfRate, mf, countTime, Ease.easeOutQuad, setMfLabel, () => mfTweener = 0);
        else setMfLabel(mf);
        mfStat.tooltip = new() { position = TOOLTIP_POSITION.TOP, text = MonsterHelper.getMFTooltip([.. teams], useSuperdrop, false, school, battleType, heroicDungeon) };
    }

    void stopMf()
    {
        if (mfTweener != 0) Tween.kill(mfTweener);
        mfTweener = 0;
    }

    void setMfLabel(float value)
    {
        _mfRate = value;
        mfLabel.text = strutil.percentize((int)value, true, false);
        // Touched all the same, they tell why.
        startBtn.disabled = repeatBtn.disabled = value < 0 || hasOtherRow;
    }

    static bool hasOtherRow => Runtime.continuous is { isRunning: true };

    protected override bool isReady()
    {
        // The answer is false either way: offerResults has offered something itself, or else
        // refuse shows the alert and returns false.
        if (hasOtherRow) return !StageButtons.offerResults() && refuse(DBC.text.continuous_prevent_new_battle);
        return base.isReady() && (_mfRate >= 0 || refuse(DBC.text.fm_under_zero)) && hasRoom();
    }

    /// <summary>Some places have no chests, and so need no room for them.</summary>
    protected virtual bool findsBoxes => true;
    /// <summary>
    /// ask returns false, so a full store both blocks the start and announces why.
    /// </summary>
    protected virtual bool hasRoom() => Runtime.loot.getBoxCount() < DBC.constants.lootCountBattleLimit || ask(UserEvent.INSUFFICIENT_LOOTCOUNT);
}
