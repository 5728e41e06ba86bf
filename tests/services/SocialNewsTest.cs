using pb_common;
using pb_social;
using static SocialNotification;

namespace tests.services;

public sealed class SocialNewsTest(GameTables tables) : IClassFixture<GameTables>
{
    /// <summary>The server tells the same request anew whenever its sender comes or goes.</summary>
    [Fact]
    public void a_request_is_news_once()
    {
        _ = tables;
        using var line = new GameLine().logIn();
        foreach (string name in (string[])[FRIEND_REQUEST_ADD, FRIEND_REQUEST_UPDATE, MENTEE_REQUEST_ADD, MENTEE_REQUEST_UPDATE]) line.hear(name);
        foreach (int seen in (int[])[1, 2])
        {
            var sender = PlayerBrief.CreateBuilder().SetId(7).SetName("Fennel").SetLoginTime(seen).Build();
            line.push(S_FRIEND_REQUEST_ADD.CreateBuilder().SetRequest(sender).Build(), S_MENTEE_REQUEST_ADD.CreateBuilder().SetPlayer(sender).Build());
        }
        Assert.Equal([FRIEND_REQUEST_ADD, MENTEE_REQUEST_ADD, FRIEND_REQUEST_UPDATE, MENTEE_REQUEST_UPDATE], line.heard());
    }
}
