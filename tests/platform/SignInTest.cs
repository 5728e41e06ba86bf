using System.Text.Json;
using server;

namespace tests.platform;

/// <summary>A player in front of the login window, and a real server behind it.</summary>
public sealed class SignInTest : IDisposable
{
    readonly TestClient t = new();
    readonly LocalServer server = LocalServer.start(new(Path.Combine(AppContext.BaseDirectory, "bundles")));
    readonly List<string> prompts = [];
    int logins;

    public SignInTest()
    {
        GameTables.load();
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        InterfaceClasses.register();
        Setting.initLocal();
        (Setting.device.resolutionLevel, Setting.device.cutoffInited) = (RESOLUTION_LEVEL.P1080, true);
        using var web = new HttpClient();
        using var list = JsonDocument.Parse(web.GetStringAsync(server.address + "/config.json").GetAwaiter().GetResult());
        Config.server = list.RootElement.GetProperty("data")[0].Deserialize<ServerConfig>(Json.options)!;
        sys.init();
        new Node("clock").add<UIClock>();
        new Node("windows").add<View>();
        View.init();
        sys.listen(GameEvent.PROMPT, onPrompt);
        sys.listen(LoginEvent.START_LOGIN, onLogin);
        View.open(WINDOW_ID.LOGIN);
        t.run(0.1);
    }

    void onPrompt(string text) => prompts.Add(text);
    void onLogin() => logins++;

    public void Dispose() => server.Dispose();

    void wait(Func<bool> until) => Patience.until(until, () =>
    {
        Thread.Sleep(2);
        t.run();
    });

    [Fact]
    public void a_guest_accepts_the_terms_and_enters()
    {
        t.tap("guestBtn");
        Assert.Equal([DBC.text.agree_term_first], prompts);
        t.tap("agreeBtn");
        t.tap("guestBtn");
        wait(() => logins == 1);
        Assert.Equal((Native.getGuestID().ToLowerInvariant(), LOGIN_METHOD.GUEST, false), (Setting.account.account, Setting.account.method, View.isOpen(WINDOW_ID.BROWSER)));
        Assert.NotEmpty(Setting.account.token!);
        Assert.DoesNotContain(Setting.account.token!, string.Concat(Directory.GetFiles(Device.dataFolder).Select(File.ReadAllText)));

        View.reopen(WINDOW_ID.LOGIN);
        t.run(0.1);
        t.tap("autoBtn");
        Assert.Equal(2, logins);
    }

    [Fact]
    public void a_page_that_does_not_open_says_so_and_can_be_tried_again()
    {
        string working = Config.server.login_url;
        Config.server.login_url = server.address + "/nowhere";
        t.tap("agreeBtn");
        t.tap("accountBtn");
        wait(() => View.getFirstWindow()!.node.below<Text>().Any(static text => text.text.Contains("404")));
        t.tap("closeBtn");
        Config.server.login_url = working;
        t.tap("accountBtn");
        wait(() => View.getFirstWindow()!.node.below<PageLink>().Any());
        t.run(0.5);
        t.tap("linkList/" + t.find("linkList").children[0].name);
        wait(() => logins == 1);
    }

    /// <summary>Names that merely hold the name of the server belong to others, and could sign the player in as somebody else.</summary>
    [Theory]
    [InlineData("https://play.example/sign", true)]
    [InlineData("https://play.example.attacker.net/sign", false)]
    [InlineData("https://attacker.net/play.example", false)]
    [InlineData("http://play.example/sign", false)]
    [InlineData("https://play.example:444/sign", false)]
    [InlineData("https://play.example@attacker.net/sign", false)]
    public void only_pages_of_the_server_speak_to_the_game(string address, bool own)
    {
        Config.server = new() { login_url = "https://play.example/account" };
        Assert.Equal(own, ServerPages.own(new(address)));
    }
}
