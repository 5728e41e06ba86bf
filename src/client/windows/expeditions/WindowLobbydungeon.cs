/*
 * Lists the ways under the dungeon jump id when opened, clears them when closed, and opens the
 * chosen way's window with its battle type.
 */
using dbc;

/// <summary>The gates to dungeons, grottoes and shrines.</summary>
public sealed class WindowLobbydungeon : WaysWindow
{
    protected override void onOpen()
    {
        currency.update();
        showWays(DBC.clientConstants.dungeonJumpId);
    }

    protected override void onClose() => list.fill([]);
    protected override void go(WindowRef way) => View.open(way.windowId, way.battleType);

    /// <summary>
    /// Answers the arena step alone, and gives null while no arena row is listed.
    /// </summary>
    public override Box? getGuideRect(GuideStep step) => step.element != GUIDE_ELEMENT.BTN_ARENA ? null
        : list.items.Values.LastOrDefault(static row => row.data is WindowRef { windowId: WINDOW_ID.ARENA })?.node.find("center") as Box;
}
