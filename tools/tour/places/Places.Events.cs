/*
 * Lists the calendar's events, found by their row in the event list or by their holiday button on
 * the map, so the numbers depend on the order shown there. The two battles are given up through
 * leaveThere.
 */
namespace tour;

/// <summary>Guests of the calendar.</summary>
static partial class Places
{
    static readonly Place[] events =
    [
        new("fair", "eventBtn eventList/0", static me => me.change(static () => Runtime.loopevent.monstercustom!.monsters.Count, "summonBtn")),
        new("river festival", "eventBtn eventList/1", static me => me.press("getBtn")),
        new("snow festival", "eventBtn eventList/2", static me => me.press("collectBtn")),
        new("week of wishes", "eventBtn eventList/3", static me => me.press("tabArea/list/1")),
        new("river battles", "mapBtn holidayBtns/0 linearTab linearStartBtn", leaveThere),
        new("snow battles", "mapBtn holidayBtns/1 linearTab linearStartBtn", leaveThere),
    ];
}
