/*
 * Connects the battle pass window to events: currency and challenge changes redraw parts of it,
 * and a test purchase goes to the service, whose completion notice refreshes the page.
 */
using module.service;
using runtime.quest;

namespace module.listener;

public sealed class WindowBattlepassListener : ListenerBase
{
    [Inject] readonly WindowBattlepass view = null!;
    [Inject] readonly AddictionService addictionService = null!;

    public override void start()
    {
        sys.listen(UserNotification.UPDATE, view.updateCurrency);
        sys.listen(QuestNotification.CHALLENGE_UPDATE, onChallenge);
        sys.listen(AddictionEvent.TEST_BUY, onTestBuy);
        sys.listen(AddictionNotification.TEST_BUY_COMPLETE, view.refresh);
    }

    void onTestBuy(int paymentId, int param) => addictionService.testBuy(paymentId, param);

    void onChallenge(ChallengeVO challenge)
    {
        // Hints cover every chapter, so they are recounted even if the challenge is not in the
        // open one.
        view.checkHint();
        view.update(challenge);
    }
}
