using commdef;
using pb_rta;
using pb_rtalobby;
using pb_rtawatch;
using protocol;
using server.game;
using server.modules.monsters;
using C_SPECTATE = pb_rta.C_SPECTATE;
using S_SPECTATE = pb_rta.S_SPECTATE;

namespace tests.server;

/// <summary>What a player who is alone on the server can watch and practise, with residents only.</summary>
public sealed class LiveRoomsTest : IClassFixture<GameTables>, IDisposable
{
    readonly TestGame game = new();

    public LiveRoomsTest(GameTables tables)
    {
        _ = tables;
        arm(game);
        _ = game.initial;
    }

    static void arm(TestGame game) => game.give(static player =>
    {
        player.user = player.user.ToBuilder().SetLevel(10).Build();
        foreach (var row in DBC.monsters.Values.Where(static row => row.canSummon).Take(12)) player.obtain(MonsterRecords.body(row.id), 4, 30);
    });

    public void Dispose() => game.Dispose();

    List<Message> waitFor<T>(int seconds = 400)
    {
        List<Message> told = [];
        for (int i = 0; i < seconds && !told.Exists(static message => message is T); i++)
        {
            Now.shift += 1000;
            told.AddRange(game.tick());
        }
        Assert.Contains(told, static message => message is T);
        return told;
    }

    [Fact]
    public void residents_duel_on_stage_and_their_duels_can_be_seen_again()
    {
        var rooms = game.ask<S_GET_LIVE_LIST>(C_GET_LIVE_LIST.DefaultInstance).LiveListList;
        Assert.Equal(6, rooms.Count);
        Assert.Equal(LIVE_STATUS_TYPE.LS_BATTLE, game.ask<S_ENTER_LIVE>(C_ENTER_LIVE.CreateBuilder().SetUserId(rooms[0].Id).Build(), last: false).LiveInfo.Status.Type);
        var told = game.send(C_SPECTATE.CreateBuilder().SetTargetUser(rooms[0].Id).Build());
        Assert.Equal([typeof(S_SPECTATE), typeof(S_MATCH_SPECTATE)], told.Take(2).Select(static message => message.GetType()));
        told = waitFor<S_SPECTATE_RESULT>();
        Assert.Contains(told, static message => message is S_ENTER_SPECTATE);
        long winner = told.OfType<S_SPECTATE_RESULT>().Single().WinnerUser;

        // What he has just seen is the newest duel of these two, as soon as its five minutes are over.
        Now.shift += 300000;
        var replay = game.ask<S_GET_REPLAY_LIST>(C_GET_REPLAY_LIST.CreateBuilder().SetSource(REPLAY_SOURCE.RS_USER).SetUserId(rooms[0].Id).Build(), last: false).ReplayList
            .First(replay => new[] { replay.Player1.Name, replay.Player2.Name }.Contains(rooms[0].Status.BattleRival.Name));
        Assert.Equal(winner, replay.WinnerId);
        var again = game.send(pb_replay.C_PLAY.CreateBuilder().SetReplayId(replay.Id).Build());
        Assert.Equal(default, again.OfType<pb_replay.S_PLAY>().Single().Result);
        Assert.Equal(winner, game.send(pb_battle.C_CONTINUE.DefaultInstance).OfType<S_REPLAY_RESULT>().Single().WinnerUser);
    }

    [Fact]
    public void whoever_enters_a_lobby_finds_somebody_to_practise_with()
    {
        var lobby = game.ask<S_GET_LOBBY_LIST>(C_GET_LOBBY_LIST.DefaultInstance).LobbyList[0];
        Assert.NotEmpty(lobby.Name);
        game.send(C_MATCHMAKING.DefaultInstance);
        var told = game.send(C_ENTER_LOBBY.CreateBuilder().SetId(lobby.Id).Build());
        Assert.IsType<S_ENTER_LOBBY>(told[0]);
        Assert.Equal(S_MATCHMAKING_FINISHED.Types.REASON.CANCEL, game.tick().OfType<S_MATCHMAKING_FINISHED>().Single().Reason);
        var inside = told.OfType<S_LOBBY_START>().Single();
        Assert.Equal(lobby.MemberCount + 1, inside.MemberCount);
        var host = inside.MemberList.First(member => member.Id != game.player.id);
        Assert.Equal(default, game.send(C_INVITE.CreateBuilder().SetTargetId(host.Id).Build()).OfType<S_INVITE>().Single().Result);
        told = waitFor<S_MATCH_START>(10);
        Assert.True(told.FindIndex(static message => message is S_INVITE_COMPLETE) < told.FindIndex(static message => message is S_MATCH_START));
        Assert.Contains(told, message => message is S_LOBBY_MEMBER_UPDATE { Status: PLAYER_STATUS.PS_BATTLE } update && update.Id == game.player.id);
        told = game.send(pb_battle.C_GIVE_UP.DefaultInstance);
        Assert.Equal(host.Id, told.OfType<S_PRACTISE_RESULT>().Single().WinnerUser);
        Assert.Contains(told, message => message is S_LOBBY_MEMBER_UPDATE { Status: PLAYER_STATUS.PS_IDLE } update && update.Id == game.player.id);

        var own = game.ask<S_CREATE_LOBBY>(C_CREATE_LOBBY.CreateBuilder().SetName("Quietly").SetTheme(RTA_SEASON_THEME.RST_SCHOOL_INVERSE).SetPassword("123").Build()).Lobby;
        Assert.NotEqual(0, own.Id);
        game.restart();
        Assert.Equal(own.Id, game.initial.OfType<pb_rtalobby.S_INIT>().Single().MyLobbyId);
        Assert.Equal("123", game.ask<S_QUERY_LOBBY>(C_QUERY_LOBBY.CreateBuilder().SetId(own.Id).Build()).Lobby.Password);
        using var other = game.join("Another");
        Assert.Equal("", other.ask<S_QUERY_LOBBY>(C_QUERY_LOBBY.CreateBuilder().SetId(own.Id).Build(), last: false).Lobby.Password);
        Assert.Equal(S_ENTER_LOBBY.Types.ERROR_CODE.WRONG_PASSWORD, other.ask<S_ENTER_LOBBY>(C_ENTER_LOBBY.CreateBuilder().SetId(own.Id).Build(), last: false).Result);
    }

