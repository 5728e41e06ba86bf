using server.game;

namespace tests.server;

/// <summary>What is on, and what residents do, depends on the day. Tests play on the same one, whenever they run.</summary>
static class TestDay
{
    /// <summary>A Wednesday. It is some time yet until the festivals.</summary>
    static readonly DateTime noon = new(2100, 1, 6, 12, 0, 0);

    static long begun;

    /// <summary>It is noon sharp. Does nothing for a test that has moved the clock.</summary>
    public static void begin()
    {
        if (Now.shift == begun) Now.shift = begun = (long)(noon - DateTime.Now).TotalMilliseconds;
    }
}
