/*
 * Resumes a broken session in two exchanges: reconnect ends in RELOGIN_START or RELOGIN_FAILED,
 * and reconnectOver is answered by RELOGIN_COMPLETE. Both are set off by events that start listens
 * to, so the caller needs no reference to this service. Pongs, logouts and account answers are
 * likewise turned into events.
 */
using op;
using pb_login;

namespace module.service;

/// <summary>What keeps a login going, takes it up again, or ends it; and accounts of the game's own.</summary>
public sealed partial class LoginService
{
    public void reconnect() => send(OPCODE.LOGIN_C_RECONNECT, C_RECONNECT.CreateBuilder().SetServerNumber(Network.serverNumber).Build());

    void reconnectHandler(S_RECONNECT answer)
    {
        if (isDone(answer, answer.Result)) sys.dispatch(LoginEvent.RELOGIN_START, answer.ClientNumber);
        else sys.dispatch(LoginEvent.RELOGIN_FAILED);
    }

    public void reconnectOver() => send(OPCODE.LOGIN_C_RECONNECT_OVER_CLIENT, C_RECONNECT_OVER_CLIENT.CreateBuilder().Build());

    void reconnectOverHandler(S_RECONNECT_OVER_SERVER message) => sys.dispatch(LoginEvent.RELOGIN_COMPLETE);

    void pongHandler(S_PONG answer)
    {
        // Both ticks are cut to 32 bits and the difference may wrap, which keeps it right across
        // an overflow: a tick of 2147483647 answered 30 later still gives 30.
        Runtime.console.ping = unchecked((int)Runtime.time.tick - (int)answer.Tick);
        if (answer.HasServerUtcMs) Runtime.time.follow(answer.ServerUtcMs);
        sys.dispatch(SystemEvent.PONG, answer.ClientNumber);
    }

    void logoutHandler(S_LOGOUT message)
    {
        // ADDICTION raises KICKED and no LOGOUT. For other reasons the enum's name is the key of
        // the error text, so renaming a value loses its message.
        if (message.Reason == S_LOGOUT.Types.REASON.ADDICTION) sys.dispatch(AddictionNotification.KICKED);
        else sys.dispatch(LoginEvent.LOGOUT, DBC.getErrorMsg(message.Reason.ToString()),
            message.Reason is S_LOGOUT.Types.REASON.KICKED or S_LOGOUT.Types.REASON.REMOTE_LOGIN);
    }

    public void registerAccount(string username, string password) =>
        send(OPCODE.LOGIN_C_REGISTER_ACCOUNT, C_REGISTER_ACCOUNT.CreateBuilder().SetAccount(username).SetPassword(password).Build());

    public void checkAccount(string username, string password) =>
        send(OPCODE.LOGIN_C_CHECK_ACCOUNT, C_CHECK_ACCOUNT.CreateBuilder().SetAccount(username).SetPassword(password).Build());

    void registerAccountHandler(S_REGISTER_ACCOUNT answer) => tell(answer, answer.Result, LoginNotification.REGISTER_COMPLETE);
    void checkAccountHandler(S_CHECK_ACCOUNT answer) => tell(answer, answer.Result, LoginNotification.CHECK_COMPLETE);

    /// <summary>
    /// Both account answers end here. The ERROR event carries no cause, so a listener learns only
    /// that the request failed.
    /// </summary>
    static void tell<T>(protocol.Message answer, T result, string complete) where T : struct, Enum =>
        sys.dispatch(succeeded(answer, result) ? complete : LoginNotification.ERROR);
}
