/// <summary>Whenever the data change, all rows go and come back one after the other.</summary>
[Templated]
public sealed class DataListFunctionVisual : Component, IDataListVisual
{
    /// <summary>From one row to the next, in seconds.</summary>
    public float showDelay = 1;

    readonly List<ListItem> showList = [];
    double lastShowTime;

    public void itemInit(ListItem item) => wait(item);

    public void itemAppear(ListItem item)
    {
        item.node.active = true;
        item.button?.setTrigger(Trigger.Show);
    }

    public void itemMove(ListItem item, Vector2 position)
    {
        item.node.active = false;
        item.rectTransform.anchored = position;
        wait(item);
    }

    public void itemReorder(ListItem item, int index) { }
    public void itemFade(ListItem item) => item.rectTransform.anchored += DataListVirtual.freePosition;
    public void stopMoves() { }

    /// <summary>Data may change again before all are back.</summary>
    void wait(ListItem item)
    {
        showList.Remove(item);
        showList.Add(item);
    }

    protected override void onFrame()
    {
        if (showList.Count == 0 || Time.now - lastShowTime < showDelay) return;
        lastShowTime = Time.now;
        var next = showList[0];
        showList.RemoveAt(0);
        next.node.active = true;
        next.button?.setTrigger(Trigger.Show);
    }

    protected override void onDisable()
    {
        // None may stay hidden for ever.
        foreach (var item in showList) item.node.active = true;
        showList.Clear();
    }
}
