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
}