    /// <summary>Two practise. Each guest sees whom he has come to see as the own side, and it counts though the first of the two has started anew.</summary>
    [Fact]
    public void guests_see_their_host_and_lobbies_remember_what_was_fought_in_them()
    {
        using TestGame other = game.join("Another"), guest = game.join("Guest");
        arm(other);
        int lobby = game.ask<S_GET_LOBBY_LIST>(C_GET_LOBBY_LIST.DefaultInstance, last: false).LobbyList[0].Id;
        foreach (var one in (TestGame[])[game, other]) one.send(C_ENTER_LOBBY.CreateBuilder().SetId(lobby).Build());
        game.send(C_INVITE.CreateBuilder().SetTargetId(other.player.id).Build());
        other.send(C_INVITE_AGREE.CreateBuilder().SetInvitorId(game.player.id).Build());
        while (game.player.fight == null) waitFor<Message>();
        foreach (var one in (TestGame[])[game, other]) one.send(C_LOAD_COMPLETED.DefaultInstance);
        foreach (long host in (long[])[game.player.id, other.player.id])
        {
            var told = guest.send(C_SPECTATE.CreateBuilder().SetTargetUser(host).Build());
            Assert.Equal((host, host), (told.OfType<S_MATCH_SPECTATE>().Single().ViewUserId, told.OfType<S_ENTER_SPECTATE>().Single().Common.UserId));
        }
        game.logInAgain();
        other.heard();
        Assert.Equal(game.player.id, other.send(pb_battle.C_GIVE_UP.DefaultInstance).OfType<S_PRACTISE_RESULT>().Single().WinnerUser);
        other.send(C_LEAVE_LOBBY.DefaultInstance);
        Assert.Single(other.send(C_ENTER_LOBBY.CreateBuilder().SetId(lobby).Build()).OfType<S_LOBBY_START>().Single().ReplayList);
    }

    [Fact]
    public void what_happened_in_a_lobby_ends_with_it()
    {
        using var other = game.join("Another");
        arm(other);
        C_CREATE_LOBBY door = C_CREATE_LOBBY.CreateBuilder().SetName("Quietly").SetTheme(RTA_SEASON_THEME.RST_SCHOOL_INVERSE).Build();
        int create() => game.ask<S_CREATE_LOBBY>(door, last: false).Lobby.Id;
        static List<Message> enter(TestGame who, int id) => who.send(C_ENTER_LOBBY.CreateBuilder().SetId(id).Build());

        int own = create();
        enter(game, own);
        game.send(pb_chat.C_LOBBY_SPEAK.CreateBuilder().SetContent("Between us").Build());
        Assert.NotEmpty(enter(other, own).OfType<pb_chat.S_ENTER_LOBBY>().Single().HistoryList);
        foreach (var one in (TestGame[])[game, other]) one.send(C_LEAVE_LOBBY.DefaultInstance);
        Assert.Empty(enter(other, own).OfType<pb_chat.S_ENTER_LOBBY>().Single().HistoryList);

        enter(game, own);
        Assert.Equal(default, game.ask<S_INVITE>(C_INVITE.CreateBuilder().SetTargetId(other.player.id).Build(), last: false).Result);
        game.send(C_DISBAND_LOBBY.DefaultInstance);
        Assert.Equal(S_INVITE_AGREE.Types.ERROR_CODE.INVITE_EXPIRED,
            other.ask<S_INVITE_AGREE>(C_INVITE_AGREE.CreateBuilder().SetInvitorId(game.player.id).Build(), last: false).Result);

        // Whoever begins anew owns nothing any more.
        own = create();
        game.send(pb_user.C_ACCOUNT_INITIALIZE.DefaultInstance);
        Assert.DoesNotContain(other.ask<S_GET_LOBBY_LIST>(C_GET_LOBBY_LIST.DefaultInstance, last: false).LobbyList, lobby => lobby.Id == own);
    }
}
