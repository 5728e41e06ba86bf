/// <summary>The room of a long list: as large as its rows would need, although most of them do not exist.</summary>
sealed class ListSpace : Layout
{
    DataListVirtual? list;

    /// <summary>Takes the place of the grid in which a template shows its samples.</summary>
    public static ListSpace of(DataListVirtual list)
    {
        var space = list.node.add<ListSpace>();
        space.list = list;
        return space;
    }

    public void update() => changed();

    /// <summary>The list places its rows itself.</summary>
    protected override bool takes(Box child) => false;

    protected override Vector2 measureContent(float room) => list?.contentSize(room) ?? default;

    protected override void arrangeContent(Space inside) => list?.fitInto(inside.w, inside.h);
}
