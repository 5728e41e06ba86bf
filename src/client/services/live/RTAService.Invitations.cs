using op;
using pb_rta;

namespace module.service;

/// <summary>Friendly duels: somebody invites, the other one answers.</summary>
public sealed partial class RTAService
{
    void listenToInvitations()
    {
        recv<S_FRIENDLY_INVITE>(friendlyRequestHandler);
        recv<S_FRIENDLY_NOTIFY>(friendlyNotifyHandler);
        recv<S_FRIENDLY_AGREE>(friendlyAgreeHandler);
        recv<S_FRIENDLY_REFUSE>(friendlyRefuseHandler);
        recv<S_FRIENDLY_COMPLETE>(friendlyReplyHandler);
        recv<S_FRIENDLY_INVITE_CANCEL>(cancelRequestHandler);
    }

    public void friendlyRequest(long userId) => send(OPCODE.RTA_C_FRIENDLY_INVITE, C_FRIENDLY_INVITE.CreateBuilder().SetTargetId(userId).Build());
    public void friendlyCancel() => send(OPCODE.RTA_C_FRIENDLY_INVITE_CANCEL, C_FRIENDLY_INVITE_CANCEL.DefaultInstance);
    public void friendlyAgree(long inviterId) => send(OPCODE.RTA_C_FRIENDLY_AGREE, C_FRIENDLY_AGREE.CreateBuilder().SetInvitorId(inviterId).Build());
    public void friendlyRefuse(long inviterId) => send(OPCODE.RTA_C_FRIENDLY_REFUSE, C_FRIENDLY_REFUSE.CreateBuilder().SetInvitorId(inviterId).Build());

    static void friendlyRequestHandler(S_FRIENDLY_INVITE answer)
    {
        if (answer.Result == S_FRIENDLY_INVITE.Types.ERROR_CODE.ALREADY_IN_BATTLE) explainBusy();
        else if (succeededOrAlert(answer, answer.Result)) sys.dispatch(RTANotification.INVITE_SENT);
    }

    /// <summary>It need not be the player who fights: mostly he would not have come to ask.</summary>
    internal static void explainBusy() => View.open(WINDOW_ID.ALERT, DBC.text.duel_busy_notify);

    static void friendlyNotifyHandler(S_FRIENDLY_NOTIFY message)
    {
        rta.friendlyInviter = new() { id = message.InviterId, name = message.InviterName, endTime = Runtime.time.until(message.ExpireUtc) };
        sys.dispatch(RTANotification.NEW_INVITER);
    }

    static void friendlyAgreeHandler(S_FRIENDLY_AGREE answer)
    {
        if (succeededOrAlert(answer, answer.Result)) forgetInviter();
    }

    static void friendlyRefuseHandler(S_FRIENDLY_REFUSE answer)
    {
        if (succeeded(answer, answer.Result)) forgetInviter();
    }

    static void forgetInviter()
    {
        rta.friendlyInviter = null;
        sys.dispatch(RTANotification.REMOVE_INVITER);
    }

    static void friendlyReplyHandler(S_FRIENDLY_COMPLETE message)
    {
        // Whoever holds an invitation was invited; all others have invited.
        if (rta.friendlyInviter != null) forgetInviter();
        else View.close(WINDOW_ID.WAIT);
        if (message.Result == S_FRIENDLY_COMPLETE.Types.RESULT.CANCEL) sys.dispatch(RTANotification.INVITE_CANCEL);
        else if (message.Result == S_FRIENDLY_COMPLETE.Types.RESULT.REFUSE) View.open(WINDOW_ID.ALERT, DBC.text.duel_refuse_notify);
    }

    static void cancelRequestHandler(S_FRIENDLY_INVITE_CANCEL answer) => succeeded(answer, answer.Result);
}
