using commdef;
using dbc;

/// <summary>The scrolls and their pieces, and what is to be seen for the one that is chosen.</summary>
public sealed partial class WindowSummon
{
    [Part] DataListVirtual scrollList, pieceList, poolGrid, schoolList;
    [Part] Node poolGroup, pieceGroup, summon10Obj, costRow, cost10Row;
    [Part] Button summonBtn, summon10Btn;
    [Part] Text costLabel, cost10Label, descLabel;

    ScrollTemplate? curScroll;
    /// <summary>The first choice is made by the window, and silently.</summary>
    bool scrollFirst;
    SCHOOL _selectedSchool;

    void bindScrolls()
    {
        scrollList.onClick = onScrollSelect;
        poolGrid.onClick = onPoolMonster;
        schoolList.type = LIST_SELECT_TYPE.ONE_CHECK;
        (schoolList.onSelect, schoolList.onUnselect) = (onSchoolSelect, onSchoolUnselect);
    }

    void onPoolMonster(int row) => showBrief((int)poolGrid.datas![row]!);

    public void refreshScrolls()
    {
        show(scrollList, DBC.scrolls.Values.Where(static scroll => scroll.attachToScroll == 0 && (scroll.alwaysShow || Runtime.summon.getScrollCount(scroll.id) > 0))
            .OrderBy(static scroll => scroll.sortingOrder));
        checkCanRepeat();
    }

    public void refreshPieces()
    {
        show(pieceList, DBC.scrollPieces.Values.Where(static piece => piece.sortingOrder != 0 && Runtime.summon.getPieceCount(piece.id) != 0)
            .OrderBy(static piece => piece.sortingOrder));
        checkPiece();
    }

    static void show<T>(DataListVirtual list, IEnumerable<T> rows)
    {
        list.fill([.. rows.Cast<object?>()]);
    }

    void chooseFirst()
    {
        int wanted = initParam as int? ?? curScroll?.id ?? 0;
        initParam = null;
        if (scrollList.length == 0) return;
        int row = Math.Max(0, scrollList.datas.placeOf(DBC.scrolls.GetValueOrDefault(wanted)));
        scrollList.setSelectIndex(row);
        scrollList.scrollTo(row);
        onScrollSelect(row);
    }

    protected override void onStackChanged()
    {
        if (added && visiblity && scrollList is { length: > 0, selectedIndex: < 0 }) chooseFirst();
    }

    void onScrollSelect(int row)
    {
        var scroll = scrollList.datas?.ElementAtOrDefault(row) as ScrollTemplate;
        if (scroll == curScroll) return;
        curScroll = scroll;
        if (scroll == null) return;
        exclusiveGroup.active = scroll.isSpecial;
        wishGroup.active = scroll.isWish;
        poolGroup.active = scroll.poolId > 0;
        costLabel.text = strutil.grouped(scroll.costGold);
        cost10Label.text = strutil.grouped(10 * scroll.costGold);
        costRow.active = cost10Row.active = scroll.costGold > 0;
        checkSchools(scroll);
        checkCanRepeat();
        checkBlessing();
        if (scroll.poolId != 0) show(poolGrid, DBC.summonPools[scroll.poolId].monsters.Where(static id => id != 0));
        checkBoost();
        checkWish();
        checkPiece();
        if (!scrollFirst) AudioManager.playUISound(Config.audio.scrollClick);
        scrollFirst = false;
        showSchooledScroll();
    }

    void checkPiece() => pieceGroup.active = pieceList.length > 0 && !wishGroup.active && !exclusiveGroup.active && !poolGroup.active;

    void checkSchools(ScrollTemplate scroll)
    {
        var schools = scroll.canChooseSchool ? DBC.summonScopes[scroll.scope].schools : [];
        schoolList.node.active = scroll.canChooseSchool;
        show(schoolList, schools);
        schoolList.setSelectIndexMute(Array.IndexOf(schools, _selectedSchool));
    }

    void onSchoolSelect(int row)
    {
        _selectedSchool = (SCHOOL)schoolList.datas![row]!;
        showSchooledScroll();
    }

    void onSchoolUnselect(int row)
    {
        if (schoolList.selectedIndex >= 0 || curScroll == null) return;
        _selectedSchool = SCHOOL.SCH_ALONE;
        sys.dispatch(HallEvent.SHOW_SCROLL, curScroll.prefab);
    }

    void showSchooledScroll()
    {
        bool isChosen = curScroll!.canChooseSchool && _selectedSchool != SCHOOL.SCH_ALONE;
        sys.dispatch(HallEvent.SHOW_SCROLL, isChosen ? DBC.scrollPrefabs[curScroll.id].schools[(int)_selectedSchool] : curScroll.prefab);
    }

    void checkCanRepeat()
    {
        if (curScroll is not { } scroll) return;
        bool hasTen = scroll.canX10 && Runtime.summon.getScrollCount(scroll.id) >= 10;
        var older = DBC.scrollAttaches.GetValueOrDefault(scroll.id, []).FirstOrDefault(static id => Runtime.summon.getScrollCount(id) > 0);
        summon10Obj.active = hasTen && older == 0;
        descLabel.text = hasTen && older != 0 ? strutil.param(DBC.text.summon_older_first, Runtime.summon.getScrollCount(older), DBC.scrolls[older].name) : scroll.description;
    }

    void onTryFusePiece(int piece)
    {
        int count = Runtime.summon.getPieceCount(piece);
        if (count >= DBC.scrollPieces[piece].fusionCount) sys.dispatch(SummonEvent.FUSE_PIECE, piece);
        else explain(USER_ITEM_TYPE.SCROLL_PIECE, piece, count);
    }
}
