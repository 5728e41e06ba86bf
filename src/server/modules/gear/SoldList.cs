namespace server.modules.gear;

/// <summary>The last things that were sold can be had back; older ones are forgotten.</summary>
static class SoldList
{
    public static (List<T> kept, List<T> forgotten) add<T>(IEnumerable<T> before, IEnumerable<T> sold, int capacity)
    {
        List<T> all = [.. before, .. sold];
        int most = Math.Max(0, all.Count - capacity);
        return (all[most..], all[..most]);
    }
}
