/// <summary>The later calls of one view, which end with it.</summary>
sealed class RunningTimers
{
    readonly HashSet<int> ids = [];

    public int invoke(double delay, Callback callback)
    {
        int id = 0;
        id = UIClock.invoke(delay, () =>
        {
            ids.Remove(id);
            callback();
        });
        ids.Add(id);
        return id;
    }

    public void clear(int id)
    {
        if (ids.Remove(id)) UIClock.clear(id);
    }

    public void clearAll()
    {
        foreach (int id in ids) UIClock.clear(id);
        ids.Clear();
    }
}
