using pb_social;
using pb_user;
using server.game;

namespace tests.server;

/// <summary>What the server promises to every feature, whatever it is about.</summary>
public sealed class ChangesTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void a_change_of_several_players_fails_for_all_of_them()
    {
        _ = tables;
        var other = game.join("Fennel");
        var (gold, otherGold) = (game.user.Gold, other.user.Gold);
        Assert.Throws<Refused>(() => game.give(player =>
        {
            player.gain(gold: 5);
            other.player.gain(gold: 7);
            player.newId();
            throw new Refused(S_RENAME.Types.ERROR_CODE.NAME_INVALID);
        }));
        Assert.Equal((gold, otherGold), (game.user.Gold, other.user.Gold));
        Assert.Equal((gold, otherGold), (game.stored.user.Gold, other.stored.user.Gold));
    }

    /// <summary>Whatever rule has forgotten to ask for the price.</summary>
    [Fact]
    public void nobody_owes_anything() => Assert.Throws<InvalidOperationException>(() => game.give(static player => player.change(static user => user.Rtapoint--)));

    [Fact]
    public void a_new_name_counts_for_everybody_at_once_and_belongs_to_one()
    {
        var other = game.join("Fennel");
        S_RENAME.Types.ERROR_CODE rename(string name) => game.ask<S_RENAME>(C_RENAME.CreateBuilder().SetName(name).Build()).Result;
        Assert.Equal(S_RENAME.Types.ERROR_CODE.NAME_ALREADY_USED, rename("fennel"));
        Assert.Equal(S_RENAME.Types.ERROR_CODE.NAME_ALREADY_USED, rename(DBC.residents.Values.First().name));
        Assert.Equal(default, rename("Marrow"));
        Assert.Equal("Marrow", other.ask<S_QUERY_PROFILE>(C_QUERY_PROFILE.CreateBuilder().SetUserId(game.player.id).Build()).Profile.Name);
    }

    [Fact]
    public void a_field_that_no_update_would_tell_is_an_error()
    {
        var fault = Assert.Throws<InvalidOperationException>(() => Difference.fill(pb_user.S_UPDATE.CreateBuilder(), game.user, game.user, "UserId"));
        Assert.Contains("IsGm", fault.Message);
    }

    /// <summary>Somebody sets the clock of the machine back by a day, and the server starts again ten minutes later.</summary>
    [Fact]
    public void energy_comes_back_whatever_the_clock_says()
    {
        game.give(static player => { player.user = player.user.ToBuilder().SetDecienergy(0).Build(); });
        game.tick();
        long dayBefore = Now.shift - 86_400_000;
        Now.shift = dayBefore;
        game.tick();
        Assert.InRange(game.user.NextEnergyUtc - Now.seconds, 1, 300);
        game.world.rememberTime();
        FreshRegistries.restore();
        Now.shift = dayBefore + 600_000;
        game.restart();
        game.tick();
        Assert.Equal(2 * Player.energyUnit, game.user.Decienergy);
    }

    [Fact]
    public void a_second_without_news_writes_and_tells_nothing()
    {
        var other = game.join("Fennel");
        game.send(C_FRIEND_REQUEST_SEND.CreateBuilder().SetUserId(other.player.id).Build());
        other.send(C_FRIEND_REQUEST_SEND.CreateBuilder().SetUserId(game.player.id).Build());
        game.tick();
        other.heard();
        object? written() => game.world.store.value("SELECT total_changes()");
        object? before = written();
        Assert.Empty(game.tick());
        Assert.Empty(other.heard());
        Assert.Equal(before, written());
    }
}
