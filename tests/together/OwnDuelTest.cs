using commdef;
using pb_rtawatch;
using server.game;
using tests.boot;

namespace tests.together;

/// <summary>A player's own duel comes before all else, and nobody is asked for two things at once.</summary>
public sealed class OwnDuelTest(GameTables tables) : IClassFixture<GameTables>
{
    static bool isChoosing()
    {
        View.loadingScreen.removeBlock();
        return Runtime.rta is { isInDuel: true, match.phase: BP_PHASE.PICK } && View.isAnimateOpen(WINDOW_ID.PRERTA) && View.getFirstWindowId() == WINDOW_ID.PRERTA
            && LevelManager.curScene == SCENE.UI;
    }

    static bool isShowing()
    {
        View.loadingScreen.removeBlock();
        return LevelManager.curScene == SCENE.BATTLE && Runtime.battle.getStage(Runtime.battle.myStageId)?.turn > 0;
    }

    /// <summary>He gives up, and knows all that a new login would tell.</summary>
    static void leave(Neighbours town, Neighbour player)
    {
        player.run(static () =>
        {
            sys.dispatch(BanpickEvent.ABANDON);
            View.close(WINDOW_ID.PRERTA);
        });
        town.runUntil(() => player.ask(static () => Runtime.rta.match == null));
        town.agree("rta.", "rtalobby.", "user.");
    }

    [Fact]
    public void the_choice_opens_whatever_the_player_watches()
    {
        _ = tables;
        using var town = new Neighbours();
        var fennel = town.joinArmed("Fennel");
        fennel.run(static () =>
        {
            View.open(WINDOW_ID.RTA);
            View.open(WINDOW_ID.RTAUI);
            sys.dispatch(RTAEvent.GET_REPLAY_LIST_BY_TYPE, REPLAY_SOURCE.RS_RECOMMEND);
        });
        town.runUntil(() => fennel.ask(static () => View.isAnimateOpen(WINDOW_ID.RTAUI) && Runtime.rtawatch.replaysRecommend?.list.Count > 0));

        void watch()
        {
            fennel.run(static () => sys.dispatch(ReplayEvent.ENTER_RTA, Runtime.rtawatch.replaysRecommend!.list[0]));
            town.runUntil(() => fennel.ask(static () => View.isAnimateOpen(WINDOW_ID.BANPICK)));
        }
        void breakOff()
        {
            fennel.run(static () => sys.dispatch(BattleNotification.CRASHED));
            town.runUntil(() => fennel.ask(static () => View.isAnimateOpen(WINDOW_ID.ALERT)), () => fennel.ask(Duellists.describe));
        }
        foreach (string shown in (string[])["choice", "battle", "result", "alert"])
        {
            fennel.run(static () => sys.dispatch(RTAEvent.FIND));
            town.runUntil(() => fennel.ask(static () => Runtime.rta.isFinding));
            watch();
            if (shown == "choice") fennel.run(static () => View.open(WINDOW_ID.COUNT, new runtime.common.CountingData { max = 2 }));
            else
            {
                fennel.tap("touchObj");
                town.runUntil(() => fennel.ask(isShowing), () => fennel.ask(Duellists.describe));
            }
            if (shown == "result")
            {
                fennel.run(static () => sys.dispatch(BattleEvent.ABANDON));
                town.runUntil(() => fennel.ask(static () => View.isAnimateOpen(WINDOW_ID.RESULT)), () => fennel.ask(Duellists.describe));
            }
            if (shown == "alert") breakOff();
            town.wait(fennel, isChoosing);
            // The hall waits behind it.
            Assert.True(fennel.ask(static () => View.isOpen(WINDOW_ID.RTAUI)));
            leave(town, fennel);
        }

        // A battle that breaks off on its way never comes.
        watch();
        fennel.tap("touchObj");
        town.runUntil(() => fennel.ask(static () => LevelManager.getBattleLevels().Count > 0));
        breakOff();
        fennel.tap("okBtn");
        town.runUntil(() => fennel.ask(static () => View.getFirstWindowId() == WINDOW_ID.RTAUI && LevelManager.unloadComplete()), () => fennel.ask(Duellists.describe));
        Assert.True(fennel.ask(static () => LevelManager.curScene == SCENE.UI && LevelManager.getBattleLevels().Count == 0));
    }

    [Fact]
    public void a_rival_who_comes_before_a_battle_has_begun_needs_no_words()
    {
        _ = tables;
        using var town = new Neighbours();
        var fennel = town.joinArmed("Fennel");
        seek(town, fennel);
        fennel.run(static () => View.open(WINDOW_ID.PREPARE, DBC.dungeonFloors[DUNGEON_TYPE.DUNG_GIANT][1]));
        fennel.tap("monsterList/item_1");
        fennel.tap("startBtn");
        town.setClock(DateTime.Now.AddMilliseconds(Now.shift + 9000));
        town.wait(fennel, isChoosing);
        Assert.False(fennel.ask(static () => View.isOpen(WINDOW_ID.ALERT)));
    }

