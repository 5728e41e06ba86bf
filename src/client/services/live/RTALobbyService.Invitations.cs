using op;
using pb_rtalobby;

namespace module.service;

/// <summary>Members of a lobby invite each other to practise, as others do to friendly duels.</summary>
public sealed partial class RTALobbyService
{
    void listenToInvitations()
    {
        recv<S_INVITE>(practiseRequestHandler);
        recv<S_INVITE_NOTIFY>(practiseNotifyHandler);
        recv<S_INVITE_AGREE>(practiseAgreeHandler);
        recv<S_INVITE_REFUSE>(practiseRefuseHandler);
        recv<S_INVITE_COMPLETE>(practiseReplyHandler);
        recv<S_INVITE_CANCEL>(cancelRequestHandler);
    }

    public void practiseRequest(long userId) => send(OPCODE.RTALOBBY_C_INVITE, C_INVITE.CreateBuilder().SetTargetId(userId).Build());
    public void practiseCancel() => send(OPCODE.RTALOBBY_C_INVITE_CANCEL, C_INVITE_CANCEL.DefaultInstance);
    public void practiseAgree(long inviterId) => send(OPCODE.RTALOBBY_C_INVITE_AGREE, C_INVITE_AGREE.CreateBuilder().SetInvitorId(inviterId).Build());
    public void practiseRefuse(long inviterId) => send(OPCODE.RTALOBBY_C_INVITE_REFUSE, C_INVITE_REFUSE.CreateBuilder().SetInvitorId(inviterId).Build());

    static void practiseRequestHandler(S_INVITE answer)
    {
        if (answer.Result == S_INVITE.Types.ERROR_CODE.ALREADY_IN_BATTLE) RTAService.explainBusy();
        else if (succeededOrAlert(answer, answer.Result)) sys.dispatch(RTALobbyNotification.INVITE_SENT);
    }

    static void practiseNotifyHandler(S_INVITE_NOTIFY message)
    {
        data.inviter = new() { id = message.InviterId, name = message.InviterName, endTime = Runtime.time.until(message.ExpireUtc) };
        sys.dispatch(RTALobbyNotification.NEW_INVITER);
    }

    static void practiseAgreeHandler(S_INVITE_AGREE answer)
    {
        if (succeededOrAlert(answer, answer.Result)) forgetInviter();
    }

    static void practiseRefuseHandler(S_INVITE_REFUSE answer)
    {
        if (succeeded(answer, answer.Result)) forgetInviter();
    }

    static void forgetInviter()
    {
        data.inviter = null;
        sys.dispatch(RTALobbyNotification.REMOVE_INVITER);
    }

    static void practiseReplyHandler(S_INVITE_COMPLETE message)
    {
        if (data.inviter != null) forgetInviter();
        else View.close(WINDOW_ID.WAIT);
        switch (message.Result)
        {
            case S_INVITE_COMPLETE.Types.RESULT.CANCEL: sys.dispatch(RTALobbyNotification.INVITE_CANCEL); break;
            case S_INVITE_COMPLETE.Types.RESULT.REFUSE: View.open(WINDOW_ID.ALERT, DBC.text.duel_refuse_notify); break;
            case S_INVITE_COMPLETE.Types.RESULT.AGREE: sys.dispatch(RTANotification.UNLOAD_BATTLE); break;
        }
    }

    static void cancelRequestHandler(S_INVITE_CANCEL answer) => succeeded(answer, answer.Result);
}
