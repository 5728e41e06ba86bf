using System.Globalization;

/// <summary>A line of figures for those who look after the game: frames, ping, memory, server and traffic.</summary>
public sealed class FPSDisplayer : Component
{
    public Text label;
    /// <summary>Seconds from one line to the next.</summary>
    public float UpdateInterval = 0.1f;

    double _lastInterval;
    int _frames;
    float _fps;

    protected override void onStart()
    {
        (_lastInterval, _frames) = (Time.real, 0);
        if (Config.bases.publishType == PUBLISH_TYPE.SHENHE) node.active = false;
        Network.countStart();
    }

    protected override void onFrame()
    {
        _frames++;
        if (Time.real <= _lastInterval + UpdateInterval) return;
        _fps = (float)(_frames / (Time.real - _lastInterval));
        (_frames, _lastInterval) = (0, Time.real);
        label.text = line();
    }

    string line()
    {
        string ping = Runtime.console == null ? "" : $" PING:{(Runtime.console.ping < 1 ? "Unknow" : Runtime.console.ping)}";
        string server = Config.server == null ? "" : $" IP:{Config.server.server_ip}";
        long reserved = Environment.WorkingSet >> 20, used = GC.GetTotalMemory(false) >> 20;
        return string.Create(CultureInfo.InvariantCulture, $"FPS:{_fps:F1}{ping} MEM:{reserved:F1}/{used:F1}MB{server} NET:{Network.countTick():F1}bytes/s");
    }
}
