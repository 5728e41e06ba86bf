/*
 * Opens windows of the game over a level, with made-up data in Runtime. The public methods hand
 * begin a level and an action, directly or through one another. begin lets start build the
 * context, the nodes and the data, puts the level on the stack and adds an Entrance. That
 * component adds the scene when it starts, and a little later makes the level active and runs the
 * action. Runtime, Setting and LevelManager are shared by the views, so a value set for one can
 * outlast it.
 */
using commdef;
using module.handler;
using module.service;

namespace pictures;

/// <summary>Real views of the game over their places, with the monsters of a sample player.</summary>
static class GameView
{
    public static void hall() => begin("hall", static () => { });
    /// <summary>As far as it can be seen when all chapters are open.</summary>
    public static void world() => begin("hall", static () =>
    {
        // This runs after fill and replaces the progress given there to chapter 1: floor 7 instead
        // of 4.
        foreach (int chapter in DBC.scenarios.Keys) Runtime.scenario.progresses[chapter] = pb_scenario.Progress.CreateBuilder().SetScenarioId(chapter).SetFloor(7).Build();
        View.open(WINDOW_ID.WORLDMAP);
        View.open(WINDOW_ID.WORLDUI);
    });

    public static void map() => begin("hall", static () =>
    {
        View.open(WINDOW_ID.WORLDMAP, DBC.scenarioFloors[103]);
        View.open(WINDOW_ID.WORLDUI, DBC.scenarioFloors[103]);
    });
    public static void team() => begin("hall", static () => View.open(WINDOW_ID.PREPARE, DBC.scenarioFloors[103]));
    public static void lessonTeam() => begin("hall", static () => View.open(WINDOW_ID.PRETRAIN, DBC.trains[2]));
    public static void monsters() => begin("chara", static () => View.open(WINDOW_ID.MONSTER, WINDOW_MONSTER_TYPE.DEFAULT));

    public static void monsterCells()
    {
        // Has to be set before the window opens. monsterPage sets it to false for its own views,
        // while monsters takes it as it stands.
        Setting.gameplay.monsterLayoutSelect = true;
        monsters();
    }

    public static void monsterSkills() => monsterPage(WindowMonster.TAB_TYPE.SKILL);
    public static void monsterRelics() => monsterPage(WindowMonster.TAB_TYPE.RELIC);
    public static void monsterTalents() => monsterPage(WindowMonster.TAB_TYPE.TALENT);

    static void monsterPage(WindowMonster.TAB_TYPE page) => begin("chara", () =>
    {
        Setting.gameplay.monsterLayoutSelect = false;
        View.open(WINDOW_ID.MONSTER, WINDOW_MONSTER_TYPE.DEFAULT);
        // Chosen 0.3 later on the clock; by then the window must be open, since it is cast and
        // used without a check.
        UIClock.invoke(0.3, () => ((WindowMonster)View.getOpenedWindow(WINDOW_ID.MONSTER)!).forceSelectTab((int)page));
    });

    /// <summary>What anybody may know of a monster.</summary>
    public static void monsterBrief() => begin("hall", static () => View.open(WINDOW_ID.MONSTER_BRIEF, Runtime.monster.getMainList()[2]));

    public static void monsterMark() => begin("chara", static () =>
    {
        View.open(WINDOW_ID.MONSTER, WINDOW_MONSTER_TYPE.DEFAULT);
        View.open(WINDOW_ID.MONSTERMARK, Runtime.monster.getMainList()[1]);
    });
    public static void monsterBag() => begin("chara", static () => View.open(WINDOW_ID.MONBAG, new runtime.monster.MonbagData()));

    /// <summary>Just after somebody has answered the scroll.</summary>
    public static void summoning() => begin("chara", static () => UIClock.invoke(0.2, static () =>
    {
        // Comes 0.2 + 0.2 = 0.4 after the entrance has started, first by the delay of show and
        // then by the one above. The animation is skipped another 0.4 later.
        sys.dispatch(SummonEvent.CAMERA_CENTER);
        sys.dispatch(SummonEvent.SUMMON_PERFECT, new runtime.monster.Monster(504, 1, 4));
        UIClock.invoke(0.4, static () => sys.dispatch(SummonEvent.SKIP_ANIM));
    }));

