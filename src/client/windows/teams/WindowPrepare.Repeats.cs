using runtime.common;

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

    int multiCount => scenario != null ? Runtime.scenario.getMultiCount() : dungeon != null ? Runtime.dungeon.getMultiCount(dungeon.type)
        : attrgeon != null ? Runtime.attrgeon.getMultiCount() : religeon != null ? Runtime.religeon.getMultiCount(religeon.id) : 0;

    int repeatCount => scenario != null ? Setting.repeat.getScenarioCount() : dungeon != null ? Setting.repeat.getDungeonCount(dungeon.type)
        : attrgeon != null ? Setting.repeat.getAttrgeonCount() : religeon != null ? Setting.repeat.getReligeonCount(religeon.id) : 0;

    void initRepeatList()
    {
        repeatMenu.active = false;
        repeatList.datas = GameDefine.REPEAT_TIMES.Where(count => count <= multiCount).Select(static count => (object?)count).ToList();
        repeatList.refresh();
    }

    public void updateRepeat()
    {
        int count = repeatCount;
        repeatBtn.label = strutil.param(DBC.text.battle_x_n, count);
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
        int count = GameDefine.REPEAT_TIMES[index];
        var saved = Setting.repeat;
        if (scenario != null) saved.scenarioCount = count;
        else if (dungeon != null) saved.dungeonCounts[dungeon.type] = count;
        else if (attrgeon != null) saved.attrgeonCount = count;
        else if (religeon != null) saved.religeonCounts[religeon.id] = count;
        saved.save();
        sys.dispatch(PrepareEvent.REFRESH_REPEAT);
    }

    void onRepeatClick()
    {
        if (!isReady()) return;
        int cost = getDeciCost(), energy = Runtime.user.decienergy, missing = repeatCount * cost - energy, runs = cost == 0 ? 0 : energy / cost;
        if (missing <= 0) doRepeatClick();
        else if (runs < 1) sys.dispatch(UserEvent.INSUFFICIENT_ENERGY, missing);
        else sys.dispatch(UserEvent.INSUFFICIENT_REPEAT_ENERGY, runs, missing, Handler.make(doRepeatClick));
    }

    void doRepeatClick()
    {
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
