/*
 * Lists winning teams of one raid, filtered by a kind of walkthrough and a difficulty. Opening and
 * each new choice in the two popups end in queryList, which empties the list and dispatches the
 * current filter. The records come back separately through showList.
 */
using commdef;
using dbc;
using runtime.monster;
using runtime.walkthrough;
using static WALKTHROUGH_TYPE;

/// <summary>The teams that have won a raid, by difficulty.</summary>
public sealed class WindowWalkthrough : WindowBase
{
    [Part] Button typeBtn, diffBtn;
    [Part] Text introLabel;
    [Part] DataListVirtual typeList, diffList, summaryList;
    [Part] Node emptyObj;

    /// <summary>
    /// The popup is offered this array and onTypeSelected looks the chosen row up in it again, so
    /// its order is the order of the rows; diffTypes works the same way.
    /// </summary>
    static readonly WALKTHROUGH_TYPE[] walkthroughTypes = [PASS, FAST, MF];
    static readonly DIFFICULTY[] diffTypes = [DIFFICULTY.DIFF_NORMAL, DIFFICULTY.DIFF_HARD, DIFFICULTY.DIFF_HELL];

    RaidTemplate raidTemplate;
    WALKTHROUGH_TYPE sortType;
    DIFFICULTY _curDifficulty;

    protected override void onAwake()
    {
        base.onAwake();
        (typeBtn.onClick, diffBtn.onClick) = (() => typeList.popup(typeBtn), () => diffList.popup(diffBtn));
        typeList.type = diffList.type = LIST_SELECT_TYPE.ONE_SELECT;
        (typeList.onSelect, diffList.onSelect) = (onTypeSelected, onDiffSelected);
    }

    protected override void onOpen()
    {
        // The raid must be set before queryList, which reads its school; the difficulty starts
        // from the player's setting for that school.
        raidTemplate = (RaidTemplate)initParam!;
        (sortType, _curDifficulty) = (PASS, Setting.difficulty.getRaid(raidTemplate.school));
        updateDiff();
        updateType();
        queryList();
        sys.listen(PrepareEvent.CHECK_USER_MONSTER, onShowUserMonster);
    }

    void onShowUserMonster(Monster monster) => View.open(WINDOW_ID.MONSTER_DETAIL, new PlacedMonster(monster, MONPLACE.REPLAY));

    void updateDiff() => diffBtn.label = diffList.offer(diffTypes, _curDifficulty, DEFNAMES.DIFFICULTY);

    void updateType()
    {
        typeBtn.label = typeList.offer(walkthroughTypes, sortType, DEFNAMES.WALKTHROUGH_TYPE);
        introLabel.text = WindowStrategy.explain(sortType);
    }

    void onTypeSelected(int index)
    {
        View.hidePopui();
        sortType = walkthroughTypes[index];
        updateType();
        queryList();
    }

    void onDiffSelected(int index)
    {
        View.hidePopui();
        _curDifficulty = diffTypes[index];
        updateDiff();
        queryList();
    }

    void queryList()
    {
        summaryList.fill([]);
        // Hidden until showList knows that the answer really holds no records.
        emptyObj.active = false;
        sys.dispatch(WalkthroughEvent.QUERY_RAID, raidTemplate.school, _curDifficulty, sortType);
    }

    public void showList(List<WalkthroughRecord> records)
    {
        emptyObj.active = records.Count == 0;
        summaryList.fill(records);
    }
}
