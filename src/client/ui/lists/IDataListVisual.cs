/// <summary>Decides how the rows of a long list appear, move and leave. Stands on the node of the list; rows that only scroll in or out do not concern it.</summary>
public interface IDataListVisual
{
    /// <summary>Off: the list acts by itself.</summary>
    bool enabled { get; }

    void itemAppear(ListItem item);
    /// <summary>Like <see cref="itemAppear"/>, when the list is filled for the first time.</summary>
    void itemInit(ListItem item);
    void itemFade(ListItem item);
    void itemMove(ListItem item, Vector2 position);
    /// <summary>Told of each row that is seen when new data have been spread.</summary>
    void itemReorder(ListItem item, int index);
    void stopMoves();
}
