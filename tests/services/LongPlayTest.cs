using System.Runtime.CompilerServices;
using module;
using module.service;
using server;
using tests.boot;

namespace tests.services;

/// <summary>The whole client and a real server, and somebody who plays one battle after the other.</summary>
public sealed class LongPlayTest : IDisposable
{
    /// <summary>Much is made once, by the first of them.</summary>
    const int battles = 6, settled = 2;

    readonly LocalServer server = LocalServer.start(new(GameTables.content));
    readonly WholeClient client;
    readonly List<WeakReference> views = [];

    public LongPlayTest() => client = new(server.address);

    public void Dispose()
    {
        client.Dispose();
        server.Dispose();
    }

    sealed class Fighter : HandlerBase
    {
        [Inject] public readonly ScenarioService scenario = null!;
        public override void start() { }
    }

    [Fact]
    public void battles_leave_nothing_behind()
    {
        client.startWhole();
        client.signIn(server.address);
        foreach (var row in DBC.energyCosts.Values) row.cost = 0;
        int[] team = Setting.formation.getFormation(BATTLE_SCENE.SCENARIO).monsters;
        foreach (var (i, monster) in Runtime.monster.bag.Take(team.Length).Index()) team[i] = monster.id;
        var scenario = ((Fighter)sys.context!.instantiateActor(typeof(Fighter), null)!).scenario;

        var left = new List<(int subscriptions, int nodes)>();
        for (int i = 0; i < battles; i++)
        {
            fight(scenario);
            left.Add((sys.events!.count, Scenes.all.SelectMany(static scene => scene.roots).Sum(count)));
        }
        Assert.Single(left.Skip(settled).Distinct());
        GC.Collect();
        // The pools may hold on to the last one.
        Assert.All(views.SkipLast(2), static view => Assert.False(view.IsAlive, $"{view.Target} is still in memory"));
    }

    [Fact]
    public void whoever_signs_out_leaves_nothing_behind()
    {
        client.startWhole();
        client.signIn(server.address);
        View.open(WINDOW_ID.SUMMON);
        client.runUntil(static () => View.isAnimateOpen(WINDOW_ID.SUMMON) && SceneChara.ready);
        signOut();
        client.runUntil(static () => View.isAnimateOpen(WINDOW_ID.LOGIN));
        for (int i = 0; i < 30; i++) client.run();
        GC.Collect();
        Assert.Empty(views.Select(static view => view.Target).OfType<Node>().Where(static node => !node.alive).Select(static node => node.path));
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    void signOut()
    {
        foreach (var root in Scenes.all.SelectMany(static scene => scene.roots)) note(root);
        sys.dispatch(GameEvent.LOGOUT);
        client.run();

        void note(Node node)
        {
            views.Add(new(node));
            foreach (var child in node.children) note(child);
        }
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    void fight(ScenarioService scenario)
    {
        scenario.singleStart(101);
        client.runUntil(static () => LevelManager.curScene == SCENE.BATTLE && Runtime.battle.operatingUnit != null);
        views.AddRange([new(BattleHelper.scene), new(BattleHelper.canvas)]);
        sys.dispatch(BattleEvent.ABANDON);
        client.runUntil(static () => View.isOpen(WINDOW_ID.RESULT));
        View.close(WINDOW_ID.RESULT);
        LevelManager.unloadBattle();
        for (int i = 0; i < 30; i++) client.run();
    }

    static int count(Node node) => 1 + node.children.Sum(count);
}
