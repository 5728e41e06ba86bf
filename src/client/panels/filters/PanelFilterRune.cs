/*
 * Shows a SellExclusive rule as checks in six lists and sends each change as the RuneFilterEvent
 * of that list, with its whole new choice; the rule itself is not written here.
 */
using commdef;
using dbc;
using setting.game;

/// <summary>Which runes an exception keeps from being sold.</summary>
public sealed class PanelFilterRune : FilterPanel
{
    const int highestLevel = 15, levelsInBand = 3;

    [Part] Button typeAllBtn;
    [Part] DataListVirtual typeList, qualityList, starList, slotList, attrList, levelList;

    protected override void onAwake()
    {
        typeAllBtn.onClick = onTypeAllClick;
        bind(typeList, tellTypes);
        bind(qualityList, () => sys.dispatch(RuneFilterEvent.SET_QUALITY, chosen<RUNE_QUALITY>(qualityList)));
        bind(starList, () => sys.dispatch(RuneFilterEvent.SET_STAR, chosen<int>(starList)));
        bind(slotList, () => sys.dispatch(RuneFilterEvent.SET_SLOT, chosen<RUNE_SLOT>(slotList)));
        bind(attrList, () => sys.dispatch(RuneFilterEvent.SET_ATTR, chosen<RUNE_ATTR>(attrList)));
        bind(levelList, () => sys.dispatch(RuneFilterEvent.SET_LEVEL, getLevels()));
    }

    void createLists()
    {
        typeList.fill([.. DBC.runes.Values.OrderBy(static kind => kind.sortingIndex)]);
        qualityList.fill([.. Enumerable.Range(0, (int)RUNE_QUALITY.RQ_END).Select(static quality => (object)(RUNE_QUALITY)quality)]);
        starList.fill([1, 2, 3, 4, 5]);
        slotList.fill([.. RuneHelper.slotOrders.Skip(1)]);
        attrList.fill([.. RuneHelper.attrOrders.Skip(1).Order()]);
        // Makes 15 / 3 + 1 = 6 bands, X the first level and Y the last: 0 to 2, 3 to 5, up to 12
        // to 14, and 15 alone, where Math.Min cuts 17 down to 15.
        levelList.fill([.. Enumerable.Range(0, highestLevel / levelsInBand + 1)
            .Select(static band => (object)new Vector2(band * levelsInBand, Math.Min(highestLevel, band * levelsInBand + levelsInBand - 1)))]);
    }

    public void showData(SellExclusive rule)
    {
        // The lists must be filled first, since check looks up places in them.
        if (typeList.datas == null) createLists();
        typeAllBtn.selected = check(typeList, rule.types.Select(DBC.runes.GetValueOrDefault)) == typeList.length;
        // Values are cast to the type the list holds, because a boxed enum never equals a boxed
        // number.
        check(qualityList, rule.qualities.Select(static quality => (object)(RUNE_QUALITY)quality));
        check(starList, rule.stars.Cast<object>());
        check(slotList, rule.slots.Select(static slot => (object)(RUNE_SLOT)slot));
        check(attrList, rule.attrs.Select(static attr => (object)(RUNE_ATTR)attr));
        // getLevels sends whole bands, so the first level is enough to know one: level 3 checks
        // the band 3 to 5.
        check(levelList, levelList.datas!.Where(band => rule.levels.Contains((int)((Vector2)band!).X)));
    }

    void onTypeAllClick()
    {
        // All checked becomes none, anything less becomes all. check is silent, so tellTypes
        // reports once afterwards.
        check(typeList, typeList.selectIndexes.Count == typeList.length ? [] : typeList.datas!);
        tellTypes();
    }

    void tellTypes()
    {
        typeAllBtn.selected = typeList.selectIndexes.Count == typeList.length;
        sys.dispatch(RuneFilterEvent.SET_TYPE, chosen<RuneTemplate>(typeList));
    }

    /// <summary>
    /// Both ends count, hence the + 1: bands 3 to 5 and 0 to 2 give 0, 1, 2, 3, 4, 5.
    /// </summary>
    int[] getLevels() => [.. chosen<Vector2>(levelList).SelectMany(static band => Enumerable.Range((int)band.X, (int)(band.Y - band.X) + 1)).Order()];
}