    static void seek(Neighbours town, Neighbour player)
    {
        player.run(static () =>
        {
            View.open(WINDOW_ID.RTA);
            View.open(WINDOW_ID.RTAUI);
        });
        town.runUntil(() => player.ask(static () => View.isAnimateOpen(WINDOW_ID.RTAUI)));
        player.run(static () => sys.dispatch(RTAEvent.FIND));
        town.runUntil(() => player.ask(static () => Runtime.rta.isFinding));
    }

    [Fact]
    public void a_room_is_there_again_with_its_house_and_its_duel()
    {
        _ = tables;
        using var town = new Neighbours();
        var fennel = town.joinArmed("Fennel");
        fennel.run(static () => sys.dispatch(RTAEvent.GET_LIVE_LIST, LIVE_SOURCE.LS_RECOMMEND));
        town.runUntil(() => fennel.ask(static () => Runtime.rtawatch.livesRecommend?.list.Count > 0));
        fennel.run(static () => sys.dispatch(RTAEvent.ENTER_LIVE, Runtime.rtawatch.livesRecommend!.list[0].id));
        bool watches() => fennel.ask(static () => View.getFirstWindowId() == WINDOW_ID.LIVEROOM && Runtime.rta.match is { isSpectate: true });
        town.runUntil(watches, () => fennel.ask(Duellists.describe));
        fennel.tap("roomObj/resizeBtn");
        fennel.run(static () => Network.send(op.OPCODE.RTA_C_MATCHMAKING, pb_rta.C_MATCHMAKING.DefaultInstance));
        town.wait(fennel, isChoosing);
        fennel.run(static () =>
        {
            sys.dispatch(BanpickEvent.ABANDON);
            View.close(WINDOW_ID.PRERTA);
        });
        town.runUntil(watches, () => fennel.ask(Duellists.describe));
        Assert.True(fennel.ask(static () => WholeClient.find("liveroom/body") != null));
    }

    /// <summary>He has seconds for it. What came up before and what comes meanwhile waits until he is back.</summary>
    [Fact]
    public void nothing_covers_the_choice_and_nothing_is_lost()
    {
        _ = tables;
        using var town = new Neighbours();
        var fennel = town.joinArmed("Fennel");
        seek(town, fennel);
        fennel.run(static () => View.alert("A build waits."));
        town.wait(fennel, isChoosing);
        int level = fennel.ask(static () => Runtime.user.level);
        town.give(fennel, static player => player.user = player.user.ToBuilder().SetLevel(player.user.Level + 1).Build());
        town.runUntil(() => fennel.ask(static () => Runtime.user.level) > level);
        fennel.run(static () =>
        {
            View.alert("A storm comes.");
            View.open(WINDOW_ID.ALERT, "The fair is over.");
        });
        Assert.Equal("PRERTA ", fennel.ask(front));
        leave(town, fennel);
        foreach (string next in (string[])["RTAUI A build waits.", "LEVELUP ", "RTAUI A storm comes.", "ALERT "])
        {
            town.runUntil(() => fennel.ask(front) == next, () => $"{next}: {fennel.ask(front)}");
            if (next.StartsWith("RTAUI", StringComparison.Ordinal))
            {
                fennel.tap("alertBtn");
                continue;
            }
            // Some hold the player for a moment.
            town.runUntil(() => fennel.ask(static () => !View.getFirstWindow()!.isBlocking));
            fennel.run(static () => View.getFirstWindow()!.close());
        }
    }

    /// <summary>The window in front, and what the box above all windows says.</summary>
    static string front() => $"{View.getFirstWindowId()} {(CanvasMain.isAsking ? WholeClient.find("alertLabel")?.get<Text>()!.text : "")}";

    [Fact]
    public void whoever_has_a_rival_is_asked_for_nothing_else()
    {
        _ = tables;
        using var town = new Neighbours();
        Neighbour fennel = town.joinArmed("Fennel"), marrow = town.joinArmed("Marrow");
        seek(town, fennel);
        fennel.run(static (long id) => sys.dispatch(RTAEvent.FRIENDLY_REQUEST, id), marrow.id);
        town.runUntil(() => marrow.ask(static () => Runtime.chat?.confirmList.Count) == 1 && fennel.ask(static () => View.isOpen(WINDOW_ID.WAIT)));
        town.wait(fennel, isChoosing);
        Assert.Equal(0, marrow.ask(static () => Runtime.chat.confirmList.Count));
        leave(town, fennel);

        // Whoever has closed the game is nobody's rival.
        seek(town, marrow);
        long gone = marrow.id;
        town.leave(marrow);
        seek(town, fennel);
        town.wait(fennel, isChoosing);
        Assert.False(fennel.ask(static (long id) => Runtime.rta.match!.hasPlayer(id), gone));

        // But whoever closes it while he chooses comes back to his choice.
        town.leave(fennel);
        fennel = town.join("Fennel");
        town.runUntil(() => fennel.ask(isAskedBack), () => fennel.ask(Duellists.describe));
        fennel.tap("okBtn");
        town.wait(fennel, isChoosing);
    }

    /// <summary>What else a login shows is closed.</summary>
    static bool isAskedBack()
    {
        if (View.getFirstWindow() is not { isBlocking: false } window || !View.isAnimateOpen(View.getFirstWindowId())) return false;
        if (View.getFirstWindowId() == WINDOW_ID.ALERT) return true;
        window.close();
        return false;
    }
}
