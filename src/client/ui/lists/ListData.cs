/// <summary>Finds rows among the data of a list: by their own equality, or the very object.</summary>
static class ListData
{
    public static int placeOf(this IReadOnlyList<object?>? datas, object? data)
    {
        for (int i = 0; i < datas?.Count; i++)
            if (Equals(datas[i], data)) return i;
        return -1;
    }

    public static int placeOfVery(this IReadOnlyList<object?>? datas, object? data)
    {
        for (int i = 0; i < datas?.Count; i++)
            if (ReferenceEquals(datas[i], data)) return i;
        return -1;
    }
}
