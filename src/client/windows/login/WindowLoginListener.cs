namespace module.listener;

/// <summary>Lets the login begin, and closes the window when the game server is reached.</summary>
public sealed class WindowLoginListener : ListenerBase
{
    [Inject] readonly WindowLogin view = null!;

    public override void start()
    {
        sys.listen(LoginEvent.START_LOGIN, onStartLogin);
        sys.listen(GameEvent.SHOW_DISCONNECT, onShowDisconnect);
        sys.listen(GameEvent.SERVER_CONNECT, onServerConnected);
    }

    void onStartLogin() => sys.dispatch(Network.isStarted ? LoginEvent.LOGIN_RECONNECT : LoginEvent.LOGIN_CONNECT);
    void onShowDisconnect() => view.checkDefaultLogin();
    void onServerConnected() => view.Close();
}
