/// <summary>Rows that stay in a list glide to their new places.</summary>
[Templated]
public sealed class DataListCollectionVisual : Component, IDataListVisual
{
    /// <summary>In seconds.</summary>
    public float duration = 0.5f;

    readonly Dictionary<ListItem, (Vector2 from, Vector2 to)> moves = [];
    double moveInitTime;

    public void itemInit(ListItem item) => item.node.active = true;

    public void itemAppear(ListItem item)
    {
        item.node.active = true;
        item.button?.setTrigger(Trigger.Show);
    }

    /// <summary>
    /// The glide begins at the row's current spot, even halfway through an earlier one, and the
    /// glides share the clock that stopMoves resets, so stopMoves has to come before a new set of
    /// moves.
    /// </summary>
    public void itemMove(ListItem item, Vector2 position) => moves[item] = (item.rectTransform.anchored, position);
    public void itemReorder(ListItem item, int index) { }

    public void itemFade(ListItem item)
    {
        // Otherwise the next frame would pull the parked row back towards its cell.
        moves.Remove(item);
        item.rectTransform.anchored += DataListVirtual.freePosition;
    }

    /// <summary>The rows stay where they are, and go on from there.</summary>
    public void stopMoves()
    {
        moves.Clear();
        moveInitTime = Time.now;
    }

    protected override void onFrame()
    {
        if (moves.Count == 0) return;
        // The glide slows towards its end: at half the time, t = 0.5 gives 0.5 * 1.5 = 0.75 of the
        // way. A duration of 0 jumps there at once.
        float t = duration > 0 ? Math.Min(1, (float)(Time.now - moveInitTime) / duration) : 1;
        foreach (var (item, way) in moves) item.rectTransform.anchored = Vector2.Lerp(way.from, way.to, t * (2 - t));
        if (t >= 1) moves.Clear();
    }

    protected override void onDisable()
    {
        foreach (var (item, way) in moves) item.rectTransform.anchored = way.to;
        moves.Clear();
    }
}
