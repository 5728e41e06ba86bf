using op;

/// <summary>Whether the line is alive. Before the logon there are no pings; then the answers that are due tell it.</summary>
public sealed partial class NetworkKeeper
{
    const double ignoredPong = 3600;

    bool waitingPing, waitingPong, waitingLag;
    double nextPingTime, nextPongTime, highLagTime;

    /// <summary>The login waits for the server until then.</summary>
    double answerLimit = double.MaxValue;

    /// <summary>Each second with a line.</summary>
    void liveTick()
    {
        if (waitingPing && Time.real > nextPingTime) ping();
        if ((waitingPong && Time.real > nextPongTime) || Time.real > answerLimit) onPongLost();
        if (waitingLag && Time.real > highLagTime)
        {
            waitingLag = false;
            Runtime.console.isLag = true;
        }
    }

    void ping()
    {
        var message = pb_login.C_PING.CreateBuilder().SetTick(Runtime.time.tick).SetServerNumber(Network.serverNumber);
        if (Runtime.console.ping > 0) message.SetLastLag(Runtime.console.ping);
        Network.send(OPCODE.LOGIN_C_PING, message.Build());
        PingChecker.setPing(unchecked((int)Runtime.time.tick), Runtime.time.utc_ms);
        waitingPing = false;
        waitingPong = true;
        waitingLag = true;
        nextPingTime = Time.real + limits.pingIntervalMs / 1000.0;
        highLagTime = Time.real + limits.highLagMs / 1000.0;
        nextPongTime = Time.real + (Network.ignorePong ? ignoredPong : limits.pongLostDelayMs / 1000.0);
    }

    void onPong(int clientNumber)
    {
        waitingPing = true;
        waitingPong = false;
        waitingLag = false;
        PingChecker.answer();
        Network.clearCache(clientNumber);
        Runtime.console.isLag = false;
    }

    void onPongLost()
    {
        stopPing();
        Runtime.console.ping = -1;
        Log.printWarning("pong lost");
        Network.closeAll();
        // A session that stands asks again on the next line; until then nobody should ask twice.
        if (!Network.startCount) sys.dispatch(GameEvent.CANCEL_MASK);
    }

    void delayPing()
    {
        (waitingPing, waitingPong) = (true, false);
        nextPingTime = Time.real + limits.pingIntervalMs / 1000.0;
    }

    void stopPing()
    {
        waitingPing = waitingPong = waitingLag = false;
        answerLimit = double.MaxValue;
    }

    void onAsked(OPCODE request)
    {
        if (!Network.startCount) awaitAnswer();
    }

    void onAnswered(OPCODE request) => answerLimit = double.MaxValue;

    void onInitialState(OPCODE opcode)
    {
        if (!Network.startCount) awaitAnswer();
    }

    void awaitAnswer() => answerLimit = Time.real + limits.pongLostDelayMs / 1000.0;
}
