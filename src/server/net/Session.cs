using protocol;
using server.game;

namespace server.net;

/// <summary>A player in the game. It outlives a broken line for some minutes and then goes on where it stopped.</summary>
sealed class Session(Player player)
{
    public static readonly TimeSpan patience = TimeSpan.FromMinutes(5);

    readonly SendLog log = new();
    Line? line;
    bool catchingUp;
    long brokenAt;

    public Player player { get; } = player;

    /// <summary>How many numbered requests of the client were done.</summary>
    public int done { get; private set; }

    public bool isLost => line == null && (player.isDeleted || Environment.TickCount64 - brokenAt > patience.TotalMilliseconds);

    /// <summary>What an older line still brings comes again on this one, and must not be done twice.</summary>
    public void begin(Line on)
    {
        if (line != null) line.session = null;
        (line, on.session) = (on, this);
        player.appear(isHere: true);
    }

    public void took(Message request)
    {
        if (Wire.isCounted(request)) done++;
    }

    public void send(Message message)
    {
        byte[] frame = Wire.write(message);
        if (Wire.isCounted(message)) log.add(frame);
        if (!catchingUp) line?.send(frame);
    }

    /// <summary>The client has everything up to this number.</summary>
    public void has(int number) => log.forget(number);

    /// <summary>Until the client has repeated what we lack, new messages only go into the log: they come after the old ones.</summary>
    public bool resume(Line on, int number)
    {
        if (!log.canResumeFrom(number)) return false;
        if (line != on) line?.close();
        has(number);
        begin(on);
        catchingUp = true;
        return true;
    }

    public void catchUp()
    {
        if (!catchingUp) return;
        catchingUp = false;
        foreach (byte[] frame in log.frames) line?.send(frame);
    }

    public void broke(Line which)
    {
        if (line != which) return;
        (line, brokenAt) = (null, Environment.TickCount64);
        player.appear(isHere: false);
    }

    public void end(Message? farewell = null)
    {
        if (farewell != null) line?.send(Wire.write(farewell));
        line?.close();
        line = null;
    }
}
