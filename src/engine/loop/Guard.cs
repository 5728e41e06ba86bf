namespace engine;

/// <summary>An error in a hook or a callback stops that call only, never the frame.</summary>
static class Guard
{
    public static void run(Component of, string doing, Action work)
    {
        try
        {
            work();
        }
        catch (Exception e)
        {
            Log.error($"{of.node.path}: {of.GetType().Name}, {doing}", e);
        }
    }
}
