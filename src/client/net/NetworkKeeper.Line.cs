using System.Net;
using System.Net.NetworkInformation;

/// <summary>How lines are sought, and how their comings and goings are told.</summary>
public sealed partial class NetworkKeeper
{
    /// <summary>Whether this computer has a network. Tests put in an answer of their own.</summary>
    public static Func<bool> isOnline { get; set; } = NetworkInterface.GetIsNetworkAvailable;

    /// <summary>Until then the time without a network has been counted.</summary>
    double offlineLimit;

    void onSocketConnected()
    {
        connectingLimit = 0;
        onConnectedFlag = connected = true;
        // That was the end of an earlier line.
        onDisconnectedFlag = false;
    }

    void onSocketDisconnected()
    {
        addDisconnectCount();
        // Attempts that were given up may end when a newer one has led to a line; it must not go with them.
        if (!Network.connected) onDisconnectedFlag = true;
    }

    void addDisconnectCount()
    {
        disconnectCountAdded = true;
        disconnectCount++;
    }

    protected override void onFrame()
    {
        if (destroyed) return;
        if (disconnectCountAdded) checkDisconnectCount();
        if (!onConnectedFlag && !onDisconnectedFlag) return;
        cancel(onConnected);
        cancel(onDisconnected);
        later(settling, onDisconnectedFlag ? onDisconnected : onConnected);
        onConnectedFlag = onDisconnectedFlag = false;
    }

    void checkDisconnectCount()
    {
        disconnectCountAdded = false;
        if (disconnectCount < limits.disconnectMaxCount)
        {
            restart(limits.disconnectResetDelayMs / 1000.0, resetDisconnectCount);
            return;
        }
        stopReconnect = true;
        disconnectCount = 0;
        cancel(deadTick);
        sys.dispatch(GameEvent.CONNECT_FAILD_FREQUENTLY);
        if (!Network.startCount) sys.dispatch(GameEvent.CANCEL_MASK);
    }

    void resetDisconnectCount() => disconnectCount = 0;

    /// <summary>Each second without a line.</summary>
    void deadTick()
    {
        if (Time.real < connectingLimit || connected || Network.connected) return;
        var (type, host, port) = target();
        checkEnvironment(host);
        if (Network.env == NETWORK_ENV.NONE)
        {
            countOffline();
            return;
        }
        if (type != SERVER_TYPE.NONE)
        {
            Log.print($"try connect to {type}>{host}:{port}");
            Network.type = type;
            Network.connect(host, port);
        }
        connectingLimit = Time.real + limits.reconnectRetryIntervalMs / 1000.0;
        sys.dispatch(ChatEvent.SERVER_TRY_CONNECT);
    }

    /// <summary>Nothing is tried, so nothing fails: what counts is the time in which it would have, and the player is asked as well.</summary>
    void countOffline()
    {
        if (Time.real < offlineLimit) return;
        offlineLimit = Time.real + limits.reconnectRetryIntervalMs / 1000.0;
        addDisconnectCount();
    }

    static (SERVER_TYPE type, string host, int port) target()
    {
        if (Runtime.login?.serverInfo is { } game) return (SERVER_TYPE.GAME, game.ServerAddr, game.ServerPort);
        if (Setting.hasAccountInfo()) return (SERVER_TYPE.ENTRANCE, Config.server.server_ip, Config.server.server_port);
        return (SERVER_TYPE.NONE, "", 0);
    }

    /// <summary>A server on this computer needs no network.</summary>
    static void checkEnvironment(string host)
    {
        bool near = host == "localhost" || (IPAddress.TryParse(host, out var address) && IPAddress.IsLoopback(address));
        var env = near || isOnline() ? NETWORK_ENV.WIFI : NETWORK_ENV.NONE;
        if (env == Network.env) return;
        Network.env = env;
        sys.dispatch(SystemEvent.NETWORK_ENV_CHANGE);
    }

    void onConnected()
    {
        cancel(deadTick);
        restart(liveTick);
        View.loadingScreen?.setText("");
        // Only a session that stands asks once more for what got lost on the way.
        if (!Network.startCount) sys.dispatch(GameEvent.CANCEL_MASK);
        else awaitAnswer();
        sys.dispatch(ChatEvent.SERVER_CONNECT);
        sys.dispatch(GameEvent.SERVER_CONNECT);
    }

    void onDisconnected()
    {
        sys.dispatch(ChatEvent.SERVER_DISCONNECT);
        // An attempt has failed; there was no line.
        if (!connected) return;
        View.loadingScreen?.setText(DBC.text.system_waiting_connect);
        connected = false;
        stopPing();
        cancel(liveTick);
        cancel(onReloginFailed);
        if (Runtime.console != null) Runtime.console.ping = -1;
        sys.dispatch(GameEvent.SERVER_DISCONNECT);
        if (!stopReconnect) restart(deadTick);
    }
}
