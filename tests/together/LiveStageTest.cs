using pb_rtawatch;
using server.game;

namespace tests.together;

/// <summary>A player who is alone on the server finds something to watch and somebody to practise with.</summary>
public sealed class LiveStageTest(GameTables tables) : IClassFixture<GameTables>
{
    /// <summary>Lets time pass until it has happened: residents take their time.</summary>
    static void waitFor(Neighbours town, Neighbour player, Func<bool> done)
    {
        for (int i = 0; i < 200 && !player.ask(done); i++)
        {
            town.setClock(DateTime.Now.AddMilliseconds(Now.shift + 2500));
            string before = player.ask(describe);
            for (int frames = 0; frames < 300 && !player.ask(done) && player.ask(describe) == before; frames++) player.goOn();
        }
        Assert.True(player.ask(done), player.ask(describe));
    }

    static string describe()
    {
        View.loadingScreen.removeBlock();
        return $"{LevelManager.curScene} {Runtime.rta.match?.phase} {Runtime.rta.match?.pickingSlots.Count} turn {Runtime.battle.getStage(Runtime.battle.myStageId)?.turn}, open: {string.Join(' ', DBC.windows.Keys.Where(View.isOpen))}";
    }

    static void enter(Neighbours town, Neighbour player)
    {
        player.run(static () => View.open(WINDOW_ID.SPECTATE));
        town.runUntil(() => player.ask(static () => Runtime.rtawatch.livesRecommend?.list.Count) == 6);
        player.run(static () => sys.dispatch(RTAEvent.ENTER_LIVE, Runtime.rtawatch.livesRecommend!.list[0].id));
        town.runUntil(() => player.ask(static () => View.isAnimateOpen(WINDOW_ID.LIVEROOM)));
    }

    static void watchReplay(Neighbours town, Neighbour player)
    {
        player.run(static () => sys.dispatch(RTAEvent.GET_REPLAY_LIST_BY_TYPE, REPLAY_SOURCE.RS_RECOMMEND));
        town.runUntil(() => player.ask(static () => Runtime.rtawatch.replaysRecommend?.list.Count > 0 && LevelManager.unloadComplete()));
        player.run(static () => sys.dispatch(ReplayEvent.ENTER_RTA, Runtime.rtawatch.replaysRecommend!.list[0]));
        // Whoever turns away from a duel that goes on is asked.
        player.goOn();
        if (player.ask(static () => View.isOpen(WINDOW_ID.CONFIRM))) player.tap("yesBtn");
        player.tap("touchObj");
        waitFor(town, player, static () => LevelManager.curScene == SCENE.BATTLE && Runtime.battle.isReplay && Runtime.battle.getStage(Runtime.battle.myStageId)?.turn > 0);
    }

    /// <summary>Nothing lies over the result but the result itself.</summary>
    [Fact]
    public void who_has_watched_in_full_size_goes_on()
    {
        _ = tables;
        using var town = new Neighbours();
        var fennel = town.join("Fennel");
        enter(town, fennel);
        fennel.run(static () => sys.dispatch(RTAWatchEvent.STOP_PLAYING));
        watchReplay(town, fennel);
        fennel.run(static () =>
        {
            if (Runtime.battle.windowMode) sys.dispatch(BanpickEvent.RESIZE_PANEL);
            sys.dispatch(BattleEvent.ABANDON);
        });
        town.runUntil(() => fennel.ask(static () => View.isAnimateOpen(WINDOW_ID.RESULT)));
        int frames = 0;
        town.runUntil(() =>
        {
            if (++frames % 10 == 0) fennel.run(static () => Neighbour.touch(new(960, 800)));
            return fennel.ask(static () => !View.isOpen(WINDOW_ID.RESULT));
        }, () => fennel.ask(describe));
    }

    [Fact]
    public void duels_of_a_single_favourite_can_be_chosen()
    {
        _ = tables;
        using var town = new Neighbours();
        var fennel = town.join("Fennel");
        fennel.run(static () => View.open(WINDOW_ID.SPECTATE));
        foreach (string step in (string[])["tabArea/list/item_2", "replayTypeBtn", "replayTypeList/item_3", "subTypeBtn", "followerList/item_1"]) fennel.tap(step);
        Assert.Empty(fennel.takeFaults());
    }

    [Fact]
    public void residents_fight_on_the_stage_of_their_room()
    {
        _ = tables;
        using var town = new Neighbours();
        var fennel = town.join("Fennel");
        enter(town, fennel);
        waitFor(town, fennel, static () => Runtime.rta.match is { phase: BP_PHASE.BAN });
        foreach (bool isSmall in (bool[])[false, true])
        {
            fennel.tap("roomObj/resizeBtn");
            Assert.Equal(isSmall, fennel.ask(static () => Runtime.battle.windowMode));
        }
        waitFor(town, fennel, static () => LevelManager.curScene == SCENE.BATTLE && Runtime.battle.getStage(Runtime.battle.myStageId)?.turn > 1);
        Assert.True(fennel.ask(static () => View.isOpen(WINDOW_ID.LIVEROOM) && Runtime.battle.windowMode));
        fennel.run(static () => sys.dispatch(RTAWatchEvent.STOP_PLAYING));
        town.runUntil(() => fennel.ask(static () => LevelManager.curScene == SCENE.UI && LevelManager.unloadComplete()), () => fennel.ask(describe));
        // Behind the house nothing of the hall is to be seen while its pictures are still painted.
        town.runUntil(() => !fennel.ask(static () => LevelManager.loaders[LevelManager.HALL].canvas!.node.active));
        fennel.run(static () => View.getOpenedWindow(WINDOW_ID.LIVEROOM)!.Close());
        town.runUntil(() => fennel.ask(static () => !View.isOpen(WINDOW_ID.LIVEROOM) && Runtime.rtawatch.room == null), () => fennel.ask(describe));
        // Whoever comes back finds the duel that still goes on, sees its end and may go.
        enter(town, fennel);
        waitFor(town, fennel, static () => View.isAnimateOpen(WINDOW_ID.RESULT));
        Assert.Contains(fennel.ask(static () => View.getOpenedWindow(WINDOW_ID.LIVEROOM)!.node.below<Button>().Select(static button => button.node.name).ToArray()), static name => name == "continueBtn");
        town.runUntil(() =>
        {
            fennel.run(static () => sys.dispatch(RTALobbyEvent.CLOSE_RESULT));
            return fennel.ask(static () => !View.isOpen(WINDOW_ID.RESULT));
        }, () => fennel.ask(describe));
        // Whoever goes in the middle of a replay hears no more of it.
        watchReplay(town, fennel);
        fennel.run(static () => View.getOpenedWindow(WINDOW_ID.LIVEROOM)!.Close());
        town.runUntil(() => fennel.ask(static () => !View.isOpen(WINDOW_ID.LIVEROOM) && Runtime.rta.match == null), () => fennel.ask(describe));
        Assert.False(fennel.ask(static () => View.isOpen(WINDOW_ID.RESULT)));
    }
}
