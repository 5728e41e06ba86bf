/*
 * Adds the repeated fight to the farm window: the count is picked from a pop-up list and kept in
 * Setting.repeat for each battlePlace. A touch on repeatBtn runs through isReady, the energy, the
 * empty team, the clovers and the room for chests before startSequence calls enterRepeated. Where
 * the player has to agree first, the next step is handed on as a handler, so a new check must be
 * linked into that chain. A changed count is announced with REFRESH_REPEAT, and updateRepeat draws
 * it.
 */
using runtime.common;
using setting.game;

/// <summary>A stage that is won can be fought several times in a row; the server does it with the same team.</summary>
public abstract partial class FarmWindow
{
    [Part] Button repeatBtn, repeatListBtn;
    [Part] Node repeatObj, repeatMenu;
    [Part] DataListVirtual repeatList;

    protected abstract BattlePlace battlePlace { get; }
    /// <summary>The player has won there before.</summary>
    protected abstract bool canRepeat { get; }
    protected abstract void enterRepeated();

    int repeatCount => Setting.repeat.getCount(battlePlace);

    void bindRepeat()
    {
        repeatBtn.onClick = onRepeatClick;
        repeatListBtn.onClick = () => View.popui(repeatMenu);
        repeatList.type = LIST_SELECT_TYPE.ONE_SELECT;
        repeatList.onClick = onRepeatCountSelect;
    }

    protected override void onSettingClick() => View.open(WINDOW_ID.BATTLESETTING, battlePlace);

    protected void initRepeatList()
    {
        repeatMenu.active = false;
        int most = RepeatSetting.getMost(battlePlace);
        // TakeWhile stops at the first count above the limit, so REPEAT_TIMES has to ascend. The
        // list is then its beginning, and a row's index is also the index in REPEAT_TIMES, on
        // which updateRepeat and onRepeatCountSelect rely.
        repeatList.fill([.. GameDefine.REPEAT_TIMES.TakeWhile(count => count <= most)]);
        updateRepeat();
    }

    public void updateRepeat()
    {
        int count = repeatCount;
        repeatBtn.label = strutil.param(DBC.text.battle_x_n, count);
        if (Array.IndexOf(GameDefine.REPEAT_TIMES, count) is >= 0 and var index) repeatList.setSelectIndexMute(index);
    }

    void checkIsRepeat() => repeatObj.active = canRepeat;

    void onRepeatCountSelect(int index)
    {
        View.hidePopui();
        Setting.repeat.setCount(battlePlace, GameDefine.REPEAT_TIMES[index]);
        Setting.repeat.save();
        sys.dispatch(PrepareEvent.REFRESH_REPEAT);
    }

    void onRepeatClick()
    {
        if (!isReady()) return;
        // All in tenths: at a cost of 30, a count of 10 and an energy of 100, 200 are missing and
        // 3 runs can be paid, so the shorter row is offered. A cost of 0 is caught before the
        // division.
        int cost = getDeciCost(), energy = Runtime.user.decienergy, missing = repeatCount * cost - energy, runs = cost == 0 ? 0 : energy / cost;
        if (missing <= 0) doRepeatClick();
        else if (runs < 1) sys.dispatch(UserEvent.INSUFFICIENT_ENERGY, missing);
        else sys.dispatch(UserEvent.INSUFFICIENT_REPEAT_ENERGY, runs, missing, Handler.make(doRepeatClick));
    }

    void doRepeatClick()
    {
        if (isLacking) View.prompt(DBC.text.formation_empty_dialog);
        else if (!useSuperdrop) checkBoxes();
        else if (Runtime.user.luckycharm == 0) sys.dispatch(UserEvent.INSUFFICIENT_LUCKYCHARM);
        else
            View.confirm(Runtime.user.luckycharm < repeatCount ? strutil.param(DBC.text.expedition_few_clovers, Runtime.user.luckycharm, repeatCount)
                : DBC.text.luckycharm_repeat_alert, Handler.make(checkBoxes));
    }

    /// <summary>Unopened chests may end the row before its time.</summary>
    void checkBoxes()
    {
        // With room for 4 more chests and a count of 10 the player is asked first; where no chests
        // are found the room does not matter.
        int left = DBC.constants.lootCountBattleLimit - Runtime.loot.getBoxCount();
        if (!findsBoxes || left >= repeatCount) confirmRepeat();
        else View.confirm(strutil.param(DBC.text.expedition_few_boxes, left, repeatCount), Handler.make(confirmRepeat));
    }

    void confirmRepeat() => startSequence(enterRepeated);
}
