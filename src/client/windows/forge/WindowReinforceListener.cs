using module.service;
using runtime.rune;

namespace module.listener;

public sealed class WindowReinforceListener : ListenerBase
{
    [Inject] readonly WindowReinforce view = null!;
    [Inject] readonly RuneService service = null!;

    public override void start()
    {
        sys.listen(RuneEvent.POWERUP, onPowerup);
        sys.listen(RuneEvent.POWERUP_QUICK, onPowerupQuick);
        sys.listen(UserNotification.UPDATE, view.updateCost);
        sys.listen(RuneNotification.POWERUP_RESULT, view.showPowerupResult);
        sys.listen(GemNotification.CONVERT_RESULT, view.startConvert);
        sys.listen(GemNotification.AMPLIFY_RESULT, view.startAmplify);
        sys.listen(GemNotification.REFORGE_RESULT, view.startReforge);
        sys.listen(GemNotification.REFORGE_CONFIRMED, view.confirmReforge);
        sys.listen(GemNotification.RESET_RESULT, view.startReset);
        sys.listen(RuneNotification.REMOVE, view.removeRune);
        sys.listen(RuneNotification.MARKED, view.updateMark);
        sys.listen(RuneNotification.OPERATION_FAILED, release);
        sys.listen(ChatNotification.NEW_CHAT, view.showNewChat);
        sys.listen(ChatNotification.IMPORTANT_CHAT, view.showImportantChat);
    }

    void onPowerup(Rune rune) => service.powerup(rune.id);
    void onPowerupQuick(Rune rune, int level) => service.powerupQuick(rune.id, level);
    void release() => view.block(false);
}
