/*
 * Lists the ways to duel and shows the invitations that go with those the player can use.
 */
using dbc;
using static CURRENCY_TYPE;

/// <summary>All ways to duel.</summary>
public sealed class WindowLobbyarena : WaysWindow
{
    protected override void onOpen()
    {
        var ways = showWays(DBC.clientConstants.arenaJumpId);
        bool isOpen(WINDOW_ID window) => ways.Any(way => way.windowId == window && Runtime.user.level >= way.openLevel);
        var (live, quiet) = (isOpen(WINDOW_ID.RTA), isOpen(WINDOW_ID.AIARENA));
        // INVITATION comes first, and the others close up behind it: with both ways open AIA and
        // then RTA, with only one open that one in second place, with neither just INVITATION.
        currency.setStyle(INVITATION, quiet ? INVITATION_AIA : live ? INVITATION_RTA : NONE, quiet && live ? INVITATION_RTA : NONE, NONE);
        currency.update();
    }

    protected override void go(WindowRef way)
    {
        if (way.windowId == WINDOW_ID.RTA && !Runtime.rtaInitialized) View.prompt(DBC.text.rta_not_initialized);
        else base.go(way);
    }

    public override Box? getGuideRect(GuideStep step) => step.element != GUIDE_ELEMENT.BTN_ARENA ? null
        : list.items.Values.FirstOrDefault(static row => row.data is WindowRef { windowId: WINDOW_ID.ARENA })?.node as Box;
}
