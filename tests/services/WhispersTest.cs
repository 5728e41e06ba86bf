using pb_chat;
using runtime.chat;

namespace tests.services;

public sealed class WhispersTest(GameTables tables) : IClassFixture<GameTables>
{
    [Fact]
    public void nothing_of_a_blocked_player_waits_after_the_login()
    {
        _ = tables;
        const long friend = 7, pest = 8;
        using var line = new GameLine().logIn();
        BlockList.block(pest, "Pest");
        line.push(S_INIT.CreateBuilder().AddWhisper(said(friend, 2)).AddWhisper(said(pest, 3)).Build());
        Assert.Equal((2, 0), (Runtime.chat.getUnread(0), Runtime.chat.getUnread(pest)));

        static Whisper said(long who, int lines) => Whisper.CreateBuilder().SetUserId(who).SetUnreadCount(lines)
            .AddRangeWhisper_(Enumerable.Repeat(pb_chat.WhisperMessage.CreateBuilder().SetSpeaking(pb_chat.Speaking.CreateBuilder().SetUserId(who).SetContent("Psst")).Build(), lines)).Build();
    }
}
