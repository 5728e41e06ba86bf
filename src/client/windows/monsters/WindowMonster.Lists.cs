/*
 * Keeps the grid and the line, two views of one monsterArray, and with them the current monster.
 * refreshGrid rebuilds the array from the bag, the reserve or another player's monsters, fills
 * both lists and marks the current monster again. A choice ends in setCurrent, which closes what
 * belongs to the former monster and redraws the pages. selectIndex is a row of monsterArray, or -1
 * when the monster is not in it, as with a favourite in the arena.
 */
using runtime.monster;

/// <summary>The lists: a page full of cells, or one line of them below the stage.</summary>
public partial class WindowMonster
{
    [Part] DataListVirtual monsterGrid, monsterLine;
    [Part] Node gridGroup, lineGroup;
    [Part] AreaBack layoutBack;
    [Part] ToggleButton reserveBtn;
    [Part] Button sortBtn;
    [Part] Box sortMenu;
    [Part] DataListVirtual sortList;
    /// <summary>Hides the stage behind the page of cells.</summary>
    [Part] Image background;

    /// <summary>Both lists show it. Empty entries stand for free places in the bag.</summary>
    List<object?> monsterArray = [];
    int selectIndex = -1;
    bool isGrid;

    void bindLists()
    {
        monsterGrid.onClick = monsterLine.onClick = onCellClicked;
        // A free place is nothing to choose.
        monsterGrid.itemChecker = monsterLine.itemChecker = favGrid.itemChecker = static monster => monster != null;
        layoutBack.onLayoutChange = onLayoutChosen;
        reserveBtn.onClick = onReserve;
        sortBtn.onClick = openSortMenu;
        sortList.onClick = onSortChosen;
        sortMenu.active = false;
        bindFavourites();
    }

    public void refreshGrid()
    {
        if (Runtime.monster is not { bag: { } bag } own) return;
        bool hasReserve = own.getReserveList().Count > 0, rta = curWindowType == WINDOW_MONSTER_TYPE.RTA;
        // The reserve cannot stay chosen once it is empty, or the lists would have no monsters to
        // show.
        if (!hasReserve) reserveBtn.selected = false;
        if (!isOwn) monsterArray = [.. own.playerDetails];
        else if (rta) monsterArray = [.. reserveBtn.selected ? own.getReserveListWithoutRta() : own.getMainListWithoutRta()];
        else monsterArray = [.. reserveBtn.selected ? own.getReserveList() : own.getMainList()];
        // With a capacity of 50 and 47 in the bag, three empty cells follow; a full or overfull
        // bag adds none.
        if (curWindowType == WINDOW_MONSTER_TYPE.DEFAULT && !reserveBtn.selected)
            for (int free = bag.capacity - bag.Count; free > 0; free--) monsterArray.Add(null);
        // Leaves one cell free in front of the line when there is a reserve. placeReserve takes 0
        // as the sign to leave the button where it is.
        monsterLine.baseIndex = isOwn && hasReserve ? 1 : 0;
        storageBtn.node.active = curWindowType == WINDOW_MONSTER_TYPE.DEFAULT && hasReserve;
        // In the grid the button shows even with an empty reserve, because a press then opens the
        // storage.
        reserveBtn.node.active = isOwn && (isGrid || hasReserve);
        foreach (var list in (DataListVirtual[])[monsterGrid, monsterLine])
        {
            list.fill(monsterArray);
        }
        // Has to come before markCurrent, which searches the favourites as well.
        showFavourites();
        markCurrent();
        placeReserve();
    }

    /// <summary>Wherever it stands now: it may have become a favourite.</summary>
    void markCurrent()
    {
        if (curMonster == null) return;
        // A monster found in row 4 is marked there in both lists, and the favourites lose their
        // mark. One that is not found gives -1, which clears both lists, and is then looked for
        // among the favourites.
        selectMute(selectIndex = monsterArray.IndexOf(curMonster));
        favGrid.setSelectIndexMute(selectIndex < 0 ? favGrid.datas?.ToList().IndexOf(curMonster) ?? -1 : -1);
    }

    /// <summary>The way to the reserve takes the free cell in front of the others.</summary>
    void placeReserve()
    {
        var list = isGrid ? monsterGrid : monsterLine;
        if (list.baseIndex == 0) return;
        var box = (Box)reserveBtn.node;
        box.setParent(list.node);
        box.wish = Wish.none;
        box.anchorMin = new(0, 1);
        box.anchorMax = new(0, 1);
        // Row -1 is the free cell that baseIndex leaves before the first monster.
        box.anchored = list.getPosition(-1);
    }

