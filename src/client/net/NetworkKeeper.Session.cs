using runtime.common;

/// <summary>What is to be done on a new line: log in, or go on where the last one broke.</summary>
public sealed partial class NetworkKeeper
{
    void onAuthComplete()
    {
        if (Network.startCount) resume();
        else login();
    }

    /// <summary>Also after a break in the middle of a login: the server has no session yet that could go on.</summary>
    void login()
    {
        sys.dispatch(LoginEvent.TRY_LOGIN);
        awaitAnswer();
        View.loadingScreen?.show(LOADING_SCREEN_TYPE.TEXT_AND_BAR, true);
        View.loadingScreen?.setText(DBC.text.system_logining);
    }

    void resume()
    {
        sys.dispatch(LoginEvent.TRY_RELOGIN);
        restart(limits.pongLostDelayMs / 1000.0, onReloginFailed);
    }

    void onLogon()
    {
        Network.startCount = true;
        onSessionStands();
    }

    /// <summary>The server has taken up the session and tells how many requests it has got.</summary>
    void onReloginStart(int clientNumber)
    {
        cancel(onReloginFailed);
        Network.resend(clientNumber);
        // The line may die right now; without pings nobody would notice.
        delayPing();
        sys.dispatch(LoginEvent.RELOGIN_OVER);
    }

    void onReloginComplete() => onSessionStands();

    void onSessionStands()
    {
        disconnectCount = 0;
        answerLimit = double.MaxValue;
        delayPing();
    }

    void onReloginFailed()
    {
        cancel(onReloginFailed);
        stopReconnect = true;
        View.open(WINDOW_ID.ALERT, new AlertData { content = DBC.text.relogin_alert, isUrgent = true, onOK = Handler.make(askRestart) });
        sys.dispatch(GameEvent.CANCEL_MASK);
    }

    static void askRestart() => sys.dispatch(GameEvent.RESTART);
}
