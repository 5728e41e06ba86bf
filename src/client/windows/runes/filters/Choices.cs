/// <summary>Short ways to fill lists.</summary>
static class Choices
{
    public static void fill(this DataListVirtual list, IReadOnlyList<object?> rows)
    {
        list.datas = rows;
        list.refresh();
    }

    /// <summary>Offers orders by their names, with the present one chosen.</summary>
    /// <returns>The name of that.</returns>
    public static string offer<T>(this DataListVirtual list, T[] orders, T chosen, DEFNAMES names) where T : struct, Enum
    {
        list.fill([.. orders.Select(order => DBC.getDefname(names, order))]);
        list.setSelectIndexMute(Array.IndexOf(orders, chosen));
        return DBC.getDefname(names, chosen);
    }
}
