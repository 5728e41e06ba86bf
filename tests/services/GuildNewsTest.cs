using pb_guild;

namespace tests.services;

/// <summary>What the client makes of the server's words about guilds.</summary>
public sealed class GuildNewsTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    readonly GameLine line = start(tables);

    static GameLine start(GameTables tables)
    {
        _ = tables;
        return new GameLine().logIn();
    }

    public void Dispose() => line.Dispose();

    /// <summary>They may be on their way while the player leaves.</summary>
    [Fact]
    public void news_of_a_guild_that_is_gone_change_nothing()
    {
        line.push(S_GUILD_UPDATE.CreateBuilder().SetNotice("Mind the wax.").Build(), S_MEMBER_UPDATE.CreateBuilder().SetUserId(7).SetLevel(8).Build(),
            S_MEMBER_REMOVE.CreateBuilder().SetUserId(7).Build(),
            pb_guildquest.S_QUEST_UPDATE.DefaultInstance, pb_guildboss.S_UPDATE.DefaultInstance);
        Assert.False(Runtime.guild.inGuild);
        Assert.Empty(Runtime.guild.members);
    }

    /// <summary>The battle has told him at its end.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void who_was_sent_away_during_a_battle_hears_it_once(bool isTold)
    {
        line.goToTown();
        View.open(WINDOW_ID.SIEGE);
        line.run(0.1);
        LevelManager.levelStack.Add(new() { name = "fight", scene = SCENE.BATTLE });
        sys.dispatch(GuildNotification.QUIT);
        LevelManager.levelStack.RemoveAt(LevelManager.levelStack.Count - 1);
        if (isTold) Runtime.battle.siegeResult = new(pb_siege.S_BATTLE_RESULT.CreateBuilder().SetError(pb_siege.S_BATTLE_RESULT.Types.ERROR_CODE.NOT_IN_GUILD).Build());
        sys.dispatch(ViewEvent.SCENE_ACTIVE, SCENE.UI);
        line.run(0.1);
        Assert.Equal((false, true, !isTold), (View.isOpen(WINDOW_ID.SIEGE), View.isOpen(WINDOW_ID.WORLDUI), View.isOpen(WINDOW_ID.ALERT)));
    }

    [Fact]
    public void a_refusal_says_what_to_do_about_it()
    {
        line.push(S_JOIN.CreateBuilder().SetResult(S_JOIN.Types.ERROR_CODE.QUIT_COOLDOWN).SetCooldownUtc(Runtime.time.utc + 2 * 3600 + 30).Build());
        Assert.Contains(timeutil.D_H_M(2 * 3600), line.asked<string>());
        line.push(S_SEARCH_BY_NAME.DefaultInstance);
        Assert.NotEqual("", line.asked<string>());
        line.push(S_DELETE_MEMBER.CreateBuilder().SetResult(S_DELETE_MEMBER.Types.ERROR_CODE.COUNT_LIMIT).Build());
        Assert.Contains($"{DBC.guildConstants.deleteMemberLimitDaily}", line.asked<string>());
    }
}
