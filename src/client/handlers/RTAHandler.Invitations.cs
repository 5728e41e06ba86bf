using pb_rtalobby;
using runtime.common;

namespace module.handler;

/// <summary>Invitations to friendly duels, and to practice in a lobby. Both wait above the chat until they are answered.</summary>
public sealed partial class RTAHandler
{
    void listenToInvitations()
    {
        sys.listen(RTAEvent.FRIENDLY_REQUEST, onDuelRequest);
        sys.listen(RTAEvent.FRIENDLY_ACCEPT, onDuelAccept);
        sys.listen(RTAEvent.FRIENDLY_REJECT, onDuelReject);
        sys.listen(RTAEvent.FRIENDLY_TIMEOUT, onFriendlyTimeout);
        sys.listen(RTANotification.INVITE_SENT, onDuelSent);
        sys.listen(RTANotification.NEW_INVITER, onDuelReceive);
        sys.listen(RTANotification.REMOVE_INVITER, onDuelRemove);
        sys.listen(RTALobbyEvent.PRACTISE_REQUEST, onPractiseRequest);
        sys.listen(RTALobbyEvent.PRACTISE_ACCEPT, onPractiseAccept);
        sys.listen(RTALobbyEvent.PRACTISE_REJECT, onPractiseReject);
        sys.listen(RTALobbyEvent.PRACTISE_TIMEOUT, onPractiseTimeout);
        sys.listen(RTALobbyNotification.INVITE_SENT, onPractiseSent);
        sys.listen(RTALobbyNotification.NEW_INVITER, onPractiseReceive);
        sys.listen(RTALobbyNotification.REMOVE_INVITER, onPractiseRemove);
    }

    /// <summary>Why the player cannot fight anybody now; null if he can. What he only watches ends when his duel begins.</summary>
    static string? checkBattleError() =>
        isLoading ? DBC.text.wait_until_loading
        : LevelManager.curScene == SCENE.BATTLE && !Runtime.battle.isWatch || Runtime.rta.isInDuel ? DBC.text.cannot_during_battle
        : ownStatus is not (null or PLAYER_STATUS.PS_IDLE) ? DBC.text.current_battle_or_matching
        : null;

    static void ifFree(Action go, Action? otherwise = null)
    {
        if (checkBattleError() is not { } reason)
        {
            go();
            return;
        }
        View.open(WINDOW_ID.ALERT, reason);
        // Nobody is left waiting.
        otherwise?.Invoke();
    }

    void onDuelRequest(long userId) => ifFree(() => service.friendlyRequest(userId));
    void onDuelAccept(long userId) => ifFree(() => service.friendlyAgree(userId), () => service.friendlyRefuse(userId));
    void onDuelReject(long userId) => service.friendlyRefuse(userId);
    static void onFriendlyTimeout() => forgetRequests();
    void onDuelCancel() => service.friendlyCancel();
    void onDuelSent() => waitForAnswer(onDuelCancel);
    static void onDuelRemove() => forgetRequests();

    static void onDuelReceive()
    {
        if (Runtime.rta.friendlyInviter is { } inviter) ask(inviter.id, inviter.name, inviter.endTime, RTAEvent.FRIENDLY_ACCEPT, RTAEvent.FRIENDLY_REJECT);
    }

    void onPractiseRequest(long userId) => ifFree(() => lobbyService.practiseRequest(userId));
    void onPractiseAccept(long userId) => ifFree(() => lobbyService.practiseAgree(userId), () => lobbyService.practiseRefuse(userId));
    void onPractiseReject(long userId) => lobbyService.practiseRefuse(userId);
    static void onPractiseTimeout() => forgetRequests();
    void onPractiseCancel() => lobbyService.practiseCancel();
    void onPractiseSent() => waitForAnswer(onPractiseCancel);
    static void onPractiseRemove() => forgetRequests();

    static void onPractiseReceive()
    {
        if (Runtime.rtalobby.inviter is { } inviter) ask(inviter.id, inviter.name, inviter.endTime, RTALobbyEvent.PRACTISE_ACCEPT, RTALobbyEvent.PRACTISE_REJECT);
    }

    static void waitForAnswer(Callback cancel) => View.open(WINDOW_ID.WAIT, new WaitData
    {
        content = DBC.text.waiting_response_prompt,
        remain = new(DBC.rtaConstants.battleInviteExpireSecond),
        onCancel = Handler.make(cancel),
    });

    static void ask(long id, string name, Countdown remain, string accept, string reject)
    {
        (Runtime.chat ??= new()).add(new ConfirmData
        {
            content = strutil.directed(strutil.format(DBC.text.duel_request_notify, name)),
            onYes = Handler.make(() => sys.dispatch(accept, id)),
            onNo = Handler.make(() => sys.dispatch(reject, id)),
            remain = remain,
        });
        sys.dispatch(ChatNotification.IMPORTANT_CHAT);
    }

    static void forgetRequests()
    {
        Runtime.chat?.removeConfirm();
        sys.dispatch(ChatNotification.IMPORTANT_CHAT);
    }
}
