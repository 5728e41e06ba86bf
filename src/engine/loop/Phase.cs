namespace engine;

/// <summary>The components that want to be called in one phase of the frame, in the order in which they started.</summary>
sealed class Phase(string name, Action<Component> call)
{
    readonly List<Component?> members = [];
    bool running;
    int gaps;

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
        }
    }

    public void run()
    {
        running = true;
        int count = members.Count;
        for (int i = 0; i < count; i++)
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
        if (gaps > 0) members.RemoveAll(static m => m == null);
        gaps = 0;
    }

    public void clear() => members.Clear();
}
