using commdef;
using module;
using module.service;
using runtime.common;
using server;
using tests.boot;
using tests.net;

namespace tests.services;

/// <summary>The whole client and a real server: a new player signs in, and his monsters fight the first battle of the story.</summary>
public sealed class FirstBattleTest : IDisposable
{
    readonly LocalServer server = LocalServer.start(new(GameTables.content));
    readonly WholeClient client;
    readonly List<string> faults = [];
    Proxy? proxy;
    BATTLE_RESULT? result;
    int turns;

    public FirstBattleTest()
    {
        global::engine.Log.written += onWritten;
        client = new(server.address);
    }

    public void Dispose()
    {
        proxy?.Dispose();
        client.Dispose();
        server.Dispose();
    }

    void onWritten(LogLevel level, string text)
    {
        if (level == LogLevel.error && text.Contains("Exception")) faults.Add(text);
    }

    void onResult() => result = Runtime.battle.results!.Single().result;
    void onTurn() => turns++;

    /// <summary>The line to the game can be cut here.</summary>
    void onServerInfo()
    {
        var info = Runtime.login.serverInfo!;
        proxy ??= new(info.ServerPort);
        Runtime.login.serverInfo = info.ToBuilder().SetServerPort(proxy.port).Build();
    }

    sealed class Beginner : HandlerBase
    {
        [Inject] readonly ScenarioService scenario = null!;
        public override void start() => scenario.singleStart(101);
    }

    /// <summary>Starts the program and signs in.</summary>
    void enterHall()
    {
        client.startWhole();
        sys.listen(LoginEvent.SERVER_INFO_GETTED, onServerInfo);
        sys.listen(BattleNotification.SHOW_RESULT, onResult);
        sys.listen(BattleEvent.TURN_UPDATE, onTurn);
        client.signIn(server.address);
        Setting.battle.isAuto = true;
    }

    void beginBattle()
    {
        enterHall();
        int[] team = Setting.formation.getFormation(BATTLE_SCENE.SCENARIO).monsters;
        foreach (var (i, monster) in Runtime.monster.bag.Take(team.Length).Index()) team[i] = monster.id;
        sys.context!.instantiateActor(typeof(Beginner), null);
        client.runUntil(() => LevelManager.curScene == SCENE.BATTLE && turns > 0);
    }

    void win()
    {
        client.runUntil(() => result != null);
        Assert.Equal(BATTLE_RESULT.BR_WIN, result);
        Assert.Empty(faults);
    }

    /// <summary>Each time the line breaks the battle goes on where it was.</summary>
    [Fact]
    public void monsters_that_play_by_themselves_win_it_over_a_bad_line_and_come_home()
    {
        beginBattle();
        int id = Runtime.battle.id;
        for (int cuts = 3; cuts > 0; cuts--)
        {
            int before = turns;
            client.runUntil(() => turns > before + 1 || result != null);
            proxy!.cut(both: true);
            client.runUntil(static () => !Network.connected);
        }
        win();
        Assert.Equal(id, Runtime.battle.id);
        client.runUntil(static () => View.isOpen(WINDOW_ID.RESULT) || LevelManager.curScene == SCENE.UI);
        Assert.Empty(faults);
    }

    [Fact]
    public void who_closes_the_program_may_go_on_with_it_later()
    {
        beginBattle();
        client.runUntil(() => turns > 5);
        // As long as somebody waits for the player, the server can't be ahead.
        Runtime.battle.isAuto = false;
        client.runUntil(static () => Runtime.battle.operatingUnit != null);
        static IEnumerable<(int, int)> standing() => Runtime.battle.units.Values.Where(static unit => !unit.isDied).Select(static unit => (unit.id, unit.hp.cur));
        var before = standing().ToList();

        enterHall();
        client.runUntil(static () =>
        {
            if (View.getFirstWindow() is not { } window || !View.isAnimateOpen(window.windowId)) return false;
            View.close(window.windowId);
            if (window.initParam is not AlertData { onOK: { } goOn }) return false;
            goOn.invoke();
            return true;
        });
        client.runUntil(static () => LevelManager.curScene == SCENE.BATTLE && Runtime.battle.units.Count > 0);
        Assert.Equal(before, standing());
        win();
    }

    /// <summary>Nobody sees them any more, but the fallen keep their places.</summary>
    [Fact]
    public void a_tap_reaches_who_stands_behind_the_fallen()
    {
        beginBattle();
        var camera = BattleHelper.camera!;
        static Vector3 body(runtime.battle.Unit unit) => BattleHelper.scene!.getRole(unit.id)!.curAnchor.bodyAnchor!.position;
        var enemies = Runtime.battle.units.Values.Where(static unit => unit.camp == BATTLE_CAMP.ENEMY && !unit.isDied)
            .OrderBy(unit => Vector3.Distance(camera.node.position, body(unit))).ToList();
        enemies[0].isDied = true;
        Runtime.battle.isAuto = false;
        client.runUntil(static () => Runtime.battle.operatingUnit != null);
        var between = camera.toScreen(Vector3.Lerp(body(enemies[1]), body(enemies[0]), 0.25f));
        sys.listen(BattleEvent.ROLE_COLLIDER_TRIGGER, onRoleTapped);
        client.touch(new(between.X, between.Y));
        Assert.Same(enemies[1], tapped);
    }

    /// <summary>Both buttons lie above what covers the held battle.</summary>
    [Fact]
    public void a_held_battle_stands_still_and_offers_the_skills_again_whatever_is_switched_meanwhile()
    {
        beginBattle();
        Runtime.battle.isAuto = false;
        client.runUntil(() => Runtime.battle.operatingUnit != null && offersSkills);
        client.tap("settingBtn");
        foreach (string button in (string[])["autoBtn", "autoBtn", "speedBtn"]) client.tap(button);
        // A lesson that has just been learned waits until the menu has closed.
        sys.dispatch(IntroEvent.DISPLAY, DBC.battleIntros.Values.First());
        client.goBack();
        client.runUntil(static () => WholeClient.find("continueObj") != null && WholeClient.find("abandonBtn") == null);
        Assert.Equal((true, 0), (Runtime.battle.isPause, EffectConfig.speed));
        client.goBack();
        client.runUntil(() => offersSkills);
    }

    static bool offersSkills => Scenes.all.SelectMany(static scene => scene.roots).SelectMany(static root => root.below<WidgetSkillList>()).Any();

    runtime.battle.Unit? tapped;
    void onRoleTapped(runtime.battle.Unit unit) => tapped = unit;
}
