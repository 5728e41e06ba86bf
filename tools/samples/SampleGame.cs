/*
 * Builds a running state of the game without a server. load reads the packed tables and settings
 * and has to come before the rest, which draws its records from DBC. relics, monsters and runes
 * derive their records from a running index, so that kinds, qualities, stars and slots vary in a
 * fixed pattern. start launches services and windows and ends with fill, which puts the player's
 * belongings into Runtime. begin calls start, sets the place and leaves the callback to Entrance,
 * which runs it once the place is loaded.
 */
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

    /// <summary>One of each kind, then others of other qualities.</summary>
    public static IEnumerable<Relic> relics(int count)
    {
        var affixes = DBC.relicAffixes.Values.Where(static affix => !affix.isPrefix && !affix.isNegative && affix.type != RELIC_AFFIX_TYPE.RAT_SPELL).ToArray();
        for (int i = 0; i < count; i++)
        {
            // The quality steps down by one and wraps: 4, 3, 2, 1, 0, 5, then 4 again, while the
            // kind goes round the table.
            int template = DBC.relics.Keys.ElementAt(i % DBC.relics.Count), quality = (i * 5 + 4) % 6;
            // Takes one affix more than the quality, from a start that moves with i. Skip does not
            // wrap, so near the end of the array fewer are left to take.
            var some = affixes.Skip(i % affixes.Length).Take(1 + quality).Select(static affix => pb_common.RelicAffix.CreateBuilder().SetId(affix.id).SetValue(affix.valueMax).Build());
            yield return Relic.fromProto(pb_common.Relic.CreateBuilder().SetId(i + 1)
                .SetData(pb_common.RelicData.CreateBuilder().SetTemplateId(template).SetQuality((RUNE_QUALITY)quality).SetAttrValue(60 + quality * 20).AddRangeAffix(some)).Build());
        }
    }

    /// <summary>
    /// The seed makes each run draw the same numbers, but the calls of runes share the sequence: a
    /// second call gets other values than the first.
    /// </summary>
    static readonly Random chance = new(7);

    /// <summary>All that players can have, the strongest first; always the same.</summary>
    public static List<Monster> monsters() => [.. DBC.monsters.Values.Where(template => template.canObtain).Reverse().Select((template, i) =>
    {
        // Places 0 to 7 get six stars, 8 to 15 five and so on, but not less than the template's
        // own.
        int star = Math.Max(template.defaultStar, 6 - i / 8);
        var monster = new Monster(template.id, Math.Max(1, DBC.monsterStars[star].maxLevel - i), star)
        {
            id = i + 1, talentStar = i % 3 == 0 ? star - 2 : 0, mark = i % 5 == 1 ? 5 : 0, isNew = i % 7 == 2, isRep = i == 4,
        };
        // The remainders keep the values in small ranges, some below zero: i = 0 gives 8, -3, 9
        // and i = 1 gives 5, 2, 2.
        monster.stat.physique = new(8 - i * 3 % 12, i * 5 % 11 - 3, 9 - i * 7 % 13);
        return monster;
    })];

    /// <param name="level">Of the first; each of the others is one level below.</param>
    public static List<Rune> runes(int count, int level = 15) => [.. Enumerable.Range(0, count).Select(i =>
    {
        int type = DBC.runes.Keys.ElementAt(i % DBC.runes.Count);
        var rune = new Rune
        {
            id = i + 1, type = type, school = DBC.getRuneSchool(type), template = DBC.runes[type], slot = (RUNE_SLOT)(i % 6 + 1), star = 6 - i % 3, level = Math.Max(0, level - i),
        };
        var main = DBC.runeMainAttrs[rune.slot].attrs.Where(static attr => attr != 0).ToArray();
        // The slots repeat after six runes, so dividing by six moves a slot to its next main
        // attribute on each round; runes 0 and 6 share slot 1 but differ where it allows several.
        rune.mainAttr = new(main[i / 6 % main.Length]);
        rune.mainAttr.value = DBC.runePowerups[rune.level].getValue(rune.mainAttr.type);
        for (int j = 0; j < 5 - i % 6; j++)
        {
            var range = DBC.runeAttrs[(RUNE_ATTR)(2 + j * 2)];
            // Next excludes its upper bound, hence the + 1. Whole division makes the factor 3 at
            // level 15, 2 at level 11 and 1 below level 6.
            rune.originAttrs.Add(new(range.type) { value = chance.Next(range.minValue, range.maxValue + 1) * (1 + rune.level / 6) });
        }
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
        var mask = new Node("mask", root) { active = false };
        mask.add<Animator>();
        View.masker = mask.add<WidgetMasker>();
        Setting.device.cutoffInited = true;
        View.init();
        fill();
        return root;
    }

    internal static void begin(PlaceAttribute place, Action then)
    {
        // start sets the step count to zero, so it must run before the count becomes one;
        // Entrance.show takes that step back.
        var root = start();
        // Opening the view is the first one.
        Samples.steps = 1;
        LevelManager.levelStack.Clear();
        LevelManager.levelStack.Add(new() { name = place.level, scene = place.scene });
        // Festivals have a hall of their own, and whatever opens or closes leads back to it.
        LevelManager.HALL = place.level.StartsWith(LevelManager.PLAIN_HALL, StringComparison.Ordinal) ? place.level : LevelManager.PLAIN_HALL;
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
            // Without a level there is nothing to load. Otherwise the path depends on the scene: a
            // battle in hollow is read from scene/hollow, other places from level/. This later
            // belongs to Component and does not count steps.
            if (place.level == "") later(0.2, show);
            else Scenes.add($"{(place.scene == SCENE.BATTLE ? "scene" : "level")}/{place.level}").ended += () => later(0.2, show);
        }

        void show()
        {
            if (place.level != "") LevelManager.setActiveLevel(place.level);
            // The callback runs in the same call and can add steps of its own, so that no frame
            // passes with a count of zero between them.
            Samples.steps--;
            then();
        }
    }

    static void fill()
    {
        Runtime.time = new();
        // A fixed moment, so that remaining times come out alike in each run. init takes
        // milliseconds, while utc is reckoned with in seconds.
        Runtime.time.init(new DateTimeOffset(2026, 12, 23, 19, 5, 0, TimeSpan.Zero).ToUnixTimeMilliseconds(), 0);
        Runtime.user = new() { id = 1, name = "Aldemar", level = 47, exp = 3200, gold = 12480350, realDiamond = 3275, decienergy = 1180, energyMax = 120, invitation = 8, isGm = true };
        Runtime.user.buffCenter.update(pb_user.Userbuff.CreateBuilder().SetId(1).SetEndTime(Runtime.time.utc + 20 * timeutil.HOUR_SECOND).Build());
        (Runtime.train, Runtime.newbie, Runtime.quest, Runtime.loot, Runtime.battle, Runtime.rune, Runtime.relic) = (new(), new(), new(), new(), new(), new(), new());
        (Runtime.rune.all, Runtime.rune.bag, Runtime.relic.all, Runtime.relic.bag) = (new(), new(), new(), new());
        (Runtime.profile, Runtime.stone, Runtime.reward) = (new(), new(), new());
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
        // Two of each, so that all three sets are awake.
        int[] sets = [2, 3, 5], levels = [5, 2, 0, 1];
        // Six runes fill slots 1 to 6 once, and the sets repeat after three: slots 1 and 4 get
        // type 2, slots 2 and 5 type 3, slots 3 and 6 type 5. School and template depend on the
        // type and are looked up again.
        foreach (var (i, rune) in SampleGame.runes(6).Index())
        {
            rune.type = sets[i % sets.Length];
            (rune.school, rune.template) = (DBC.getRuneSchool(rune.type), DBC.runes[rune.type]);
            best.runes[rune.slot] = rune;
        }
        // Where several fitting relics share a slot, the last one stays.
        foreach (var relic in SampleGame.relics(DBC.relics.Count))
            if (relic.template.school == best.template.school || best.template.tags.Contains(relic.template.tag)) best.relics[relic.slot] = relic;
        (best.talentStar, best.stat.soulLevel) = (5, 3);
        foreach (var (talent, level) in DBC.talentByTag[best.template.tags[0]].Zip(levels)) best.setTalentLevel(talent.id, level);
        (string name, int template)[] friends = [("Tilda", 504), ("Bram", 944), ("Wenna", 302)];
        foreach (var (i, (name, template)) in friends.Index())
            Runtime.aid.upsert(new(template, 50, 5) { aidData = new(AID_TYPE.FRIEND, i + 1) { userId = 300 + i, userName = name, available = true } });
        Runtime.aid.sort();
    }
}
