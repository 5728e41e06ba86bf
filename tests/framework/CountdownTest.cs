namespace tests.framework;

public sealed class CountdownTest
{
    long now;

    public CountdownTest() => Countdown.clock = () => now;

    [Fact]
    public void the_last_second_reads_zero_but_has_not_expired()
    {
        var countdown = new Countdown(10);
        now += 9500;
        Assert.Equal((0, 0.5f, 10f, false), (countdown.remainSecond, countdown.remainSecondF, countdown.totalSecondF, countdown.expired));
        now += 500;
        Assert.True(countdown.expired);
        countdown.reset(60);
        Assert.Equal(60, countdown.remainSecond);
        // It has run for a while.
        countdown.reset(3, 30);
        Assert.Equal((3f, 30f), (countdown.remainSecondF, countdown.totalSecondF));
    }

    [Fact]
    public void what_cannot_be_left_has_expired()
    {
        Countdown[] all = [new(-5), new(-5L), new(2147483648L), new(-2.5f), new(float.PositiveInfinity)];
        now += 1000;
        Assert.All(all, c => Assert.True(c.expired));
    }
}
