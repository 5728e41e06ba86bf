/*
 * Fills the grid and the line from one shared array and keeps the same row selected in both.
 * refreshGrid rebuilds that array from the player's data according to the mode and the reserve
 * switch, then finds the chosen monster again at its new row. A click on a cell goes through
 * choose to the window's setCurrent, so the window holds the monster and this class only its row.
 * Layout, sort order and favourites are kept in Setting and saved when they are changed here.
 */
using runtime.common;
using runtime.monster;

/// <summary>
/// Whom the player can choose from: a page full of cells, or one line of them below the stage. Favourites for the real-time arena stand
/// above the others.
/// </summary>
[Templated]
public sealed class MonsterLists : Component
{
    [Part] DataListVirtual monsterGrid, monsterLine, favGrid, sortList;
    [Part] Node gridGroup, lineGroup, favGroup;
    [Part] AreaBack layoutBack;
    [Part] ToggleButton reserveBtn;
    [Part] Button sortBtn, favBtn, storageBtn;
    [Part] Box sortMenu;

    /// <summary>
    /// Set in join, which has to come first: the mode, and with it nearly everything here, is read
    /// from the window.
    /// </summary>
    WindowMonster window = null!;
    /// <summary>Both lists show it. Empty entries stand for free places in the bag.</summary>
    List<object?> monsterArray = [];
    /// <summary>
    /// A row of monsterArray, not counting the free cell in front; -1 if the monster is not in the
    /// array.
    /// </summary>
    int selectIndex = -1;

    public bool isGrid { get; private set; }

    bool isRta => window.curWindowType == WINDOW_MONSTER_TYPE.RTA;

    public void join(WindowMonster window)
    {
        this.window = window;
        monsterGrid.onClick = monsterLine.onClick = onCellClicked;
        // A free place is nothing to choose.
        monsterGrid.itemChecker = monsterLine.itemChecker = favGrid.itemChecker = static monster => monster != null;
        favGrid.onClick = onFavouriteClicked;
        favBtn.onClick = pickFavourites;
        layoutBack.onLayoutChange = onLayoutChosen;
        reserveBtn.onClick = onReserve;
        storageBtn.onClick = openStorage;
        sortBtn.onClick = openSortMenu;
        sortList.onClick = onSortChosen;
        sortMenu.active = false;
    }

    /// <summary>For another visit, at the top.</summary>
    public void prepare()
    {
        selectIndex = -1;
        reserveBtn.selected = false;
        // selectTop reads the array, so it has to be filled by now. applyLayout fills the lists
        // once more, because the place of the reserve button depends on isGrid.
        refreshGrid();
        selectTop();
        // The arena opens with the grid whatever the setting says. Calling applyLayout and not
        // onLayoutChosen keeps that from being saved as the player's choice.
        applyLayout(Setting.gameplay.monsterLayoutSelect || isRta);
        showSort();
    }

    public void applyMode()
    {
        layoutBack.layoutFixed = isRta;
        // Among the player's own monsters the grid keeps one cell free at the front for the
        // reserve button, even if the reserve is empty.
        monsterGrid.baseIndex = window.isOwn ? 1 : 0;
    }

    public void refreshGrid()
    {
        if (Runtime.monster is not { bag: { } bag } own) return;
        bool hasReserve = own.getReserveList().Count > 0;
        // With the last monster gone from the reserve, the switch goes back so that the main list
        // is shown and not an empty one.
        if (!hasReserve) reserveBtn.selected = false;
        if (!window.isOwn) monsterArray = [.. own.playerDetails];
        else if (isRta) monsterArray = [.. reserveBtn.selected ? own.getReserveListWithoutRta() : own.getMainListWithoutRta()];
        else monsterArray = [.. reserveBtn.selected ? own.getReserveList() : own.getMainList()];
        // Only the main list of the default mode shows free places. A capacity of 50 with 47
        // monsters adds three empty entries; a full bag adds none.
        if (window.curWindowType == WINDOW_MONSTER_TYPE.DEFAULT && !reserveBtn.selected)
            for (int free = bag.capacity - bag.Count; free > 0; free--) monsterArray.Add(null);
        monsterLine.baseIndex = window.isOwn && hasReserve ? 1 : 0;
        storageBtn.node.active = window.curWindowType == WINDOW_MONSTER_TYPE.DEFAULT && hasReserve;
        // In the grid the button stays without a reserve too, since onReserve then opens the
        // storage window.
        reserveBtn.node.active = window.isOwn && (isGrid || hasReserve);
        monsterGrid.fill(monsterArray);
        monsterLine.fill(monsterArray);
        // Has to come before markCurrent, which looks in the favourites for a monster that is
        // missing from the array.
        showFavourites();
        markCurrent();
        placeReserve();
    }

    public void update(Monster monster)
    {
        monsterGrid.update(monster);
        monsterLine.update(monster);
    }

    /// <summary>The way to the reserve takes the free cell in front of the others.</summary>
    void placeReserve()
    {
        var list = isGrid ? monsterGrid : monsterLine;
        // No cell is kept free in this list, so the button stays where it is.
        if (list.baseIndex == 0) return;
        var box = (Box)reserveBtn.node;
        box.setParent(list.node);
        box.wish = Wish.none;
        box.anchorMin = box.anchorMax = new(0, 1);
        // Row -1 is the free cell before row 0.
        box.anchored = list.getPosition(-1);
    }

