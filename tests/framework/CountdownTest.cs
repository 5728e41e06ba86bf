namespace tests.framework;

public sealed class CountdownTest
{
    sealed class Clock : TimeProvider
    {
        public DateTimeOffset now = DateTimeOffset.UnixEpoch;
        public override DateTimeOffset GetUtcNow() => now;
    }

    readonly Clock clock = new();

    public CountdownTest() => WallClock.source = clock;

    [Fact]
    public void the_last_second_reads_zero_but_has_not_expired()
    {
        var countdown = new Countdown(10);
        clock.now += TimeSpan.FromSeconds(9.5);
        Assert.Equal((0, 0.5f, 10f, false), (countdown.remainSecond, countdown.remainSecondF, countdown.totalSecondF, countdown.expired));
        clock.now += TimeSpan.FromSeconds(0.5);
        Assert.True(countdown.expired);
        countdown.reset(60);
        Assert.Equal(60, countdown.remainSecond);
    }

    [Fact]
    public void what_cannot_be_left_has_expired()
    {
        Countdown[] all = [new(-5), new(-5L), new(2147483648L), new(-2.5f), new(float.PositiveInfinity)];
        clock.now += TimeSpan.FromSeconds(1);
        Assert.All(all, c => Assert.True(c.expired));
    }
}
