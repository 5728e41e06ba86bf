/// <summary>Rows pop up one after the other, each with a sound, like the contents of a chest.</summary>
[Templated]
public sealed class DataListChestVisual : Component, IDataListVisual
{
    /// <summary>From one row to the next, in seconds.</summary>
    public float showDelay = 1;
    /// <summary>How a row pops up.</summary>
    public Motion? controller;
    public Guid itemSound;

    readonly List<ListItem> showList = [], completeList = [];
    double lastShowTime;

    public void itemInit(ListItem item) { }

    public void itemAppear(ListItem item)
    {
        item.node.active = true;
        item.button?.setTrigger(Trigger.Show);
    }

    public void itemMove(ListItem item, Vector2 position) => item.rectTransform.anchored = position;

    /// <summary>Rows that are new wait until it is their turn.</summary>
    public void itemReorder(ListItem item, int index)
    {
        if (showList.Contains(item) || completeList.Contains(item)) return;
        item.node.active = false;
        var animator = item.node.get<Animator>() ?? item.node.add<Animator>();
        animator.motion = controller ?? Art.motion("arrive");
        showList.Add(item);
    }

    public void itemFade(ListItem item) => item.rectTransform.anchored += DataListVirtual.freePosition;
    public void stopMoves() { }

    protected override void onFrame()
    {
        if (showList.Count == 0 || Time.now - lastShowTime < showDelay) return;
        lastShowTime = Time.now;
        var next = showList[0];
        showList.RemoveAt(0);
        completeList.Add(next);
        next.node.active = true;
        next.node.get<Animator>()!.trigger(Trigger.Popup);
        if (itemSound != default) AudioManager.playUISound(itemSound);
    }

    protected override void onDisable()
    {
        // None may stay hidden for ever.
        foreach (var item in showList) item.node.active = true;
        showList.Clear();
        completeList.Clear();
    }
}
