namespace server.game;

/// <summary>Parts of a whole as messages tell them: in ten thousandths.</summary>
static class Rate
{
    public const int whole = 10000;

    /// <summary>0 of nothing.</summary>
    public static int of(long part, long all) => all == 0 ? 0 : (int)(part * whole / all);
}
