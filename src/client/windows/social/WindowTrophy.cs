/*
 * Shows the player's trophies in a grid with several selectable places and dispatches the template
 * ids of the selected ones. On opening, the sorted trophies are padded with empty places, those
 * given in initParam are selected, and the tip with the count is then set by hand. Empty places
 * are null, so code that reads the grid tests for TrophyVO.
 */
using runtime.quest;
using runtime.user;

/// <summary>The player's trophies, to choose those that stand on his card.</summary>
public sealed class WindowTrophy : WindowBase
{
    /// <summary>On the boards that are seen without scrolling.</summary>
    const int cabinetPlaces = 18;

    [Part] DataListVirtual trophyGrid;
    [Part] Text tipLabel;
    [Part] Button saveBtn;

    protected override void onAwake()
    {
        base.onAwake();
        trophyGrid.type = LIST_SELECT_TYPE.MULTI_CHECK;
        trophyGrid.onSelect = trophyGrid.onUnselect = _ => onGridSelectChange();
        trophyGrid.onKeep = onGridKeep;
        saveBtn.onClick = onSaveClick;
    }

    protected override void onOpen()
    {
        List<TrophyVO> trophies = [.. Runtime.quest.trophies.Values];
        trophies.Sort(TrophyVO.compare);
        // Boards reach from side to side, also where nothing stands yet.
        List<TrophyVO?> places = [.. trophies];
        while (places.Count < cabinetPlaces) places.Add(null);
        // With 5 trophies the loop above has added 13 empty places to make 18; with 20 it has
        // added none.
        trophyGrid.fillupRow(places);
        trophyGrid.datas = places;
        trophyGrid.multiLimit = DBC.constants.profileTrophyMaxCount;
        trophyGrid.refresh();
        // Compares groups, so a trophy is found even when the player now holds another template of
        // its group. Empty places come after the trophies, so an index in trophies is also right
        // in the grid. Trophies without a match are passed over.
        foreach (var shown in initParam as IEnumerable<TrophyVO?> ?? [])
            if (shown != null && trophies.FindIndex(trophy => trophy.template.groupId == shown.template.groupId) is >= 0 and var place)
                trophyGrid.setSelectIndexMute(place);
        onGridSelectChange();
    }

    protected override void onClose() => trophyGrid.setSelectIndexMute(-1);

    void onGridSelectChange() => tipLabel.text = strutil.param(DBC.text.trophy_exhibit_tip, trophyGrid.selectIndexes.Count, DBC.constants.profileTrophyMaxCount);

    void onGridKeep(int index)
    {
        // An empty place is null, fails the test and opens nothing.
        if (trophyGrid.datas![index] is TrophyVO trophy) View.open(WINDOW_ID.ITEMHELP, new UserItem { type = USER_ITEM_TYPE.TROPHY, param = trophy.template.id });
    }

    /// <summary>
    /// OfType drops empty places. With no trophy selected an empty array is sent.
    /// </summary>
    void onSaveClick() => sys.dispatch(UserEvent.SET_TROPHY, trophyGrid.selectDatas.OfType<TrophyVO>().Select(static trophy => trophy.template.id).ToArray());
}
