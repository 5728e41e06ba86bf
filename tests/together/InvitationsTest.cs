using commdef;
using server.game;
using tests.boot;

namespace tests.together;

public sealed class InvitationsTest(GameTables tables) : IClassFixture<GameTables>
{
    [Fact]
    public void players_meet_in_a_lobby_and_invite_each_other()
    {
        _ = tables;
        using var town = new Neighbours();
        Neighbour fennel = town.joinArmed("Fennel"), marrow = town.joinArmed("Marrow");
        foreach (var neighbour in (Neighbour[])[fennel, marrow])
        {
            neighbour.run(static () => View.open(WINDOW_ID.RTALOBBY));
            town.runUntil(() => neighbour.ask(static () => Runtime.rtalobby.queryList.Count) == 2);
        }
        town.agree();

        // A lobby of one's own, behind a password.
        fennel.run(static () =>
        {
            View.open(WINDOW_ID.LOBBYSETTING);
            UIClock.callLater(static () => sys.dispatch(RTALobbyEvent.CREATE, "Snailshell", RTA_SEASON_THEME.RST_DAYNIGHT_SWITCH, "77"));
        });
        town.runUntil(() => fennel.ask(static () => Runtime.rtalobby.myLobbyId) > 0);
        town.agree();

        // A friendly duel, refused.
        fennel.run(static (long id) => sys.dispatch(RTAEvent.FRIENDLY_REQUEST, id), marrow.id);
        town.runUntil(() => marrow.ask(static () => Runtime.chat?.confirmList.Count) == 1 && fennel.ask(static () => View.isOpen(WINDOW_ID.WAIT)));
        marrow.run(static () => Runtime.chat.confirmList[0].onNo!.invoke());
        town.runUntil(() => fennel.ask(static () => !View.isOpen(WINDOW_ID.WAIT) && View.isOpen(WINDOW_ID.ALERT)));
        fennel.run(static () => View.close(WINDOW_ID.ALERT));

        int lobby = fennel.ask(static () => Runtime.rtalobby.myLobbyId);
        foreach (var neighbour in (Neighbour[])[fennel, marrow])
        {
            neighbour.run(static (int id) => Network.send(op.OPCODE.RTALOBBY_C_ENTER_LOBBY, pb_rtalobby.C_ENTER_LOBBY.CreateBuilder().SetId(id).SetPassword("77").Build()), lobby);
            town.runUntil(() => neighbour.ask(static () => View.isAnimateOpen(WINDOW_ID.LIVEROOM)));
        }
        town.runUntil(() => fennel.ask(static () => Runtime.rtalobby.curLobby!.members.Count) == 2);
        Assert.Equal("", marrow.ask(static () => Runtime.rtalobby.curLobby!.brief.password));

        // Practice there begins for both, whatever they watch, and ends for both when one gives up.
        marrow.run(static () => sys.dispatch(RTAEvent.GET_REPLAY_LIST_BY_TYPE, pb_rtawatch.REPLAY_SOURCE.RS_RECOMMEND));
        town.runUntil(() => marrow.ask(static () => Runtime.rtawatch.replaysRecommend?.list.Count > 0));
        marrow.run(static () => sys.dispatch(ReplayEvent.ENTER_RTA, Runtime.rtawatch.replaysRecommend!.list[0]));
        marrow.tap("touchObj");
        town.runUntil(() => marrow.ask(static () => LevelManager.curScene == SCENE.BATTLE && Runtime.battle.getStage(Runtime.battle.myStageId)?.turn > 0), () => marrow.ask(Duellists.describe));
        fennel.run(static (long id) => sys.dispatch(RTALobbyEvent.PRACTISE_REQUEST, id), marrow.id);
        town.runUntil(() => marrow.ask(static () => Runtime.chat?.confirmList.Count) == 1);
        marrow.run(static () => Runtime.chat.confirmList[0].onYes!.invoke());
        town.runUntil(() => fennel.ask(static () => Runtime.rta.isInDuel) && marrow.ask(static () => Runtime.rta.isInDuel));
        town.runUntil(() => fennel.ask(static () => Runtime.rtalobby.curLobby!.status) == LIVE_STATUS.BATTLE);
        // Before that his client might have meant the replay.
        town.setClock(DateTime.Now.AddMilliseconds(Now.shift + 3500));
        marrow.run(static () => sys.dispatch(BanpickEvent.ABANDON));
        town.runUntil(() => fennel.ask(static () => Runtime.rta.match == null && Runtime.rtalobby.curLobby!.getMember(Runtime.user.id)!.winCount == 1));
        Assert.Equal(DBC.text.enemy_abandon_alert, fennel.ask(static () => WholeClient.find("alertLabel")?.get<Text>()!.text));
        town.runUntil(() => marrow.ask(static () => Runtime.rta.match == null && Runtime.rtalobby.curLobby!.status == LIVE_STATUS.IDLE));
    }
}