    void onReserve()
    {
        if (Runtime.monster.getReserveList().Count == 0)
        {
            reserveBtn.selected = false;
            openStorage();
            return;
        }
        refreshGrid();
        // The first monster of the list just switched to becomes the chosen one.
        onCellClicked(0);
    }

    static void openStorage() => View.open(WINDOW_ID.ARRANGE);

    public Node? findCell(Monster? monster) => monsterGrid.findItem(monster)?.node;

    // Who is chosen.

    /// <summary>Wherever it stands now: it may have become a favourite.</summary>
    void markCurrent()
    {
        if (window.curMonster is not { } monster) return;
        selectMute(selectIndex = monsterArray.IndexOf(monster));
        // Only one side carries the mark. Found at row 4 of the array, the favourites get -1;
        // missing there, its row among the favourites is used, or -1 if it is in neither.
        favGrid.setSelectIndexMute(selectIndex < 0 ? favGrid.datas?.ToList().IndexOf(monster) ?? -1 : -1);
    }

    void selectTop()
    {
        // An empty placeholder in the first place does not count as a favourite, so the choice
        // falls to the array.
        if (favGrid.datas?.FirstOrDefault() is Monster favourite)
        {
            favGrid.setSelectIndexMute(0);
            window.setCurrent(favourite);
        }
        else if (monsterArray.Count > 0) choose(0);
    }

    /// <summary>The window above may have given the chosen one away, or put it elsewhere.</summary>
    public void checkCurrent()
    {
        if (selectIndex < 0 && favGrid.datas?.Contains(window.curMonster) != true) selectTop();
    }

    void onCellClicked(int row)
    {
        // A free place or a row beyond the end gives null and is ignored, so onReserve may ask for
        // row 0 unchecked.
        if (monsterArray.ElementAtOrDefault(row) is Monster) choose(row);
    }

    void choose(int row)
    {
        favGrid.setSelectIndexMute(-1);
        selectMute(selectIndex = row);
        if (monsterArray[row] is Monster monster) window.setCurrent(monster);
    }

    void selectMute(int row)
    {
        monsterGrid.setSelectIndexMute(row);
        monsterLine.setSelectIndexMute(row);
    }

    // Favourites.

    void showFavourites()
    {
        favGroup.active = isRta;
        List<Monster?> favourites = [];
        if (isRta)
        {
            favourites.AddRange(Runtime.monster.getRTAList());
            if (favourites.Count == 0) favourites.Add(null);
            favGrid.fillupRow(favourites);
        }
        // Outside the arena this fills in an empty list, so that selectTop and markCurrent find no
        // favourites from an earlier visit.
        favGrid.fill([.. favourites]);
    }

    void onFavouriteClicked(int row)
    {
        selectMute(-1);
        if (favGrid.datas?.ElementAtOrDefault(row) is Monster monster) window.setCurrent(monster);
    }

    void pickFavourites() => View.open(WINDOW_ID.MONSTER_CONTAINER, new MontainerData
    {
        type = MONTAINER_TYPE.REAL,
        count = DBC.rtaConstants.favMonsterMax,
        selections = [.. Setting.rta.favs.Select(static id => new SelectedMonster { monsterId = id })],
        onSelect = keepFavourites,
    });

    void keepFavourites(List<SelectedMonster> chosen)
    {
        Setting.rta.favs = [.. chosen.Select(static one => one.monsterId).Where(static id => id != 0)];
        Setting.rta.save();
        // Has to come before refreshGrid, which asks for the lists again and should get them
        // without the new favourites.
        Runtime.monster.setListDirty();
        refreshGrid();
    }

    // Layout and order.

    void onLayoutChosen(bool grid)
    {
        Setting.gameplay.monsterLayoutSelect = grid;
        Setting.gameplay.save();
        applyLayout(grid);
    }

    void applyLayout(bool grid)
    {
        // Set before refreshGrid, which uses it to put the reserve button into the list that is
        // now visible.
        isGrid = grid;
        layoutBack.layout = grid;
        gridGroup.active = grid;
        lineGroup.active = !grid;
        window.openStage(!grid);
        // With nothing selected, -1 is raised to 0 and the line starts at its beginning.
        if (!grid) monsterLine.scrollTo(Math.Max(0, selectIndex));
        refreshGrid();
        (grid ? monsterGrid : monsterLine).setSelectIndexMute(selectIndex);
    }

    void openSortMenu() => View.popui(sortMenu);

    void showSort()
    {
        sortBtn.label = nameOf(Setting.gameplay.bagSort);
        sortList.fill([.. window.SORT_TYPES.Select(nameOf)]);
        sortList.setSelectIndexMute(Array.IndexOf(window.SORT_TYPES, Setting.gameplay.bagSort));
    }

    static string nameOf(MONSTER_SORT sort) => DBC.getDefname(DEFNAMES.MONSTER_SORT_NAME, sort);

    void onSortChosen(int row)
    {
        View.hidePopui();
        Setting.gameplay.bagSort = window.SORT_TYPES[row];
        Setting.gameplay.save();
        Runtime.monster.setListDirty();
        showSort();
        // Sorting moves the rows, but markCurrent looks the chosen monster up again, so the choice
        // stays the same.
        refreshGrid();
    }
}
