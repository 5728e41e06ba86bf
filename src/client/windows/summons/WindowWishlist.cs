/*
 * Lets the player choose wish monsters, countEach for every pairing of a school and a star that
 * the SummonWishlist row allows, and dispatches the finished list after a confirmation. onOpen
 * looks up the row by the id in initParam and takes over wishes that are already stored; show then
 * fills monsterGrid with one school and star at a time. selectedIds is what counts: the ticks, the
 * inactive entries, the slots in wishGrid and the label of doneBtn are worked out from it again,
 * so whatever changes it has to refresh them afterwards.
 */
using commdef;
using dbc;
using runtime.monster;

/// <summary>Before they call, players may wish for some of the best: as many from each school as there are lanterns. They do so once.</summary>
public sealed class WindowWishlist : WindowBase
{
    const int firstStar = 3;

    /// <summary>By the numbers of the schools from 1, and of the stars from 3.</summary>
    [Part] Button[] schoolBtns, starBtns;
    [Part] DataListVirtual monsterGrid, wishGrid;
    [Part] Button doneBtn;

    /// <summary>
    /// Null when no row has the id that was handed over; onOpen then stops before it fills
    /// anything.
    /// </summary>
    SummonWishlist? _wishlist;
    int _curSchool, _curStar;
    /// <summary>
    /// The rows of monsterGrid in the same order, so that an index from its callbacks can be used
    /// here directly.
    /// </summary>
    List<MontemplateSelection> datas = [];
    /// <summary>In the order in which they were chosen.</summary>
    List<int> selectedIds = [];
    /// <summary>
    /// One entry for each slot of wishGrid, by the same index; a templateId of 0 marks a slot that
    /// is still free.
    /// </summary>
    List<MonsterWishVO> _wishes = [];

    protected override void onAwake()
    {
        base.onAwake();
        for (int i = 0; i < schoolBtns.Length; i++)
        {
            // Each round needs a variable of its own: a handler that captured i would see its last
            // value, whichever button was touched.
            int school = i + 1;
            schoolBtns[i].onClick = () => show(school, _curStar);
        }
        for (int i = 0; i < starBtns.Length; i++)
        {
            int star = i + firstStar;
            starBtns[i].onClick = () => show(_curSchool, star);
        }
        monsterGrid.type = LIST_SELECT_TYPE.MULTI_CHECK;
        wishGrid.type = LIST_SELECT_TYPE.NO_SELECT;
        monsterGrid.onSelect = onSelectMonster;
        monsterGrid.onUnselect = onUnselectMonster;
        monsterGrid.onKeep = onShowMonster;
        (wishGrid.onClick, doneBtn.onClick) = (onWishClicked, onSelectConfirm);
    }

    protected override void onOpen()
    {
        (selectedIds, _wishlist) = ([], DBC.summonWishlists.GetValueOrDefault(initParam as int? ?? 0));
        if (_wishlist == null) return;
        // The ids are copied, so ticking and unticking does not touch the stored wishes.
        if (Runtime.summon.wishlist is { } wished) selectedIds = [.. wished.templates];
        for (int i = 0; i < schoolBtns.Length; i++) schoolBtns[i].node.active = _wishlist.schools.Contains((SCHOOL)(i + 1));
        for (int i = 0; i < starBtns.Length; i++) starBtns[i].node.active = _wishlist.stars.Contains(i + firstStar);
        show((int)_wishlist.schools.Min(), _wishlist.stars.Max());
        refreshWishSlot();
    }

    void show(int school, int star)
    {
        (_curSchool, _curStar) = (school, star);
        for (int i = 0; i < schoolBtns.Length; i++) schoolBtns[i].selected = i + 1 == school;
        for (int i = 0; i < starBtns.Length; i++) starBtns[i].selected = i + firstStar == star;
        var kinds = DBC.collectableMonstersBySort.GetValueOrDefault((SCHOOL)school) ?? [];
        // Only one star of one school is listed, in the reverse of the table's order; a school
        // without an entry gives an empty grid.
        datas = [.. kinds.Where(kind => kind.defaultStar == star).Reverse().Select(static kind => new MontemplateSelection(kind.id))];
        monsterGrid.setSelectIndexMute(-1);
        monsterGrid.fill(datas);
        monsterGrid.scrollTo(0);
        updateSelection();
    }

    void updateSelection()
    {
        monsterGrid.setSelectIndexMute(-1);
        // The limit holds for one school and star, which is just what the grid shows, and not for
        // the whole list.
        monsterGrid.multiLimit = _wishlist!.countEach;
        for (int i = 0; i < datas.Count; i++)
            if (selectedIds.Contains(datas[i].id)) monsterGrid.setSelectIndexMute(i);
        checkGridInactive();
    }

    /// <summary>The others have to wait until a place is free again.</summary>
    void checkGridInactive()
    {
        // With countEach at 2 and two of the listed monsters chosen, the rest become inactive; the
        // two stay active so that they can be unticked.
        bool full = datas.Count(one => selectedIds.Contains(one.id)) >= _wishlist!.countEach;
        foreach (var one in datas) one.inactive = full && !selectedIds.Contains(one.id);
        monsterGrid.refresh();
    }

    void refreshWishSlot()
    {
        var row = _wishlist!;
        // Slots run by star, then school, then count: 2 stars, 3 schools and a countEach of 2 make
        // 12 slots.
        _wishes = [.. from star in row.stars from school in row.schools from _ in Enumerable.Range(0,
            row.countEach) select new MonsterWishVO { school = school, star = star }];
        // Each id takes the first free slot of its own school and star, so the order of choosing
        // decides the order within such a group.
        foreach (int id in selectedIds)
            if (DBC.monsters.TryGetValue(id, out var kind))
                _wishes.Find(wish => wish.templateId == 0 && wish.school == kind.school && wish.star == kind.defaultStar)?.templateId = id;
        wishGrid.fill(_wishes);
        doneBtn.label = $"{selectedIds.Count}/{_wishes.Count}";
        doneBtn.disabled = selectedIds.Count < _wishes.Count;
    }

    void onSelectMonster(int row)
    {
        selectedIds.Add(datas[row].id);
        refreshWishSlot();
        checkGridInactive();
    }

    void onUnselectMonster(int row)
    {
        selectedIds.Remove(datas[row].id);
        refreshWishSlot();
        checkGridInactive();
    }

    void onShowMonster(int row) => View.open(WINDOW_ID.MONSTER_BRIEF, datas[row].id);

    void onWishClicked(int row)
    {
        // A free slot carries 0, which is not among the chosen ids, so touching it changes
        // nothing.
        if (!selectedIds.Remove(_wishes[row].templateId)) return;
        // Here the choice was undone outside monsterGrid, so its ticks must be set anew; the
        // grid's own callbacks only need checkGridInactive.
        updateSelection();
        refreshWishSlot();
    }

    void onSelectConfirm() => View.confirm(DBC.text.wishlist_unmodify_alert, Handler.make(setWishlist));
    void setWishlist() => sys.dispatch(SummonEvent.SET_WISHLIST, selectedIds);
}
