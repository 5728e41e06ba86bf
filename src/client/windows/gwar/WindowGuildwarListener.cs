/*
 * Connects guild war, chat and user notifications to the main guild war window, which does all the
 * drawing. start registers the handlers once; most lead straight to a view method, while four
 * broad events share one refresh of currency and content.
 */
namespace module.listener;

public sealed class WindowGuildwarListener : ListenerBase
{
    [Inject] readonly WindowGuildwar view = null!;

    public override void start()
    {
        sys.listen(GwarNotification.INIT, initHandler);
        sys.listen(GwarNotification.WAR_START, initHandler);
        sys.listen(GwarNotification.ENROLL_UPDATE, initHandler);
        sys.listen(GwarNotification.PHASE_UPDATE, initHandler);
        sys.listen(GwarNotification.KEEP_UPDATE, keepUpdateHandler);
        sys.listen(GwarNotification.ALLY_KEEP_UPDATE, view.updateKeep);
        sys.listen(GwarNotification.NPC_UPDATE, view.updateNpc);
        sys.listen(ChatNotification.NEW_CHAT, view.showNewChat);
        sys.listen(ChatNotification.IMPORTANT_CHAT, view.showImportantChat);
        sys.listen(GwarNotification.MEMBER_REFRESH, view.update);
        sys.listen(UserNotification.UPDATE, view.updateCurrency);
        sys.listen(GwarNotification.TALLY_RESULT, view.showTallyResult);
    }

    void keepUpdateHandler(runtime.gwar.Keep keep) => view.updateKeep(keep);

    /// <summary>
    /// For events that may change both parts. MEMBER_REFRESH runs only the second call, a user
    /// update only the first.
    /// </summary>
    void initHandler()
    {
        view.updateCurrency();
        view.update();
    }
}
