/*
 * Passes siege and chat notifications on to the siege hall. start only registers the handlers, and
 * the two private ones adapt or filter an event before the view is called.
 */
using runtime.siege;

namespace module.listener;

public sealed class WindowSiegeListener : ListenerBase
{
    [Inject] readonly WindowSiege view = null!;

    public override void start()
    {
        sys.listen(SiegeNotification.UPDATE, view.init);
        sys.listen(SiegeNotification.CAMP_UPDATE, view.updateCamp);
        sys.listen(SiegeNotification.TALLY_RESULT, view.checkTally);
        sys.listen(SiegeNotification.PRESET_UPDATE, presetUpdateHandler);
        sys.listen(ChatNotification.NEW_CHAT, view.showNewChat);
        sys.listen(ChatNotification.IMPORTANT_CHAT, view.showImportantChat);
        sys.listen(SiegeNotification.MEMBER_UPDATE, energyUpdateHandler);
    }

    /// <summary>
    /// The changed keep itself is not needed, because the view counts the defences of the planned
    /// keeps afresh.
    /// </summary>
    void presetUpdateHandler(PresetKeep preset) => view.updateEnrollRequire();

    /// <summary>Only the player's own charges are shown.</summary>
    void energyUpdateHandler(SiegeMember member)
    {
        if (member.id == Runtime.user.id) view.updateCurrency();
    }
}
