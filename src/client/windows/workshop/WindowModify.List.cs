/*
 * Fills the list of monsters and hands every choice, whether from the list, the reserve or the
 * bank, to the current page. The page also has the first say in which monsters are offered and
 * which are locked. Rows are indexes into shown, so list and field must be filled together in
 * refreshList.
 */
using runtime.common;
using runtime.monster;

/// <summary>The player's monsters, here and in the bank.</summary>
public sealed partial class WindowModify
{
    [Part] DataListVirtual list;
    [Part] ToggleButton showNormalBtn, showWispBtn;
    [Part] Button reserveBtn, bankBtn;

    List<Monster> shown = [], reserveDatas = [];

    void bindList()
    {
        list.type = LIST_SELECT_TYPE.NO_SELECT;
        list.registerDeco([ITEM_DECORATER.STATUS]);
        (list.onClick, list.onKeep) = (onMonsterClick, onPeekMonster);
        // Both buttons share one handler, because isWanted reads their state anew for each
        // monster.
        showNormalBtn.onClick = onShowClicked;
        showWispBtn.onClick = onShowClicked;
        reserveBtn.onClick = onReserveClick;
        bankBtn.onClick = onBankClick;
    }

    bool isWanted(Monster monster) =>
        page.offers(monster) ?? (monster.template.familyId == DBC.monsterConstants.rainbowmonFamily ? showWispBtn.selected : showNormalBtn.selected);

    public void refreshList()
    {
        shown = Runtime.monster.getMainList().FindAll(isWanted);
        reserveDatas = Runtime.monster.getReserveList().FindAll(isWanted);
        reserveBtn.node.active = reserveDatas.Count > 0;
        list.fill(shown);
        // Comes after fill, since it marks the rows that are there now.
        list.decorateAll(ITEM_DECORATER.STATUS, (int)MONPLACE.POWERUP);
    }

    void onShowClicked()
    {
        refreshList();
        // Another filter gives other rows, so the old scroll position would mean nothing.
        list.scroller?.position = Vector2.Zero;
        refreshShowBtns();
    }

    /// <summary>One kind has to stay.</summary>
    void refreshShowBtns() => (showNormalBtn.disabled, showWispBtn.disabled) = (!showWispBtn.selected, !showNormalBtn.selected);

    void onReserveClick() =>
        View.open(WINDOW_ID.MONBAG, new MonbagData { title = texts.reserve_monsters, monsters = reserveDatas, status = MONPLACE.POWERUP, callback = onMonsterSelect });

    void onPeekMonster(int row) => onShowMonsterDetail(shown[row]);
    void onMonsterClick(int row) => onMonsterSelect(shown[row]);
    void onMonsterSelect(Monster monster) => page.onSelect(monster);

    public void refreshLock()
    {
        // Goes through the whole bag rather than shown, so that monsters in the reserve get their
        // lock too.
        foreach (var monster in Runtime.monster.bag) monster.getPowerupData().isLock = page.isLocked(monster);
    }

    /// <summary>The first one who could help may stand far behind.</summary>
    public void showHelpers() => list.scrollTo(Math.Max(0, shown.FindIndex(monster => monster != curMonster && !monster.getPowerupData().isLock)));

    /// <summary>Those in the bank can help as well. Who lies in a place already is chosen there.</summary>
    void onBankClick()
    {
        if (!hasTarget()) View.prompt(texts.strengthen_no_target);
        else if (page.wantsFromBank() is { count: > 0 } wanted)
        {
            wanted.type = MONTAINER_TYPE.BANK;
            wanted.checkConsume = true;
            wanted.onSelect = onBackupMonsterSelected;
            View.open(WINDOW_ID.MONSTER_CONTAINER, wanted);
        }
        else View.prompt(page.noRoom);
    }

    void onBackupMonsterSelected(List<SelectedMonster> chosen) =>
        page.takeFromBank([.. chosen.Where(static one => one.storedId != 0).Select(static one => Runtime.monster.getStored(one.storedId))
            .OfType<StoredMonster>()]);
}
