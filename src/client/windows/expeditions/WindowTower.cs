using commdef;

/// <summary>The Candle Tower: its floors on both sides, and how long they stay as they are.</summary>
public sealed class WindowTower : WindowBase
{
    const int floors = 100;
    static readonly TOWER_DIFFICULTY[] difficulties = [TOWER_DIFFICULTY.TD_NORMAL, TOWER_DIFFICULTY.TD_HARD];

    /// <summary>The side that is shown; the rows of the floors read it.</summary>
    public static TOWER_DIFFICULTY curDifficulty = TOWER_DIFFICULTY.TD_NORMAL;

    /// <summary>The evening on the hard side is red.</summary>
    static readonly Color emberlight = new(1, 0.72f, 0.7f);

    [Part] AreaCurrency currencyArea;
    [Part] Image bannerImage, hardImage;
    [Part] DataListVirtual diffList, floorList;
    [Part] Button diffBtn, recordBtn;
    [Part] Text resetLabel;

    protected override void onAwake()
    {
        base.onAwake();
        diffList.type = LIST_SELECT_TYPE.ONE_SELECT;
        diffList.onSelect = onDiffSelected;
        (diffBtn.onClick, recordBtn.onClick) = (() => diffList.popup(diffBtn), openPassRecord);
    }

    protected override void onOpen()
    {
        View.hidePopui();
        updateCurrency();
        curDifficulty = Setting.difficulty.tower;
        diffBtn.label = diffList.offer(difficulties, curDifficulty, DEFNAMES.TOWER_DIFFICULTY);
        resetLabel.text = timeutil.dayfmt(Runtime.tower.resetUTC - Runtime.time.utc);
        showSide();
        sys.listen(TowerEvent.SELECT_FLOOR, onSelectFloor);
    }

    public void updateCurrency() => currencyArea.update();

    void showSide()
    {
        bool isHard = curDifficulty == TOWER_DIFFICULTY.TD_HARD;
        hardImage.node.active = isHard;
        bannerImage.color = isHard ? emberlight : Config.color.white;
        onProgressUpdate();
    }

    public void onProgressUpdate()
    {
        floorList.fill([.. Enumerable.Range(1, floors).Select(static floor => (object)floor)]);
        // The last floor that is done stays in sight.
        floorList.scrollTo(Math.Clamp(Runtime.tower.getFloor(curDifficulty) - 1, 0, floors - 1));
    }

    /// <summary>The month is over: others wait on the floors now, and the climb begins anew.</summary>
    public void onReset()
    {
        resetLabel.text = timeutil.dayfmt(Runtime.tower.resetUTC - Runtime.time.utc);
        onProgressUpdate();
    }

    void onDiffSelected(int index)
    {
        View.hidePopui();
        curDifficulty = difficulties[index];
        diffBtn.label = DBC.getDefname(DEFNAMES.TOWER_DIFFICULTY, curDifficulty);
        showSide();
        Setting.difficulty.tower = curDifficulty;
        Setting.difficulty.save();
    }

    void onSelectFloor(int floor)
    {
        View.hidePopui();
        if (Runtime.tower.getFloor(curDifficulty) < floor - 1) View.prompt(DBC.text.tower_progress_limit);
        else View.open(WINDOW_ID.PRETOWER, DBC.towerFloors[curDifficulty][floor]);
    }

    /// <summary>Those who have passed the floor that the player has before him.</summary>
    void openPassRecord()
    {
        View.hidePopui();
        View.open(WINDOW_ID.TOWERRECORD, DBC.towerFloors[curDifficulty][Math.Min(floors, Runtime.tower.getFloor(curDifficulty) + 1)]);
    }
}
