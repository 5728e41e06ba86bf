using runtime.chat;

namespace tests.ui;

public sealed class ChatTickerTest
{
    readonly TestClient t = new();
    readonly WidgetChat ticker;

    public ChatTickerTest()
    {
        GameTables.load();
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        Config.loadPresentation();
        InterfaceClasses.register();
        sys.init();
        PrefabUtil.init();
        new Node("parts").add<PrefabUtil>();
        (Runtime.time, Runtime.user) = (new(), new());
        Setting.device = new();
        ticker = Templates.copy(Templates.find("parts/chat_ticker")!, t.canvas)!.get<WidgetChat>()!;
        t.run();
    }

    static ChatMessage say(string text) => new ChannelMessage(1, "Marigold", text);

    /// <summary>The last text of the row.</summary>
    string shown => ticker.node.find("container")!.below<Text>().LastOrDefault()?.text ?? "";

    [Fact]
    public void an_ordinary_line_gives_way_to_the_newest_after_a_second()
    {
        ticker.play(say("one"));
        ticker.play(say("two"));
        ticker.play(say("three"));
        t.run(0.9);
        Assert.Equal("one", shown);
        t.run(0.2);
        Assert.Equal("three", shown);
        t.run(1.5);
        ticker.play(say("four"));
        t.run();
        Assert.Equal("four", shown);
    }

    [Fact]
    public void what_was_interrupted_takes_no_touches_afterwards()
    {
        var box = (Box)ticker.node;
        box.setSize(new(400, 56));
        ticker.play(say("one"));
        t.run(0.5);
        Assert.NotEmpty(Input.hits(box.toScreen(default)));
        box.active = false;
        t.run();
        box.active = true;
        t.run();
        Assert.Empty(Input.hits(box.toScreen(default)));
    }

    [Fact]
    public void nobody_speaks_louder_than_others()
    {
        ticker.play(new ChannelMessage(pb_chat.ChannelMessage.CreateBuilder().SetSpeaking(pb_chat.Speaking.CreateBuilder().SetContent("<size=90>Me")).Build()));
        t.run();
        Assert.Equal(Markup.escape("<size=90>Me"), shown);
    }

    [Fact]
    public void news_stay_although_others_talk()
    {
        ticker.play(new ChannelMessage { yellNotify = new() { guildName = "Silver Lanterns", content = "Join us!" } });
        t.run(2);
        ticker.play(say("one"));
        t.run(2.5);
        Assert.Equal("Join us!", shown);
        t.run(1.6);
        Assert.Equal("one", shown);
    }

    [Fact]
    public void long_news_lose_only_their_end()
    {
        ((Box)ticker.node).setSize(new(400, 56));
        var deed = pb_chat.UserEvent.CreateBuilder().SetType(pb_chat.USER_EVENT.UE_TOWER_CLEAR_HARD).SetUserName("Zahra");
        var share = pb_chat.LobbyShare.CreateBuilder().SetUserName("Zahra").SetContent("Come and play with us tonight!");
        foreach (var news in (pb_chat.ChannelMessage.Builder[])[pb_chat.ChannelMessage.CreateBuilder().SetUserEvent(deed), pb_chat.ChannelMessage.CreateBuilder().SetLobby(share)])
        {
            ticker.play(new ChannelMessage(news.Build()));
            t.run(0.1);
            Text[] texts = [.. ticker.node.find("container")!.below<Text>()];
            Assert.True(texts[^1].lines.cut);
            Assert.All(texts[..^1], static text => Assert.False(text.lines.cut));
            t.run(7);
        }
    }
}
