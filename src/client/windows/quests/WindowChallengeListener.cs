/*
 * Keeps the pass overview current: a currency change updates that area alone, while an activated
 * pass or a changed challenge redraws all buttons.
 */
using runtime.quest;

namespace module.listener;

public sealed class WindowChallengeListener : ListenerBase
{
    [Inject] readonly WindowChallenge view = null!;

    public override void start()
    {
        sys.listen(UserNotification.UPDATE, view.updateCurrency);
        sys.listen(QuestNotification.BATTLEPASS_ACTIVE, onBattlepass);
        sys.listen(QuestNotification.CHALLENGE_UPDATE, onChallenge);
    }

    void onBattlepass(int id) => view.refreshAll();
    void onChallenge(ChallengeVO challenge) => view.refreshAll();
}
