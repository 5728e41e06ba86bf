using runtime.common;

namespace tests.windows;

public sealed class ChatTest : WindowClient
{
    const long friend = 2, stranger = 3;

    int timeouts;
    string? prompted;

    public ChatTest()
    {
        (Runtime.user, Runtime.time, Runtime.guild, Runtime.social) = (new() { id = 1 }, new(), new(), new());
        Runtime.social.friends[friend] = new(pb_social.PlayerInfo.CreateBuilder().SetUserId(friend).SetName("Maren").Build(), SOCIAL_TYPE.FRIEND);
        sys.listen(ChatEvent.REQUEST_TIMEOUT, onTimeout);
        // The service of the first window begins with an empty chat.
        open();
        close();
    }

    void onTimeout() => timeouts++;

    static WindowChat window => (WindowChat)View.getOpenedWindow(WINDOW_ID.CHAT)!;

    void open()
    {
        View.open(WINDOW_ID.CHAT);
        t.run(0.6);
    }

    void close()
    {
        View.close(WINDOW_ID.CHAT);
        t.run(0.6);
    }

    [Fact]
    public void the_whisper_tab_counts_what_can_be_read()
    {
        (Runtime.chat.unreadDict[friend], Runtime.chat.unreadDict[stranger]) = (3, 4);
        open();
        var tabs = window.node.below<AreaTab>().First();
        Runtime.chat.inLive = true;
        window.checkTabs();
        Assert.Equal(3, tabs.getTabBtn((int)CHANNEL_TYPE.WHISPER)!.hint);
        tabs.selectIndex = (int)CHANNEL_TYPE.WHISPER;
        Assert.Equal(0, Runtime.chat.getUnread(0));
    }

    [Fact]
    public void a_partner_who_cannot_be_reached_makes_room_for_the_next_one()
    {
        open();
        window.node.below<AreaTab>().First().selectIndex = (int)CHANNEL_TYPE.WHISPER;
        window.setWhisperTarget(stranger);
        Runtime.chat.add(friend, new runtime.chat.WhisperMessage("Psst"));
        t.run(0.1);
        Assert.Equal((friend, 0), (Runtime.chat.whisperId, Runtime.chat.getUnread(0)));
        Assert.Contains(window.node.below<Text>(), static label => label.text.Contains("Psst"));
    }

    [Fact]
    public void the_last_conversation_goes_on_after_a_login_and_names_its_partner_as_he_is_called_now()
    {
        Runtime.chat.recover(friend, [new runtime.chat.WhisperMessage("Psst")]);
        open();
        window.node.below<AreaTab>().First().selectIndex = (int)CHANNEL_TYPE.WHISPER;
        Assert.Equal(friend, Runtime.chat.whisperId);
        Runtime.social.friends[friend].name = "Marenna";
        sys.dispatch(SocialNotification.PLAYER_UPDATE, Runtime.social.friends[friend]);
        t.run(0.1);
        Assert.Contains(window.node.below<Text>(), static label => label.text.Contains("Marenna"));
    }

    [Fact]
    public void whoever_has_spoken_types_on_and_hears_when_there_is_no_more_room()
    {
        open();
        var field = window.node.below<TextInput>().First();
        field.focus();
        t.run();
        t.type("Hello");
        t.press(Key.enter);
        t.run(0.1);
        Assert.True(field.focused);
        sys.listen(GameEvent.PROMPT, onPrompt);
        t.type(new('a', DBC.chatConstants.contentLength + 1));
        Assert.Equal(DBC.text.chat_too_long, prompted);
    }

    /// <summary>The field is the same for all channels.</summary>
    [Fact]
    public void a_refused_whisper_comes_back_where_only_its_friend_would_read_it()
    {
        open();
        var field = window.node.below<TextInput>().First();
        window.onWhisperRefused("Between us");
        Assert.Equal("", field.text);
        window.node.below<AreaTab>().First().selectIndex = (int)CHANNEL_TYPE.WHISPER;
        window.onWhisperRefused("Between us");
        window.onWhisperRefused("And this");
        Assert.Equal("Between us", field.text);
    }

    void onPrompt(string text) => prompted = text;

    [Fact]
    public void an_answered_invitation_does_not_end_a_later_one()
    {
        var remain = new Countdown(1000);
        Runtime.chat.add(new ConfirmData { content = "A", remain = remain });
        open();
        Runtime.chat.removeConfirm();
        close();
        remain.reset(0);
        t.run(1);
        Assert.Equal(0, timeouts);
        Runtime.chat.add(new ConfirmData { content = "B", remain = remain });
        open();
        Assert.Equal(1, timeouts);
    }
}
