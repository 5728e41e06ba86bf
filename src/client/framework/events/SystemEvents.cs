/// <summary>
/// Names the messages for the network connection, the game shell, views and scenes, and a few small
/// helpers such as animation keyframes and timelines. Connection state appears at more than one
/// level: SocketEvent names the raw socket, SystemEvent the messages exchanged, and GameEvent the
/// server connection as the game sees it. Choose the level deliberately, because a listener on one
/// hears nothing from the others.
/// </summary>
public static class SocketEvent
{
    public const string CONNECTED = "SocketEvent.CONNECTED", DATA = "SocketEvent.DATA", DISCONNECTED = "SocketEvent.DISCONNECTED";
}

public static class SystemEvent
{
    /// <summary>
    /// MSG_SENT and MSG_RECEIVED concern messages, whereas SocketEvent.DATA concerns incoming
    /// socket data. Received bytes and received messages need not correspond one to one on a stream
    /// socket.
    /// </summary>
    public const string MSG_SENT = "SystemEvent.MSG_SENT", MSG_RECEIVED = "SystemEvent.MSG_RECEIVED", INIT_MSG = "SystemEvent.INIT_MSG",
        STARTUP_COMPLETE = "SystemEvent.STARTUP_COMPLETE", PONG = "SystemEvent.PONG", NETWORK_ENV_CHANGE = "SystemEvent.NETWORK_ENV_CHANGE",
        KILL_SESSION = "SystemEvent.KILL_SESSION", ERROR_MSG = "SystemEvent.ERROR_MSG";
}

public static class GameEvent
{
    /// <summary>
    /// Popups and tooltips have separate show and hide names, so code that raises one must also see
    /// that its counterpart is sent. SHOW_DISCONNECT is distinct from SERVER_DISCONNECT, which lets
    /// a lost connection be handled without necessarily displaying it.
    /// </summary>
    public const string PROMPT = "GameEvent.PROMPT", ALERT = "GameEvent.ALERT", POP_CURR = "GameEvent.POP_CURR",
        POPUP_UI = "GameEvent.POPUP_UI", HIDE_POPUP_UI = "GameEvent.HIDE_POPUP_UI", CHECK_SCHEDULE = "GameEvent.CHECK_SCHEDULE",
        CHECK_BACKGROUND = "GameEvent.CHECK_BACKGROUND", CHECK_FESTIVAL = "GameEvent.CHECK_FESTIVAL",
        MAINTAIN_UPDATE = "GameEvent.MAINTAIN_UPDATE", MAINTAIN_NOTICE = "GameEvent.MAINTAIN_NOTICE",
        SHOW_TOOLTIP = "GameEvent.SHOW_TOOLTIP", HIDE_TOOLTIP = "GameEvent.HIDE_TOOLTIP", ENTER_HALL = "GameEvent.ENTER_HALL",
        ENTER_STORY = "GameEvent.ENTER_STORY", SERVER_CONNECT = "GameEvent.SERVER_CONNECT",
        SERVER_DISCONNECT = "GameEvent.SERVER_DISCONNECT", CONNECT_FAILD_FREQUENTLY = "GameEvent.CONNECT_FAILD_FREQUENTLY",
        SHOW_DISCONNECT = "GameEvent.SHOW_DISCONNECT", RESTART = "GameEvent.RESTART", LOGOUT = "GameEvent.LOGOUT",
        ENTER_BATTLE_FAILED = "GameEvent.ENTER_BATTLE_FAILED", DUPLICATE_BATTLE = "GameEvent.DUPLICATE_BATTLE",
        SERVER_CMD = "GameEvent.SERVER_CMD", CLIENT_CMD = "GameEvent.CLIENT_CMD", CANCEL_MASK = "GameEvent.CANCEL_MASK",
        QUALITY_CHANGE = "GameEvent.QUALITY_CHANGE", CRASH = "GameEvent.CRASH", ESC = "GameEvent.ESC",
        WEB_MESSAGE = "GameEvent.WEB_MESSAGE", WEB_CLOSED = "GameEvent.WEB_CLOSED", REFRESH_WEB = "GameEvent.REFRESH_WEB",
        WEB_INVOKE = "GameEvent.WEB_INVOKE", URL_SCHEME = "GameEvent.URL_SCHEME";
}

public static class ViewEvent
{
    /// <summary>
    /// SCENE_LOADED and SCENE_ACTIVE are two stages, as in Unity, where a loaded scene is not
    /// necessarily the active one. Choose SCENE_ACTIVE for work that depends on the active scene.
    /// </summary>
    public const string START = "ViewEvent.START", ADDED = "ViewEvent.ADDED", REMOVED = "ViewEvent.REMOVED", EMPTY = "ViewEvent.EMPTY",
        OVERLAPED = "ViewEvent.OVERLAPED", SHOW_UI_SCENE = "ViewEvent.SHOW_UI_SCENE", LOADING_REMOVED = "ViewEvent.LOADING_REMOVED",
        SCENE_LOADED = "ViewEvent.SCENE_LOADED", SCENE_ACTIVE = "ViewEvent.SCENE_ACTIVE";
}

public static class HelpEvent { public const string SHOW_HELP = "HelpEvent.SHOW_HELP"; }

public static class AnimEvent { public const string KEYFRAME = "AnimEvent.KEYFRAME"; }

public static class TimelineEvent { public const string TRIGGER = "TimelineEvent.TRIGGER"; }

public static class DataCollectEvent
{
    /// <summary>
    /// Each analytics component reports its own initialisation, so one being ready says nothing
    /// about the other.
    /// </summary>
    public const string TD_INITED = "DataCollectEvent.TD_INITED", GRAVITY_INITED = "DataCollectEvent.GRAVITY_INITED";
}
