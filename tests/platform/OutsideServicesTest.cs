using runtime.login;

namespace tests.platform;

/// <summary>A machine that has the programs of the outside services, which desktops lack.</summary>
public sealed class OutsideServicesTest
{
    sealed class Desk : ISupportDesk
    {
        public readonly List<string> heard = [];
        public Callback<bool, string>? ready;
        public Callback<int>? arrived;

        public bool logging { set { } }
        public void addCountry(string code) => heard.Add(code);
        public void start(string key, string domain, string appId, string language, Callback<bool, string> ready)
        {
            heard.Add($"{key} {domain} {appId} {language}");
            this.ready = ready;
        }
        public void setUserInfo(string userId, string userName, string serverId) => heard.Add($"{userId} {userName} {serverId}");
        public void ResetUserInfo() { }
        public void UpdateSDKLanguage(string language) { }
        public void countReplies(Callback<int> arrived) => this.arrived = arrived;
        public void open(string entrance) => heard.Add(entrance);
    }

    sealed class TapTap(string? refusal) : ITapTapLogin
    {
        public int inits;
        public void init(string clientId, string clientToken, bool isChina, bool logging) => inits++;
        public void login(string[] scopes, Callback succeeded, Callback<string?> failed) => succeeded();
        public void getCurrentAccount(Callback<TapTapAccount> succeeded, Callback<string?> failed)
        {
            if (refusal == null) succeeded(new("7", "Ansa", "key", "mac"));
            else failed(refusal);
        }
    }

    sealed class Apple(AppleAccount? account) : IAppleLogin
    {
        public void login(Callback<AppleAccount> succeeded, Callback<string> failed)
        {
            if (account != null) succeeded(account);
            else failed("no line");
        }
    }

    readonly List<object> events = [];

    public OutsideServicesTest()
    {
        sys.init();
        sys.listen(ChatEvent.CUSTOMER_TICKET_REPLY, onReplies);
        sys.listen(LoginEvent.TAPTAP_SIGN_IN, onSignIn);
        sys.listen(LoginEvent.APPLE_SIGN_IN, onSignIn);
        Config.lang = Resource.load<LanguageConfig>("Lang");
        Setting.initLocal();
        Config.server = new() { aihelp_android = new() { key = "k", url = "help.example", app_id = "a" } };
    }

    void onReplies(int count) => events.Add(count);
    void onSignIn(string json) => events.Add(Json.tryRead<SNSVerifyData>(json)!);

    [Fact]
    public void the_support_team_is_reached_once_its_program_has_started()
    {
        var desk = new Desk();
        AIHelpManager.desk = desk;
        AIHelpManager.init(5, "Ansa", "CN Inland");
        AIHelpManager.init(5, "Ansa", "CN Inland");
        AIHelpManager.showAI();
        Assert.Equal(["CN", "k help.example a " + Config.lang.getAIHelpName(Setting.device.lang)], desk.heard);

        desk.ready!(false, "no line");
        AIHelpManager.init(5, "Ansa", "North");
        desk.ready!(true, "");
        AIHelpManager.showAI();
        Assert.Equal(["5 Ansa North", "E001"], desk.heard[^2..]);
        desk.arrived!(3);
        Assert.Equal([3], events);
    }

    [Theory]
    [InlineData(null, 1)]
    [InlineData("no line", 0)]
    public void a_sign_in_with_taptap_brings_what_proves_it(string? refusal, int signIns)
    {
        var program = new TapTap(refusal);
        TapTapSignIn.service = program;
        var signIn = new Node("taptap").add<TapTapSignIn>();
        for (int i = 0; i < 2; i++) signIn.init();
        signIn.login();
        Assert.Equal((1, signIns), (program.inits, events.Count));
        if (events is [SNSVerifyData data]) Assert.Equal(("7", "Ansa", "key", "mac"), (data.id, data.nickname, data.token, data.mac_key));
    }

    [Theory]
    [InlineData("An", "Ansa", "Reed", "An")]
    [InlineData("", "Ansa", "Reed", "Ansa")]
    [InlineData("", "", "Reed", "Reed")]
    public void a_sign_in_with_apple_brings_the_name_that_the_player_gives(string nickname, string given, string family, string expected)
    {
        AppleSignIn.service = new Apple(null);
        Native.apple_login();
        Assert.Empty(events);
        AppleSignIn.service = new Apple(new("7", "code", nickname, given, family));
        Native.apple_login();
        Assert.Equal(("7", expected, "code"), Assert.Single(events) is SNSVerifyData data ? (data.id, data.nickname, data.token) : default);
    }
}