    void selectTop()
    {
        // The first favourite goes before the ordinary list. Outside the arena, or with only the
        // empty place in the grid, row 0 of the list is taken.
        if (favGrid.datas?.FirstOrDefault() is Monster favourite)
        {
            favGrid.setSelectIndexMute(0);
            setCurrent(favourite);
        }
        else if (monsterArray.Count > 0) choose(0);
    }

    void onCellClicked(int row)
    {
        // A free place, or a row past the end, holds no monster and changes nothing.
        if (monsterArray.ElementAtOrDefault(row) is Monster) choose(row);
    }

    void choose(int row)
    {
        favGrid.setSelectIndexMute(-1);
        selectMute(selectIndex = row);
        if (monsterArray[row] is Monster monster) setCurrent(monster);
    }

    void selectMute(int row)
    {
        monsterGrid.setSelectIndexMute(row);
        monsterLine.setSelectIndexMute(row);
    }

    void setCurrent(Monster monster)
    {
        // Choosing the same monster again must not close the cards that are open for it.
        if (monster == curMonster) return;
        // The tag is kept only between monsters of the same template.
        if (monster.templateId != curMonster?.templateId) curMonsterTag = 0;
        curMonster = monster;
        // The grid hides the stage, so the model waits until applyLayout goes back to the line.
        if (!isGrid) showModel();
        closeRunes();
        closeRelics();
        if (talentPanel.visible) talentPanel.hide();
        refreshCurrentMonster();
    }

    /// <summary>The window above may have given the chosen one away, or put it elsewhere.</summary>
    protected override void onStackChanged()
    {
        // Acts only when the chosen monster stands neither in the lists nor among the favourites.
        if (added && visiblity && selectIndex < 0 && favGrid.datas?.Contains(curMonster) != true) selectTop();
    }

    public void updateMonster(Monster monster)
    {
        monsterGrid.update(monster);
        monsterLine.update(monster);
        if (monster == curMonster) refreshCurrentMonster();
    }

    void onLayoutChosen(bool grid)
    {
        Setting.gameplay.monsterLayoutSelect = grid;
        Setting.gameplay.save();
        applyLayout(grid);
    }

    /// <summary>
    /// Does not save the layout; onLayoutChosen does that before calling it.
    /// </summary>
    void applyLayout(bool grid)
    {
        isGrid = grid;
        layoutBack.layout = grid;
        // The arena blocks the scenery in the line layout too.
        blockScenery = grid || curWindowType == WINDOW_MONSTER_TYPE.RTA;
        (gridGroup.active, lineGroup.active) = (grid, !grid);
        background.node.active = grid;
        touchArea.node.active = !grid;
        View.checkOverlap();
        if (grid) sys.dispatch(HallEvent.HIDE_MONSTER);
        else
        {
            showModel();
            // selectIndex is -1 for a monster outside the list, and the line then starts from its
            // first row.
            monsterLine.scrollTo(Math.Max(0, selectIndex));
        }
        // Needs the new isGrid, which decides whether the reserve button shows and which list it
        // is placed in.
        refreshGrid();
        (grid ? monsterGrid : monsterLine).setSelectIndexMute(selectIndex);
    }

    void onReserve()
    {
        if (Runtime.monster.getReserveList().Count == 0)
        {
            // There is nothing to switch to, so the button is turned back and the press opens the
            // storage instead.
            reserveBtn.selected = false;
            openStorage();
            return;
        }
        refreshGrid();
        // The lists now hold other monsters, so the choice moves to the first of them.
        onCellClicked(0);
    }

    void openSortMenu() => View.popui(sortMenu);

    void showSort()
    {
        sortBtn.label = nameOf(Setting.gameplay.bagSort);
        sortList.fill([.. SORT_TYPES.Select(nameOf)]);
        sortList.setSelectIndexMute(Array.IndexOf(SORT_TYPES, Setting.gameplay.bagSort));
    }

    static string nameOf(MONSTER_SORT sort) => DBC.getDefname(DEFNAMES.MONSTER_SORT_NAME, sort);

    void onSortChosen(int row)
    {
        View.hidePopui();
        // Rows follow SORT_TYPES, from which showSort fills the menu.
        Setting.gameplay.bagSort = SORT_TYPES[row];
        Setting.gameplay.save();
        // Marked before refreshGrid reads the lists, so that they come in the new order.
        Runtime.monster.setListDirty();
        showSort();
        refreshGrid();
    }
}
