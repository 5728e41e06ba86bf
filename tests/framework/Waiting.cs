namespace tests.framework;

static class Waiting
{
    /// <summary>For what comes from real lines: frames in real time, until it has come.</summary>
    public static void runUntil(this Loop loop, Func<bool> done)
    {
        for (int left = 500; !done(); left--)
        {
            Assert.True(left > 0, "Nothing came for five seconds.");
            Thread.Sleep(10);
            loop.frame(0.02);
        }
    }
}
