using commdef;
using module;
using module.service;
using server;
using tests.boot;
using tests.server;

namespace tests.services;

/// <summary>The whole client and a real server: a new player signs in, and his monsters fight the first battle of the story.</summary>
public sealed class FirstBattleTest : IDisposable
{
    readonly LocalServer server = LocalServer.start(new(GameTables.content));
    readonly WholeClient client;
    readonly List<string> faults = [];
    BATTLE_RESULT? result;

    public FirstBattleTest()
    {
        global::engine.Log.written += onWritten;
        client = new(server.address);
        client.startWhole();
    }

    public void Dispose()
    {
        global::engine.Log.written -= onWritten;
        client.Dispose();
        server.Dispose();
    }

    void onWritten(LogLevel level, string text)
    {
        if (level == LogLevel.error && text.Contains("Exception")) faults.Add(text);
    }

    void onResult() => result = Runtime.battle.results!.Single().result;

    sealed class Beginner : HandlerBase
    {
        [Inject] readonly ScenarioService scenario = null!;
        public override void start() => scenario.singleStart(101);
    }

    [Fact]
    public void monsters_that_play_by_themselves_win_it_and_come_home()
    {
        using (var peer = new Peer(server.address))
        {
            peer.enter();
            Setting.account.setAccount(peer.account);
            Setting.account.token = peer.token;
        }
        sys.dispatch(LoginEvent.LOGIN_CONNECT);
        client.runUntil(static () =>
        {
            // The player touches the screen when the hall is ready.
            View.loadingScreen.removeBlock();
            return LevelManager.curScene is SCENE.UI or SCENE.STORY;
        });
        sys.listen(BattleNotification.SHOW_RESULT, onResult);
        int[] team = Setting.formation.getFormation(BATTLE_SCENE.SCENARIO).monsters;
        foreach (var (i, monster) in Runtime.monster.bag.Take(team.Length).Index()) team[i] = monster.id;
        Setting.battle.isAuto = true;
        sys.context!.instantiateActor(typeof(Beginner), null);
        client.runUntil(static () => LevelManager.curScene == SCENE.BATTLE);
        client.runUntil(() => result != null);
        Assert.Equal(BATTLE_RESULT.BR_WIN, result);
        client.runUntil(static () => View.isOpen(WINDOW_ID.RESULT) || LevelManager.curScene == SCENE.UI);
        Assert.Empty(faults);
    }
}
