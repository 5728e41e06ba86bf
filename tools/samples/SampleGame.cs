using commdef;
using module;
using runtime.monster;
using runtime.relic;
using runtime.rune;

namespace samples;

/// <summary>The tables and settings of the game without a server, for views that draw real records.</summary>
public static class SampleGame
{
    /// <summary>Once for a run: the packed content is read.</summary>
    public static void load(string packed, LANGUAGE_TYPE language)
    {
        AssetBundleLoader.assetPath = packed;
        Config.bases = new();
        Config.lang = Resource.load<LanguageConfig>("Lang");
        DBC.boot();
        DBC.init(language);
        StartupProc_InitPrefabs.setStringCurture(language);
        Config.loadPresentation();
        Atlas.init();
        Setting.initLocal();
        Setting.device.lang = language;
        Setting.initRoaming();
        InterfaceClasses.register();
        // Templates that were read without these classes are read again.
        Templates.texts = Templates.texts;
        Runtime.monster = new();
        Runtime.rune = new() { all = new(), bag = new() };
        Runtime.stone = new();
        Runtime.loot = new();
    }

    /// <summary>The player has it in the bag.</summary>
    public static void own(Rune rune) => Runtime.rune.all.add(rune);

    public static IEnumerable<Relic> relics(int count) => Enumerable.Range(0, count).Select(i => new Relic { id = i + 1, template = DBC.relics.Values.ElementAt(i * 5 % DBC.relics.Count), quality = (RUNE_QUALITY)(i % 6) });

    static readonly Random chance = new(7);

    /// <summary>All that players can have, the strongest first; always the same.</summary>
    public static List<Monster> monsters() => [.. DBC.monsters.Values.Where(template => template.canObtain).Reverse().Select((template, i) =>
    {
        int star = Math.Max(template.defaultStar, 6 - i / 8);
        return new Monster(template.id, Math.Max(1, DBC.monsterStars[star].maxLevel - i), star)
        {
            id = i + 1, talentStar = i % 3 == 0 ? star - 2 : 0, mark = i % 5 == 1 ? 5 : 0, isNew = i % 7 == 2, isRep = i == 4,
        };
    })];

    public static List<Rune> runes(int count) => [.. Enumerable.Range(0, count).Select(i =>
    {
        int type = DBC.runes.Keys.ElementAt(i % DBC.runes.Count);
        var rune = new Rune
        {
            id = i + 1, type = type, school = DBC.getRuneSchool(type), template = DBC.runes[type], slot = (RUNE_SLOT)(i % 6 + 1), star = 6 - i % 3, level = Math.Max(0, 15 - i),
            mainAttr = new(RUNE_ATTR.RA_ATTACK_RATE100) { value = 51 },
        };
        for (int j = 0; j < 5 - i % 6; j++) rune.originAttrs.Add(new((RUNE_ATTR)(2 + j * 2)) { value = chance.Next(4, 20) });
        rune.subAttrs.AddRange(rune.originAttrs);
        return rune;
    })];

    /// <summary>Makes a new game: all services without a server, all windows, and a player who has something of everything.</summary>
    public static Node start()
    {
        Samples.begin();
        sys.init();
        sys.context = new();
        sys.context.init(LaunchLists.services, LaunchLists.handlers);
        sys.context.launch();
        var root = new Node("main");
        root.add<UIClock>();
        root.add<Tween>();
        new Node("windows", root).add<View>();
        new Node("copies", root).add<PrefabHelper>();
        new Node("parts", root).add<PrefabUtil>();
        PrefabHelper.init();
        PrefabUtil.init();
        var mask = new Node("mask", root);
        mask.add<Animator>();
        View.masker = mask.add<WidgetMasker>();
        Setting.device.cutoffInited = true;
        View.init();
        fill();
        return root;
    }

    internal static void begin(PlaceAttribute place, Action then)
    {
        var root = start();
        // Opening the view is the first one.
        Samples.steps = 1;
        LevelManager.levelStack.Clear();
        LevelManager.levelStack.Add(new() { name = place.level, scene = place.scene });
        SceneLoader.ready = true;
        (root.add<Entrance>().place, root.get<Entrance>()!.then) = (place, then);
    }

    /// <summary>The clocks of the game begin with the first frame, so everything else waits for them.</summary>
    sealed class Entrance : Component
    {
        public PlaceAttribute place = null!;
        public Action then = null!;

        protected override void onStart()
        {
            if (place.level == "") later(0.2, show);
            else Scenes.add($"{(place.scene == SCENE.BATTLE ? "scene" : "level")}/{place.level}").ended += () => later(0.2, show);
        }

        void show()
        {
            if (place.level != "") LevelManager.setActiveLevel(place.level);
            Samples.steps--;
            then();
        }
    }

    static void fill()
    {
        Runtime.time = new();
        Runtime.time.init(new DateTimeOffset(2026, 12, 23, 19, 5, 0, TimeSpan.Zero).ToUnixTimeMilliseconds(), 0);
        Runtime.user = new() { id = 1, name = "Aldemar", level = 47, exp = 3200, gold = 12480350, realDiamond = 3275, decienergy = 1180, energyMax = 120, invitation = 8, isGm = true };
        Runtime.user.buffCenter.update(pb_user.Userbuff.CreateBuilder().SetId(1).SetEndTime(Runtime.time.utc + 20 * timeutil.HOUR_SECOND).Build());
        (Runtime.train, Runtime.newbie, Runtime.quest, Runtime.loot, Runtime.battle, Runtime.rune, Runtime.relic) = (new(), new(), new(), new(), new(), new(), new());
        (Runtime.rune.all, Runtime.rune.bag, Runtime.relic.all, Runtime.relic.bag) = (new(), new(), new(), new());
        (Runtime.profile, Runtime.stone) = (new(), new());
        (Runtime.scenario, Runtime.aid, Runtime.tech, Runtime.guild, Runtime.chat) = (new(), new(), new(), new(), new());
        Runtime.scenario.progresses[1] = pb_scenario.Progress.CreateBuilder().SetScenarioId(1).SetFloor(4).Build();
        Runtime.train.clearedIds.Add(DBC.clientConstants.beginnerTrain);
        foreach (int dialog in DBC.dialogs.Keys) Runtime.newbie.playedDialogs.Add(dialog);
        Runtime.monster = new() { bag = new(60) };
        foreach (var monster in SampleGame.monsters())
        {
            Runtime.monster.bag.add(monster);
            if (monster.isRep) Runtime.monster.rep = monster;
        }
        var best = Runtime.monster.getMainList()[0];
        foreach (var rune in SampleGame.runes(5)) best.runes[rune.slot] = rune;
        (best.talentStar, best.stat.soulLevel) = (5, 3);
        foreach (var (talent, level) in ((int, int)[])[(51, 5), (52, 2), (54, 1)]) best.setTalentLevel(talent, level);
    }
}
