/// <summary>
/// Keeps the line up as long as a login lasts: first to the entrance server, then to the game server that it names. After a
/// break it connects again and goes on with the session; a login that was not complete yet begins anew. Whoever wants to know
/// how the line is doing listens to the events; who speaks on it is the login service.
/// </summary>
public sealed partial class NetworkKeeper : Component
{
    const double tickInterval = 1;

    /// <summary>Lines that come and go within this time are not worth telling anybody.</summary>
    const double settling = 0.2;

    /// <summary>No line is to be sought any more until the player wants it.</summary>
    bool stopReconnect;

    /// <summary>Broken lines and attempts since the last session that stood.</summary>
    int disconnectCount;
    bool disconnectCountAdded;

    /// <summary>No attempt begins before.</summary>
    double connectingLimit;

    /// <summary>What the socket has told since the last frame, and what has been made of it so far.</summary>
    bool onConnectedFlag, onDisconnectedFlag, connected;
    bool destroyed;

    static dbc.ClientConstants limits => DBC.clientConstants;

    protected override void onAwake()
    {
        sys.listen(SocketEvent.CONNECTED, onSocketConnected);
        sys.listen(SocketEvent.DISCONNECTED, onSocketDisconnected);
        sys.listen(SystemEvent.PONG, onPong);
        sys.listen(SystemEvent.MSG_SENT, onAsked);
        sys.listen(SystemEvent.MSG_RECEIVED, onAnswered);
        sys.listen(SystemEvent.INIT_MSG, onInitialState);
        sys.listen(SystemEvent.KILL_SESSION, kill);
        sys.listen(LoginEvent.SERVER_INFO_GETTED, resetDisconnectCount);
        sys.listen(LoginEvent.AUTH_COMPLETE, onAuthComplete);
        sys.listen(LoginEvent.LOGON, onLogon);
        sys.listen(LoginEvent.RELOGIN_START, onReloginStart);
        sys.listen(LoginEvent.RELOGIN_COMPLETE, onReloginComplete);
        sys.listen(LoginEvent.RELOGIN_FAILED, onReloginFailed);
        sys.listen(LoginEvent.LOGOUT, onLogout);
        sys.listen(LoginEvent.LOGIN_RECONNECT, onLoginReconnect);
        restart(deadTick);
    }

    void restart(Action tick)
    {
        cancel(tick);
        every(0, tickInterval, tick);
    }

    void restart(double seconds, Action call)
    {
        cancel(call);
        later(seconds, call);
    }

    void kill()
    {
        if (destroyed) return;
        destroyed = true;
        cancelAll();
        sys.unlistenOf(this);
    }

    protected override void onRemoved() => kill();

    void onLogout(string reason, bool clearLogin) => stopReconnect = true;

    void onLoginReconnect()
    {
        (stopReconnect, disconnectCount) = (false, 0);
        View.loadingScreen?.setText(DBC.text.system_connecting);
        restart(deadTick);
    }
}