    /// <summary>The clocks of the game begin with the first frame, so everything else waits for them.</summary>
    sealed class Entrance(string kind, string level, Action then) : Component
    {
        protected override void onStart()
        {
            Scenes.add($"{kind}/{level}");
            later(0.2, show);
        }

        void show()
        {
            // onStart has already added the scene of this level. The action comes last, so that
            // its windows open over an active level.
            LevelManager.setActiveLevel(level);
            then();
        }
    }

    /// <summary>Behind the end of a battle is only its ground.</summary>
    internal static void begin(string level, Action then, SCENE scene = SCENE.UI)
    {
        var root = start();
        // The stack is shared, so what an earlier view left has to go before the new level is its
        // only entry.
        LevelManager.levelStack.Clear();
        LevelManager.levelStack.Add(new() { name = level, scene = scene });
        SceneLoader.ready = true;
        // The kind becomes the first part of the scene's path: hall is added as level/hall, a
        // battle's ground as scene/ and its name.
        root.add(new Entrance(scene == SCENE.BATTLE ? "scene" : "level", level, then));
    }

    /// <summary>All that windows and scenes expect to find.</summary>
    internal static Node start()
    {
        sys.init();
        sys.context = new();
        // It shows and hides the places behind the windows.
        sys.context.init([typeof(ChatService), typeof(UserService), typeof(NewbieService), typeof(TrainService)], [typeof(GameHandler)]);
        sys.context.launch();
        var root = new Node("main");
        root.add<UIClock>();
        root.add<Tween>();
        // Keep the nodes before the static calls below: View and PrefabHelper are in the tree when
        // their init runs.
        new Node("windows", root).add<View>();
        new Node("copies", root).add<PrefabHelper>();
        PrefabHelper.init();
        PrefabUtil.init();
        Setting.device.cutoffInited = true;
        View.init();
        fill();
        return root;
    }

    static void fill()
    {
        Runtime.time = new();
        // A fixed moment, so that what depends on the game's time looks alike on each run.
        Runtime.time.init(new DateTimeOffset(2026, 12, 23, 19, 5, 0, TimeSpan.Zero).ToUnixTimeMilliseconds(), 0);
        Runtime.user = new() { id = 1, name = "Aldemar", level = 47, exp = 3200, gold = 12480350, realDiamond = 3275, decienergy = 1180, energyMax = 120, invitation = 8, isGm = true };
        (Runtime.train, Runtime.newbie, Runtime.quest, Runtime.loot, Runtime.battle, Runtime.rune, Runtime.relic) = (new(), new(), new(), new(), new(), new(), new());
        (Runtime.rune.bag, Runtime.relic.bag) = (new(), new());
        (Runtime.scenario, Runtime.aid, Runtime.tech, Runtime.guild, Runtime.chat) = (new(), new(), new(), new(), new());
        Runtime.scenario.progresses[1] = pb_scenario.Progress.CreateBuilder().SetScenarioId(1).SetFloor(4).Build();
        Runtime.train.clearedIds.Add(DBC.clientConstants.beginnerTrain);
        // Marks each dialog as played, so that none counts as new to this player.
        foreach (int dialog in DBC.dialogs.Keys) Runtime.newbie.playedDialogs.Add(dialog);
        Runtime.monster = new() { bag = new(60) };
        foreach (var monster in SampleGame.monsters())
        {
            Runtime.monster.bag.add(monster);
            // Should several be marked, the last one wins.
            if (monster.isRep) Runtime.monster.rep = monster;
        }
        // The bag has to be filled by now. This takes index 0, monsterMark index 1 and
        // monsterBrief index 2, so the main list needs at least three monsters.
        var best = Runtime.monster.getMainList()[0];
        // Keyed by slot: a later rune for the same slot replaces the earlier one.
        foreach (var rune in SampleGame.runes(5)) best.runes[rune.slot] = rune;
        (best.talentStar, best.stat.soulLevel) = (5, 3);
        foreach (var (talent, level) in ((int, int)[])[(51, 5), (52, 2), (54, 1)]) best.setTalentLevel(talent, level);
    }
}
