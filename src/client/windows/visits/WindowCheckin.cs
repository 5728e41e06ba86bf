using runtime.reward;

/// <summary>A guest book, from which the player takes a reward for each day that he came.</summary>
public sealed class WindowCheckin : WindowBase
{
    /// <summary>By their look.</summary>
    [Part] CheckinGroup[] groups;

    CheckinInfo? shown;

    protected override void onOpen()
    {
        if (initParam is int id) shown = Runtime.reward?.getCheckin(id);
        // The hall looks for the next window before this one has ended.
        shown?.watched = true;
        sys.listen(CheckinEvent.QUIT, Close);
        update();
    }

    public void update()
    {
        if (shown == null) return;
        for (int i = 0; i < groups.Length; i++)
        {
            groups[i].node.active = i == shown.template.backgroundIndex;
            if (groups[i].node.active) groups[i].update(shown);
        }
    }

    public void showCollect(int id, int day)
    {
        if (shown?.id == id) groups[shown.template.backgroundIndex].collect(day);
    }
}
