/*
 * Gets the player from the stored account to a game server. getServer sends the account, and the
 * answer either opens the waiting window or logs out with a reason. From then on
 * queueUpdateHandler takes each message, first places in the line and at last the server itself.
 */
using op;
using pb_entrance;

namespace module.service;

/// <summary>Asks the entrance server for a game server, and waits in its queue if the town is full.</summary>
public sealed class EntranceService : ServiceBase
{
    public override void start()
    {
        recv<S_GET_SERVER>(getServerHandler);
        recv<S_UPDATE>(queueUpdateHandler);
    }

    public void getServer()
    {
        var account = Setting.account;
        send(OPCODE.ENTRANCE_C_GET_SERVER, C_GET_SERVER.CreateBuilder().SetAccount(account.account ?? "").SetDeviceId(Native.getDeviceID())
            .SetUtc(account.utc).SetToken(account.token ?? "").Build());
    }

    void getServerHandler(S_GET_SERVER answer)
    {
        if (isDone(answer, answer.Result))
        {
            (Runtime.login.serverInfo, Runtime.login.queueIndex) = (null, -1);
            // Server and place were reset just before, so the window shows nothing of an earlier
            // try; -1 stays until a line number comes.
            View.open(WINDOW_ID.ENTRANCE);
            return;
        }
        string reason = answer.Result == S_GET_SERVER.Types.ErrorCode.IP_CONNECTIONS_LIMIT ? DBC.getBootText("ip_limit_hint")
            : strutil.param(DBC.text.login_failed_reason, getReason(answer, answer.Result));
        sys.dispatch(LoginEvent.LOGOUT, reason, true);
    }

    void queueUpdateHandler(S_UPDATE message)
    {
        // A place in the line goes first: a message that has one is not searched for a server.
        if (message.HasLineNumber)
        {
            Runtime.login.queueIndex = message.LineNumber;
        }
        else if (message.HasServerInfo)
        {
            // The token has to be stored before the event goes out, since LoginService.auth sends
            // the one in Setting.account.
            updateAuthInfo(message.ServerInfo);
            Runtime.login.serverInfo = message.ServerInfo;
            sys.dispatch(LoginEvent.SERVER_INFO_GETTED);
            // The next line leads to the game server.
            Network.closeAll();
        }
    }

    static void updateAuthInfo(ServerInfo info)
    {
        (Setting.account.token, Setting.account.utc) = (info.Token, info.Utc);
        Setting.account.save();
    }
}
