using System.Globalization;
using runtime.console;

/// <summary>The log inside the game, with commands, for those who look after it. Ten quick taps with three fingers open it.</summary>
[Templated]
public sealed class GmConsole : Component
{
    static readonly Color deviceColor = new(0, 1, 1);
    /// <summary>A list with new lines needs a moment to find its length.</summary>
    const double scrollDelay = 1;

    [Part] DataList list;
    [Part] ScrollView scroll;
    [Part] TextInput input;
    [Part] Button clearBtn, closeBtn, guideBtn, commandBtn, cacheBtn, protoBtn, battleBtn;

    List<object?>? records;

    protected override void onAwake()
    {
        clearBtn.onClick = clear;
        closeBtn.onClick = close;
        guideBtn.onClick = disableGuide;
        commandBtn.onClick = openCommands;
        cacheBtn.onClick = clearCache;
        protoBtn.onClick = switchProtocol;
        battleBtn.onClick = switchBattle;
        input.ended += send;
        list.unselectable = true;
    }

    public void open()
    {
        AIHelpManager.enableLog();
        node.active = true;
        commandBtn.node.active = protoBtn.node.active = Runtime.user is { isGm: true };
        (protoBtn.selected, battleBtn.selected) = (Log.startProtoLog, Log.startBattleLog);
        records = [.. deviceLines().Select(static line => new LogRecord(line, deviceColor))];
        takeNew();
        show();
        later(scrollDelay, scrollToEnd);
    }

    static string[] deviceLines() =>
    [
        "Client Version: " + Device.version, "Device Model: " + Device.model, "Device Name: " + Device.name, "Device Type：Desktop", "OS: " + Device.system,
        $"System Memory: {Device.memory}MB", "System Language: " + Device.language, "GPU: " + Device.graphics, "DeviceID: " + Native.getDeviceID(),
        "China ISP: " + Native.isChinaISP(), "IPV4: " + IPManager.GetIP(ADDRESSFAM.IPv4), "IPV6: " + IPManager.GetIP(ADDRESSFAM.IPv6),
        "Pings without Answer: " + string.Join(", ",
            PingChecker.unanswered.Select(static ms => timeutil.getDate(ms, 0).ToString("HH:mm:ss", CultureInfo.InvariantCulture))),
    ];

    /// <summary>Network threads write into the same list.</summary>
    bool takeNew()
    {
        if (Runtime.console is not { } state) return false;
        lock (state.gate)
        {
            if (state.logs.Count == 0) return false;
            records!.AddRange(state.logs);
            state.logs.Clear();
            return true;
        }
    }

    void show()
    {
        list.fill(records);
    }

    protected override void onFrame()
    {
        if (records == null || !takeNew()) return;
        // New lines move the end away.
        bool isAtEnd = scroll.position.Y <= 0.01f;
        show();
        if (isAtEnd) later(scrollDelay, scrollToEnd);
    }

    void scrollToEnd() => scroll.position = default;

    void clear()
    {
        records?.Clear();
        show();
    }

    void close()
    {
        clear();
        node.active = false;
    }

    static void disableGuide() => GuideManager.disable = true;

    /// <summary>Their window opens behind this one.</summary>
    void openCommands()
    {
        close();
        sys.dispatch(GameEvent.CLIENT_CMD, ".cmd");
    }

    void clearCache() => sys.dispatch(GameEvent.CLIENT_CMD, ".clear");
    void switchProtocol() => protoBtn.selected = Log.startProtoLog = !Log.startProtoLog;
    void switchBattle() => battleBtn.selected = Log.startBattleLog = !Log.startBattleLog;

    void send(string command)
    {
        if (command == "") return;
        sys.dispatch(GameEvent.CLIENT_CMD, command);
        input.text = "";
    }
}
