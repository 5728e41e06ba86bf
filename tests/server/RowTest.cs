using commdef;
using pb_common;
using pb_continuous;
using protocol;
using C_CONTINUOUS_START = pb_scenario.C_CONTINUOUS_START;
using S_CONTINUOUS_START = pb_scenario.S_CONTINUOUS_START;

namespace tests.server;

/// <summary>Battles in a row.</summary>
public sealed class RowTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    C_CONTINUOUS_START request(int count, bool isBackground = false)
    {
        _ = tables;
        game.give(static player =>
        {
            foreach (var (id, monster) in player.all<pb_monster.RawMonster>().ToList()) player.all<pb_monster.RawMonster>().put(id, monster.ToBuilder().SetStar(6).SetLevel(60).Build());
        });
        return C_CONTINUOUS_START.CreateBuilder().SetBattleId(101).SetCount(count).SetIsBackground(isBackground)
            .AddRangeMonster(game.player.all<pb_monster.RawMonster>().Take(3).Select(static (m, i) => FormationMonster.CreateBuilder().SetPosition(i + 1).SetMonsterId(m.Key).Build())).Build();
    }

    /// <summary>Plays the battle on the screen to its end, and gives what follows it.</summary>
    List<Message> fight()
    {
        while (game.send(pb_battle.C_AUTO.DefaultInstance)[^1] is not pb_battle.S_INTERRUPT) Assert.NotNull(game.player.fight);
        return game.send(pb_battle.C_CONTINUE.DefaultInstance);
    }

    static STOP_REASON reason(IEnumerable<Message> news) => news.OfType<S_UPDATE>().Single(static update => update.HasStopReason).StopReason;

    [Fact]
    public void the_next_battle_follows_until_all_are_fought()
    {
        Assert.Equal(S_CONTINUOUS_START.Types.ERROR_CODE.CONTINUOUS_COUNT_LIMIT, game.ask<S_CONTINUOUS_START>(request(1000)).Result);
        var begun = game.send(request(2)).ConvertAll(static message => message.GetType());
        Assert.True(begun.IndexOf(typeof(S_START)) is > 0 and var start && start < begun.IndexOf(typeof(pb_scenario.S_ENTER_BATTLE)));

        var between = fight();
        Assert.Equal(1, between.OfType<S_RESULT>().Single().Result.Result.Number);
        Assert.Single(between.OfType<pb_battle.S_STAGE_BEGIN>());
        var end = fight();
        Assert.Equal(STOP_REASON.SR_COMPLETE, reason(end));
        Assert.IsType<pb_scenario.S_CONTINUOUS_RESULT>(end[^1]);
        Assert.False(game.initial.OfType<S_INIT>().Single().HasInfo);
    }

    [Fact]
    public void a_row_ends_when_the_player_gives_up_or_has_no_energy()
    {
        game.send(request(5));
        Assert.Equal(STOP_REASON.SR_MANUAL_STOP, reason(game.send(pb_battle.C_GIVE_UP.DefaultInstance)));
        game.send(request(5));
        game.give(static player => { player.user = player.user.ToBuilder().SetDecienergy(0).Build(); });
        Assert.Equal(STOP_REASON.SR_NO_ENERGY, reason(fight()));
        Assert.Null(game.player.fight);
    }

    [Fact]
    public void a_row_goes_on_behind_the_screen_and_comes_back()
    {
        game.send(request(3));
        Assert.Equal(1, game.send(C_PUSH_BACKGROUND.DefaultInstance).OfType<S_UPDATE>().Single(static update => update.HasCompleteCount).CompleteCount);
        Assert.Null(game.player.fight);
        Assert.Empty(game.tick().OfType<S_RESULT>());
        game.player.unseenUntil = 1;
        Assert.Equal(BATTLE_RESULT.BR_WIN, game.tick().OfType<S_RESULT>().Single().Result.Result.Result);
        game.restart();
        Assert.Equal((2, 2), game.initial.OfType<S_INIT>().Select(static row => (row.ResultCount, row.Info.CompleteCount)).Single());

        Assert.Single(game.send(C_BRING_FOREGROUND.DefaultInstance).OfType<pb_scenario.S_ENTER_BATTLE>());
        Assert.IsType<pb_scenario.S_CONTINUOUS_RESULT>(fight()[^1]);
    }

    [Fact]
    public void the_results_of_a_hidden_row_wait_for_the_player()
    {
        game.send(request(1, isBackground: true));
        game.tick();
        game.player.unseenUntil = 1;
        Assert.Equal(STOP_REASON.SR_COMPLETE, reason(game.tick()));
        Assert.Equal(1, game.initial.OfType<S_INIT>().Single().ResultCount);
        game.send(C_CLEAR.DefaultInstance);
        Assert.Equal(0, game.initial.OfType<S_INIT>().Single().ResultCount);
    }
}
