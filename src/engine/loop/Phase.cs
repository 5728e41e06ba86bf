namespace engine;

/// <summary>The components that want to be called in one phase of the frame, in the order in which they started.</summary>
sealed class Phase(string name, Action<Component> call)
{
    readonly List<Component?> members = [];
    bool running;
    int gaps, served;

    public void add(Component component) => members.Add(component);

    public void remove(Component component)
    {
        int at = members.IndexOf(component);
        if (at < 0) return;
        if (running)
        {
            // The walk under way keeps its places; the gap goes afterwards.
            members[at] = null;
            gaps++;
        }
        else
        {
            members.RemoveAt(at);
            if (at < served) served--;
        }
    }

    /// <summary>Somebody has come since it ran.</summary>
    public bool hasFresh => members.Count > served;

    public void run()
    {
        served = 0;
        runFresh();
    }

    /// <summary>Only for those who have come since it ran.</summary>
    public void runFresh()
    {
        int first = served, end = served = members.Count;
        running = true;
        for (int i = first; i < end; i++)
        {
            if (members[i] is not { } component) continue;
            try
            {
                call(component);
            }
            catch (Exception e)
            {
                Log.error($"{component.node.path}: {component.GetType().Name}, {name}", e);
            }
        }
        running = false;
        if (gaps == 0) return;
        served -= members.Take(served).Count(static member => member == null);
        members.RemoveAll(static member => member == null);
        gaps = 0;
    }

    public void clear()
    {
        members.Clear();
        served = 0;
    }
}
