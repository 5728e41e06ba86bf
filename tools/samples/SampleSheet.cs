namespace samples;

/// <summary>A page of lists, each with the rows that the game gives it.</summary>
static class SampleSheet
{
    public static Node open(string name)
    {
        var canvas = new Box("canvas");
        canvas.add<Canvas>();
        return Templates.copy(Templates.find("preview/" + name)!, canvas)!;
    }

    public static DataListVirtual fill(Node page, string list, IEnumerable<object?> datas)
    {
        var found = page.below<DataListVirtual>().First(one => one.node.name == list);
        found.fill([.. datas]);
        return found;
    }
}
