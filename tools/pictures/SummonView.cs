/*
 * Shows the summon windows with sample scrolls, and the monsters that come out of them. Every view
 * goes through begin, which sets up the state and the summon service in the "chara" place and then
 * runs the view's own step. Results that a server would send are built here by hand and either
 * passed to a window or dispatched as messages.
 */
using runtime.monster;
using runtime.summon;

namespace pictures;

/// <summary>The scrolls, and whoever answers them.</summary>
static class SummonView
{
    static void begin(Action then) => GameView.begin("chara", () =>
    {
        (Runtime.summon, Runtime.flashevent, Runtime.addiction) = (new(), new(), new());
        // It begins without any scrolls.
        sys.context!.instantiateActor(typeof(module.service.SummonService), null);
        // Has to follow the start of the service. An odd scroll id gets 4 + 9 = 13 scrolls, an
        // even one 4.
        foreach (int scroll in DBC.scrolls.Keys) Runtime.summon.scrollCounts[scroll] = 4 + 9 * (scroll % 2);
        foreach (var piece in DBC.scrollPieces.Values) Runtime.summon.pieceCounts[piece.id] = 10 * piece.id;
        then();
    });

    public static void scrolls() => begin(static () => View.open(WINDOW_ID.SUMMON));
    public static void bright() => begin(static () => View.open(WINDOW_ID.SUMMON, 2));

    public static void rates() => begin(static () =>
    {
        // Set before the windows open, so that they find a count of 12 when they first read it.
        Runtime.summon.pityMap[commdef.PITY_RANGE.PR_SCHOOL3].nat4Count = 12;
        View.open(WINDOW_ID.SUMMON, 2);
        View.open(WINDOW_ID.RATE);
    });

    public static void arrival() => begin(static () =>
    {
        View.open(WINDOW_ID.FISSION, new Monster(504, 1, 4) { isNewTemplate = true });
        hurry();
    });

    public static void blessing() => begin(static () =>
    {
        View.open(WINDOW_ID.FISSION, new BlessingPick(2, []) { monsters = [new(504, 1, 4), new(302, 1, 3), new(403, 1, 3)] });
        hurry();
    });

    /// <summary>
    /// Call it after the window is opened: the skip is sent 0.4 later on the UI clock, when the
    /// window is there to hear it.
    /// </summary>
    static void hurry() => UIClock.invoke(0.4, static () => sys.dispatch(SummonEvent.SKIP_ANIM));

    public static void ten() => begin(static () =>
    {
        // Overrides the 13 that begin gave to scroll 1, so none is left once the ten have been
        // drawn.
        Runtime.summon.scrollCounts[1] = 0;
        View.open(WINDOW_ID.FISSIONX, 1);
        UIClock.invoke(0.2, gather);
    });

    static void gather()
    {
        // Ten separate messages, one for each monster. The remainder marks four of them as new:
        // 202, 502, 102 and 302.
        foreach (int template in (int[])[101, 202, 303, 502, 403, 201, 102, 302, 103, 401])
            sys.dispatch(SummonNotification.SUMMON_SUCCESS, new Monster(template, 1, DBC.monsters[template].defaultStar) { isNewTemplate = template % 5 == 2 });
    }

    public static void growth() => begin(static () =>
    {
        // Takes the tenth monster, so the sample list needs at least ten. Its present level is the
        // result and the start lies three below: a monster of level 30 is shown growing from 27.
        var monster = Runtime.monster.getMainList()[9];
        var before = pb_monster.PowerupSnapshot.CreateBuilder().SetLevel(monster.level - 3).SetExp(0).SetSoulLevel(0).Build();
        var after = before.ToBuilder().SetLevel(monster.level).SetExp(50).Build();
        View.open(WINDOW_ID.FISSION, pb_monster.S_POWERUP.CreateBuilder().SetMonsterId(monster.id).SetBefore(before).SetAfter(after).Build());
        hurry();
    });
}
