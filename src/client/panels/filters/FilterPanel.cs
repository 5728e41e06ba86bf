/// <summary>Lists of things to check. It filters nothing itself: whoever has opened it hears of each change with all that is checked.</summary>
public abstract class FilterPanel : PanelBase
{
    [Part] ScrollView scroller;

    protected override void onOpen() => scroller.position = Vector2.One;

    protected static void bind(DataListVirtual list, Callback onChange)
    {
        list.type = LIST_SELECT_TYPE.MULTI_CHECK;
        list.onSelect = list.onUnselect = _ => onChange();
    }

    /// <summary>In the order in which they were checked.</summary>
    protected static T[] chosen<T>(DataListVirtual list) => [.. list.selectDatas.Cast<T>()];

    /// <summary>Checks these and nothing else, without telling anybody. What the list does not offer is left out.</summary>
    /// <returns>How many of them it offers.</returns>
    protected static int check(DataListVirtual list, IEnumerable<object?> values)
    {
        list.setSelectIndexMute(-1);
        int[] places = [.. values.Select(list.datas.placeOf).Where(static place => place >= 0).Distinct()];
        foreach (int place in places) list.setSelectIndexMute(place);
        return places.Length;
    }
}
