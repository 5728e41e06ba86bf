/*
 * Lets the player choose a number of battles and fight them in a row. The choice is kept in
 * Setting.repeat for each battlePlace, and onRepeatCountSelect saves it and sends REFRESH_REPEAT.
 * A click on the button passes isReady, energy, the empty team and the luckycharm question before
 * the sequence starts. The events sent at the end name the place but not the count.
 */
using runtime.common;
using setting.game;

/// <summary>A stage that is won can be fought several times in a row; the server does it with the same team.</summary>
public sealed partial class WindowPrepare
{
    [Part] Button repeatBtn, repeatListBtn;
    [Part] Node repeatObj, repeatMenu;
    [Part] DataListVirtual repeatList;

    bool isRepeat;

    void bindRepeat()
    {
        repeatBtn.onClick = onRepeatClick;
        repeatListBtn.onClick = () => View.popui(repeatMenu);
        repeatList.type = LIST_SELECT_TYPE.ONE_SELECT;
        repeatList.onSelect = onRepeatCountSelect;
    }

    /// <summary>
    /// Reads curScene, so it is right only after initMode has run begin.
    /// </summary>
    BattlePlace battlePlace => new(curScene) { dungeonType = dungeon?.type ?? 0, school = attrgeon?.school ?? 0, id = religeon?.id ?? 0 };
    int repeatCount => Setting.repeat.getCount(battlePlace);

    void initRepeatList()
    {
        repeatMenu.active = false;
        int most = RepeatSetting.getMost(battlePlace);
        // TakeWhile stops at the first count above the limit: 3, 5, 10 with a limit of 8 offers 3
        // and 5. What is left is the head of REPEAT_TIMES, so an index in the list is also an
        // index in the table, which onRepeatCountSelect relies on.
        repeatList.fill([.. GameDefine.REPEAT_TIMES.TakeWhile(count => count <= most)]);
    }

    public void updateRepeat()
    {
        int count = repeatCount;
        repeatBtn.label = strutil.param(DBC.text.battle_x_n, count);
        // IndexOf gives -1 for a count that isn't in the table, and the selection is then left
        // alone.
        if (Array.IndexOf(GameDefine.REPEAT_TIMES, count) is >= 0 and var index) repeatList.setSelectIndexMute(index);
    }

    void checkIsRepeat()
    {
        isRepeat = scenario != null || dungeon != null || attrgeon != null || religeon != null;
        repeatObj.active = scenario != null ? Runtime.scenario.isComplete(scenario.chapterId, scenario.difficulty, scenario.floor)
            : dungeon != null ? Runtime.dungeon.getFloor(dungeon.type) >= dungeon.floor
            : attrgeon != null ? Runtime.attrgeon.getFloor(attrgeon.school) >= attrgeon.floor
            : religeon != null && Runtime.religeon.getFloor(religeon.id) >= religeon.floor;
    }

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
        // With a cost of 50, energy 120 and 5 battles, 130 are missing and 2 runs can be paid. A
        // cost of 0 would divide by zero, hence the separate case.
        int cost = getDeciCost(), energy = Runtime.user.decienergy, missing = repeatCount * cost - energy, runs = cost == 0 ? 0 : energy / cost;
        if (missing <= 0) doRepeatClick();
        else if (runs < 1) sys.dispatch(UserEvent.INSUFFICIENT_ENERGY, missing);
        else sys.dispatch(UserEvent.INSUFFICIENT_REPEAT_ENERGY, runs, missing, Handler.make(doRepeatClick));
    }

    void doRepeatClick()
    {
        // Reached directly or through the handler of the energy event, so the team is checked here
        // for both.
        if (_builder!.isEmpty) View.prompt(DBC.text.formation_empty_dialog);
        else if (!useSuperdrop) confirmRepeat();
        else if (Runtime.user.luckycharm == 0) sys.dispatch(UserEvent.INSUFFICIENT_LUCKYCHARM);
        else View.open(WINDOW_ID.CONFIRM, new ConfirmData { content = DBC.text.luckycharm_repeat_alert, onYes = Handler.make(confirmRepeat) });
    }

    void confirmRepeat() => startSequence(enterRepeated);

    void enterRepeated()
    {
        if (scenario != null) sys.dispatch(PrepareEvent.REPEAT_SCENARIO, scenario.id);
        else if (dungeon != null) sys.dispatch(PrepareEvent.REPEAT_DUNGEON, dungeon.type, dungeon.floor, useSuperdrop);
        else if (attrgeon != null) sys.dispatch(PrepareEvent.REPEAT_ATTRGEON, attrgeon.school, attrgeon.floor);
        else if (religeon != null) sys.dispatch(PrepareEvent.REPEAT_RELIGEON, religeon.id, religeon.floor, useSuperdrop);
    }
}
