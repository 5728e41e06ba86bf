using tests.server;

namespace tests.together;

/// <summary>Two whole clients who talk, and one who does not want to listen any more.</summary>
public sealed class ChatTest(GameTables tables) : IClassFixture<GameTables>
{
    static string said(IEnumerable<runtime.chat.ChatMessage> room) => string.Join('|', room.Select(static line => line.getContent()).Where(static text => text != null));
    static string whispers(long id) => said(Runtime.chat.whisperMsg.GetValueOrDefault(id) ?? []);

    [Fact]
    public void what_is_said_arrives_once_and_what_is_blocked_is_gone()
    {
        _ = tables;
        using var town = new Neighbours();
        var noon = new DateTime(2100, 1, 28, 12, 0, 0);
        town.setClock(noon);
        Neighbour fennel = town.join("Fennel"), marrow = town.join("Marrow");
        // Strangers cannot whisper.
        fennel.run(static (long id) => sys.dispatch(ChatEvent.SEND_WHISPER, id, "Psst", 0), marrow.id);
        fennel.run(static (long id) => sys.dispatch(SocialEvent.FRIEND_SEND, id), marrow.id);
        town.runUntil(() => marrow.ask(static (long id) => Runtime.social.friendRequests.ContainsKey(id), fennel.id));
        marrow.run(static (long id) => sys.dispatch(SocialEvent.FRIEND_ANSWER, id, true), fennel.id);
        town.runUntil(() => fennel.ask(static (long id) => Runtime.social.isFriend(id), marrow.id));
        Assert.Equal("", marrow.ask(whispers, fennel.id));

        town.setClock(noon.AddMinutes(1));
        fennel.run(static (long id) => sys.dispatch(ChatEvent.SEND_WHISPER, id, "Now we can talk", 0), marrow.id);
        town.runUntil(() => marrow.ask(whispers, fennel.id) == "Now we can talk" && fennel.ask(whispers, marrow.id) == "Now we can talk");
        Assert.Equal(1, marrow.ask(static () => Runtime.chat.getUnread(0)));
        Assert.Equal(0, fennel.ask(static () => Runtime.chat.getUnread(0)));
        town.agree();

        // The line breaks once; nothing comes twice.
        town.leave(marrow);
        marrow = town.join("Marrow");
        Assert.Equal("Now we can talk", marrow.ask(whispers, fennel.id));
        marrow.run(static () => View.open(WINDOW_ID.CHAT));
        town.setClock(noon.AddMinutes(2));
        fennel.run(static () => sys.dispatch(ChatEvent.SEND_CHANNEL, "<size=90>Good \u202Eevening", 0));
        string heard = Markup.escape("<size=90>Good evening");
        town.runUntil(() => marrow.ask(static () => said(Runtime.chat.chatList)) == heard && fennel.ask(static () => said(Runtime.chat.chatList)) == heard);
        Assert.Contains(heard, marrow.ask(shown));

        marrow.run(static (long id) => runtime.chat.BlockList.block(id, "Fennel"), fennel.id);
        Assert.Equal("", marrow.ask(static () => said(Runtime.chat.chatList)) + marrow.ask(whispers, fennel.id));
        town.runUntil(() => !marrow.ask(shown).Contains(heard, StringComparison.Ordinal));
        town.setClock(noon.AddMinutes(3));
        fennel.run(static () => sys.dispatch(ChatEvent.SEND_CHANNEL, "Hello?", 0));
        town.runUntil(() => fennel.ask(static () => said(Runtime.chat.chatList)).EndsWith("Hello?", StringComparison.Ordinal));
        Assert.Equal("", marrow.ask(static () => said(Runtime.chat.chatList)));
        marrow.run(static (long id) => runtime.chat.BlockList.unblock(id), fennel.id);
    }

    static string shown() => string.Join('|', View.getOpenedWindow(WINDOW_ID.CHAT)!.node.below<Text>().Select(static text => text.text));
}
