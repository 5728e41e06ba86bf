/*
 * Shows and stores the battle switches for one place, which arrives as initParam. onOpen fills the
 * list of repeat counts, then shows the rows that fit the scene, then copies the stored values
 * onto the buttons. The handlers go the other way: they write a button's state to its setting and,
 * where others need to know, dispatch an event. The stopRepeatBtn switch differs: it sends a
 * request and takes its state from Runtime.continuous in updateBackground.
 */
using commdef;
using runtime.common;
using setting.game;
using static BATTLE_SCENE;

/// <summary>A few switches for the battle that is being prepared. Those that mean nothing there are left out.</summary>
public sealed class WindowBattlesetting : WindowBase
{
    /// <summary>How many battles may follow each other.</summary>
    public int[] repeatCounts = [];

    [Part] Node stopRepeatObj, hideSupportObj, wispObj, delayObj, repeatObj, siegeObj;
    [Part] ToggleButton stopRepeatBtn, blindModeBtn, speedModeBtn, hideSupportBtn, onlyWispBtn, delayOptimizeBtn, siegeUsedBtn;
    [Part] Button repeatBtn;
    [Part] DataListVirtual repeatList;

    BattlePlace _place = new(NONE);

    static GameplaySetting gameplay => Setting.gameplay;

    protected override void onAwake()
    {
        base.onAwake();
        stopRepeatBtn.onClick = onChangeAutoStopRepeat;
        blindModeBtn.onClick = onChangeColorBlind;
        speedModeBtn.onClick = onChangeSpeedMode;
        hideSupportBtn.onClick = onChangeSupportMode;
        onlyWispBtn.onClick = onChangeWispMode;
        delayOptimizeBtn.onClick = onChangeDelayOptimize;
        siegeUsedBtn.onClick = onSiegeUsedMode;
        repeatBtn.onClick = openRepeatList;
        repeatList.type = LIST_SELECT_TYPE.ONE_SELECT;
        repeatList.onSelect = onRepeatCountSelect;
    }

    protected override void onOpen()
    {
        // The caller may pass a full BattlePlace or a bare scene. Anything else, null included,
        // becomes NONE, for which none of the optional rows shows.
        _place = initParam as BattlePlace ?? new(initParam is BATTLE_SCENE scene ? scene : NONE);
        // Has to precede showRows, which looks at the list's length, and updateRepeatLabel, which
        // searches its datas.
        checkMaxRepeat();
        showRows();
        updateRepeatLabel();
        updateSetting();
    }

    void checkMaxRepeat()
    {
        int most = RepeatSetting.getMost(_place);
        // Counts of 1, 5, 10 and 30 with a limit of 10 would leave 1, 5 and 10.
        repeatList.fill([.. repeatCounts.Where(count => count <= most)]);
    }

    void showRows()
    {
        bool repeats = _place.scene is SCENARIO or DUNGEON or RIFT or RAID or ATTRGEON or RELIGEON;
        stopRepeatObj.active = repeats;
        // One count alone is no choice, so the row needs at least two.
        repeatObj.active = repeats && repeatList.length > 1;
        hideSupportObj.active = (repeats || _place.scene == TOWER) && Runtime.newbie.isContentOpen(DIALOG_OPEN_FUNCTION.DOF_MONSTER_AID);
        delayObj.active = repeats || _place.scene is TOWER or GUILDBOSS;
        wispObj.active = _place.scene == SCENARIO;
        siegeObj.active = _place.scene == SIEGE;
    }

    void updateRepeatLabel()
    {
        int count = Setting.repeat.getCount(_place);
        repeatBtn.label = strutil.param(DBC.text.battle_x_n, count);
        // If the stored count is not among those offered, IndexOf gives -1, the index of no entry.
        repeatList.setSelectIndexMute(repeatList.datas!.ToList().IndexOf(count));
    }

    void updateSetting()
    {
        updateBackground();
        blindModeBtn.selected = gameplay.isColorBlind;
        speedModeBtn.selected = gameplay.isSpeedIconMode;
        hideSupportBtn.selected = Setting.user.isHideSupportMode;
        onlyWispBtn.selected = gameplay.isWispMode;
        delayOptimizeBtn.selected = gameplay.isDelayOptimize;
        siegeUsedBtn.selected = gameplay.siegeUsedFilter;
    }

    /// <summary>
    /// Also called by WindowBattlesettingListener on BackgroundNotification.UPDATE, so the button
    /// then follows the kept value, whatever was pressed.
    /// </summary>
    public void updateBackground() => stopRepeatBtn.selected = Runtime.continuous.stopAfterFailed;

    /// <summary>The server keeps it, and says what is true from now on.</summary>
    void onChangeAutoStopRepeat() => sys.dispatch(BackgroundEvent.SET_STOP_AFTER_FAILED, stopRepeatBtn.selected);

    void onChangeColorBlind()
    {
        gameplay.isColorBlind = blindModeBtn.selected;
        save(PrepareEvent.REFRESH_LIST);
    }

    void onChangeSpeedMode()
    {
        gameplay.isSpeedIconMode = speedModeBtn.selected;
        save(PrepareEvent.REFRESH_LIST);
    }

    void onChangeWispMode()
    {
        gameplay.isWispMode = onlyWispBtn.selected;
        save(PrepareEvent.REFRESH_WISP_MODE);
    }

    void onSiegeUsedMode()
    {
        gameplay.siegeUsedFilter = siegeUsedBtn.selected;
        save(PrepareEvent.REFRESH_SIEGE_MODE);
    }

    static void save(string change)
    {
        // The callers set the field first and it is stored here before the event goes out, so a
        // listener that reads the setting finds the new value.
        gameplay.save();
        sys.dispatch(change);
    }

    void onChangeSupportMode()
    {
        Setting.user.isHideSupportMode = hideSupportBtn.selected;
        Setting.user.save();
        sys.dispatch(PrepareEvent.REFRESH_LAYOUT);
    }

    /// <summary>Only battles ask for it.</summary>
    void onChangeDelayOptimize()
    {
        gameplay.isDelayOptimize = delayOptimizeBtn.selected;
        gameplay.save();
    }

    void openRepeatList() => repeatList.popup(repeatBtn);

    void onRepeatCountSelect(int index)
    {
        View.hidePopui();
        // An entry that is no int, or a list without datas, changes no count. The label is
        // afterwards read back from the setting, not taken from the tap.
        if (repeatList.datas?[index] is int count) Setting.repeat.setCount(_place, count);
        Setting.repeat.save();
        updateRepeatLabel();
        sys.dispatch(PrepareEvent.REFRESH_REPEAT);
    }
}
