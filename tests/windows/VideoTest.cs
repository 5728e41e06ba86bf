using runtime.common;

namespace tests.windows;

public sealed class VideoTest : WindowClient
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void who_leaves_a_film_goes_on_where_it_began(bool byKey)
    {
        int told = 0;
        View.open(WINDOW_ID.VIDEO, new MoviePlaybackData { id = 1, handler = Handler.make(() => told++) });
        t.run(0.5);
        if (byKey) t.press(Key.escape);
        else t.tap("closeBtn");
        t.run(0.5);
        Assert.Equal((1, false), (told, View.isOpen(WINDOW_ID.VIDEO)));
    }

    /// <summary>The way out of the view behind it lies in the same corner.</summary>
    [Fact]
    public void a_second_click_leaves_only_the_film()
    {
        View.open(WINDOW_ID.DUNGEON);
        t.run(1);
        View.open(WINDOW_ID.VIDEO, new MoviePlaybackData { id = 1, handler = Handler.make(static () => { }) });
        t.run(1);
        t.tap("closeBtn");
        t.tap("closeBtn");
        t.run(1);
        Assert.Equal((false, true), (View.isOpen(WINDOW_ID.VIDEO), View.isOpen(WINDOW_ID.DUNGEON)));
    }

    [Fact]
    public void who_leaves_a_film_at_once_does_not_wait_in_the_dark()
    {
        TestMask.hang();
        View.open(WINDOW_ID.VIDEO, new MoviePlaybackData { id = 1 });
        t.run(0.5);
        t.press(Key.escape);
        t.run(1);
        Assert.False(View.masker.node.active);
    }
}
