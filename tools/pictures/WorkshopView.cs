/*
 * Opens the workshop window and plays taps on it, so that a picture shows monsters already chosen.
 * begin serves the views that are described by a list of taps; evolution prepares its monsters
 * first and finds its rows by itself. Both wait 0.4 on the UI clock before they touch the window,
 * since part looks for controls in the opened one.
 */
using runtime.monster;

namespace pictures;

/// <summary>A monster that is about to grow.</summary>
static class WorkshopView
{
    static void begin(params string[] taps) => GameView.begin("chara", () =>
    {
        (Runtime.user.expBottle, Runtime.user.devilmon, Runtime.user.mushroomCount) = (new() { count = 7, exp = 2600 }, 3, 1);
        View.open(WINDOW_ID.MODIFY);
        UIClock.invoke(0.4, () =>
        {
            var list = part<DataListVirtual>("list");
            // Played in the given order. A tap that reads as a number is a row of the list, as
            // "11"; anything else is the name of a button, as "angelmonBtn".
            foreach (string tap in taps)
                if (int.TryParse(tap, out int row)) list.onClick!(row);
                else part<Button>(tap).onClick!();
        });
    });

    /// <summary>
    /// Throws if the window isn't open or has no such control, so a renamed node shows up at once.
    /// </summary>
    static T part<T>(string name) where T : Component => View.getOpenedWindow(WINDOW_ID.MODIFY)!.node.below<T>().First(found => found.node.name == name);

    public static void empty() => begin();
    public static void ready() => begin("11", "14", "20", "angelmonBtn", "skillmonBtn");
    public static void evolution() => GameView.begin("chara", static () =>
    {
        // Raised to the highest level before the window opens, so that it meets them fully grown.
        foreach (var monster in Runtime.monster.bag.Where(static monster => monster.star == 4)) monster.stat.level = monster.maxLevel;
        View.open(WINDOW_ID.MODIFY, (int)WindowModify.TAB_TYPE.EVOLVE);
        UIClock.invoke(0.4, static () =>
        {
            var monsters = Runtime.monster.getMainList();
            // The list wants a row, not a monster, so the place in the unfiltered main list is
            // looked up. At most four are tapped.
            foreach (var monster in monsters.FindAll(static monster => monster.star == 4).Take(4)) part<DataListVirtual>("list").onClick!(monsters.IndexOf(monster));
        });
    });

    public static void bottle() => begin("angelmonBtn", "23", "24");
}
