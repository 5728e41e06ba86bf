/*
 * Draws the arena favourites in a group of their own and lets the player pick them anew.
 * refreshGrid calls showFavourites, which hides the group for other window types; the button opens
 * a picker whose result is saved before the lists are rebuilt.
 */
using runtime.common;
using runtime.monster;

/// <summary>Favourites for the real-time arena, above the other monsters.</summary>
public sealed partial class WindowMonster
{
    [Part] DataListVirtual favGrid;
    [Part] Node favGroup;
    [Part] Button favBtn;

    void bindFavourites() => (favGrid.onClick, favBtn.onClick) = (onFavouriteClicked, pickFavourites);

    void showFavourites()
    {
        favGroup.active = curWindowType == WINDOW_MONSTER_TYPE.RTA;
        List<Monster?> favourites = [];
        if (favGroup.active)
        {
            favourites.AddRange(Runtime.monster.getRTAList());
            if (favourites.Count == 0) favourites.Add(null);
            favGrid.fillupRow(favourites);
        }
        // Outside the arena this empties the grid, so that selectTop and markCurrent find no old
        // favourites in it.
        show(favGrid, [.. favourites]);
    }

    void onFavouriteClicked(int row)
    {
        selectMute(-1);
        if (favGrid.datas?.ElementAtOrDefault(row) is Monster monster) setCurrent(monster);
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
        // An id of 0 is an unfilled place: picks of 7, 0 and 9 are kept as 7 and 9.
        Setting.rta.favs = [.. chosen.Select(static one => one.monsterId).Where(static id => id != 0)];
        Setting.rta.save();
        Runtime.monster.setListDirty();
        refreshGrid();
    }
}
