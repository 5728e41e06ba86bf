using server.game;

namespace tests.server;

/// <summary>What is on, and what residents do, depends on the day. Tests play on the same one, whenever they run.</summary>
static class TestDay
{
    /// <summary>A Wednesday. It is some time yet until the festivals.</summary>
    static readonly DateTime usual = new(2100, 1, 6, 12, 0, 0);

    /// <summary>Does nothing for a test that has chosen its own day.</summary>
    public static void begin()
    {
        if (Now.shift == 0) Now.shift = (long)(usual - DateTime.Now).TotalMilliseconds;
    }
}
