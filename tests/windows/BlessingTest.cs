using runtime.monster;
using runtime.summon;

namespace tests.windows;

public sealed class BlessingTest : WindowClient
{
    Monster? touched;

    void touch(Monster monster) => touched = monster;

    [Fact]
    public void a_tap_chooses_one_of_the_monsters_that_came()
    {
        (Runtime.user, Runtime.monster) = (new(), new() { bag = new(9) });
        Monster[] guests = [new(504, 1, 4), new(302, 1, 3), new(403, 1, 3)];
        View.open(WINDOW_ID.FISSION, new BlessingPick(2, []) { monsters = guests });
        t.run(1);
        sys.dispatch(SummonEvent.ANIM_END);
        sys.listen(HallEvent.TAP_MONSTER, touch);
        t.tap("selectButton");
        Assert.Same(guests[^1], touched);
    }

    [Fact]
    public void each_offer_among_ten_scrolls_needs_its_own_choice()
    {
        (Runtime.user, Runtime.monster) = (new(), new() { bag = new(9) });
        Monster guest = new(504, 1, 4);
        View.open(WINDOW_ID.FISSIONX, 2);
        t.run();
        Runtime.summon.scrollCounts[2] = 10;
        var window = (WindowFissionx)View.getOpenedWindow(WINDOW_ID.FISSIONX)!;
        window.addBlessing(new(2, []) { monsters = [guest] });
        sys.dispatch(SummonEvent.ANIM_END);
        window.selectedMonster = guest;
        t.tap("selectBtn");
        t.run(1);
        t.tap("yesBtn");
        t.run(1);
        t.tap("selectBtn");
        Assert.True(View.isOpen(WINDOW_ID.ALERT));
    }

    /// <summary>In builds that a store looks at.</summary>
    [Theory]
    [InlineData(29, WINDOW_ID.FISSION)]
    [InlineData(30, WINDOW_ID.ALERT)]
    public void a_reviewed_build_ends_the_calls_of_a_day(int called, WINDOW_ID expected)
    {
        Runtime.user = new();
        Runtime.monster = new() { bag = new(9) };
        Runtime.addiction = new() { todaySummonTimes = called };
        Runtime.summon.scrollCounts[1] = 5;
        var usual = Config.bases.publishType;
        try
        {
            Config.bases.publishType = PUBLISH_TYPE.SHENHE;
            View.open(WINDOW_ID.SUMMON, 1);
            t.run(1);
            t.tap("summonBtn");
            t.run(1);
            Assert.True(View.isOpen(expected));
        }
        finally
        {
            Config.bases.publishType = usual;
        }
    }
}
