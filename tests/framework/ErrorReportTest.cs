using System.Net;

namespace tests.framework;

public sealed class ErrorReportTest : IDisposable
{
    readonly Loop loop = new(new TestHost());
    readonly HttpListener server = new();
    readonly string address;

    public ErrorReportTest()
    {
        // Another program may take the port between the search and the start, but not on a test machine.
        using (var probe = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0))
        {
            probe.Start();
            address = $"http://127.0.0.1:{((IPEndPoint)probe.LocalEndpoint).Port}";
        }
        server.Prefixes.Add(address + "/");
        server.Start();
        new Node().add<LogReceiver>();
        Runtime.console = new();
        Runtime.startup = new() { configURL = address };
    }

    public void Dispose() => server.Close();

    [Fact]
    public void errors_go_to_the_makers_until_there_is_a_window_for_them()
    {
        string? path = null, form = null;
        server.BeginGetContext(got =>
        {
            var request = server.EndGetContext(got).Request;
            path = request.Url!.AbsolutePath;
            form = WebUtility.UrlDecode(new StreamReader(request.InputStream).ReadToEnd());
        }, null);
        Log.printError("no bridge & no boat");
        loop.runUntil(() => form != null);
        Assert.Equal("/error_report.php", path);
        Assert.StartsWith($"version={Device.version}&platform=android&message=no bridge & no boat\n", form);

        var shown = new List<string>();
        LogReceiver.window = shown.Add;
        Log.printError("again");
        loop.frame(0.02);
        loop.frame(0.02);
        Assert.StartsWith("again", Assert.Single(shown));
        Assert.DoesNotContain(Device.dataFolder, shown[0]);
    }

    [Fact]
    public void a_request_without_answer_ends_in_time_and_on_the_main_thread()
    {
        var asked = Web.get(new(address + "/silent?token=secret"), 0.2);
        loop.runUntil(() => asked.done);
        Assert.Equal("No answer within 0.2 seconds.", asked.result!.error);
    }

    [Theory]
    [InlineData("https://example.org/page?x=1", true)]
    [InlineData("http://127.0.0.1:8080/", true)]
    [InlineData("http://example.org/", false)]
    [InlineData("https://example.org@attacker.example/", false)]
    [InlineData("file:///bin/sh", false)]
    [InlineData("javascript:alert(1)", false)]
    public void only_safe_addresses_leave_the_game(string address, bool safe) => Assert.Equal(safe, WebAddress.isSafe(new(address)));

    [Fact]
    public void long_lines_come_to_the_console_in_pieces()
    {
        Log.print(new string('x', 6000));
        var logs = Runtime.console.logs;
        Assert.Equal(5, logs.Count);
        Assert.Equal((1003, 1006, 1003), (logs[0].content.Length, logs[1].content.Length, logs[4].content.Length));
        for (int i = 0; i < 150; i++) Log.printWarning($"{i}");
        Assert.Equal((101, "149"), (logs.Count, logs[^1].content));
    }
}
