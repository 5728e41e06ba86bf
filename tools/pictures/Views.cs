using commdef;

namespace pictures;

/// <summary>Every view that can be shown with sample data, by the name of its template.</summary>
static class Views
{
    /// <summary>Reads the sources of the project, so that a change is seen without a build.</summary>
    public static void load(string language)
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (folder != null && !File.Exists(Path.Combine(folder.FullName, "Glimmerfold.slnx"))) folder = folder.Parent;
        root = folder?.FullName ?? AppContext.BaseDirectory;
        Views.language = language;
        ContentFolder.load(Path.Combine(root, "content"), language);
        InterfaceClasses.registerControls();
    }

    static string root = "", language = "";

    /// <summary>Views with the game's own classes and tables, which come last, because all others only show invented words.</summary>
    static readonly Dictionary<string, Action> games = new(ShellView.views)
    {
        ["cells"] = CellSheet.show, ["rows"] = RowSheet.show, ["lines"] = LineSheet.show, ["hall"] = GameView.hall, ["monsters"] = GameView.monsters,
        ["monsters_cells"] = GameView.monsterCells, ["monsters_skills"] = GameView.monsterSkills, ["monsters_relics"] = GameView.monsterRelics, ["monsters_talents"] = GameView.monsterTalents, ["summoning"] = GameView.summoning, ["monster_brief"] = GameView.monsterBrief,
        ["reinforce"] = ForgeView.powerup, ["reinforce_success"] = ForgeView.success, ["reinforce_failure"] = ForgeView.failure,
        ["reinforce_amplify"] = ForgeView.amplify, ["reinforce_reset"] = ForgeView.reset, ["reinforce_reforge"] = ForgeView.reforge,
        ["gearmark"] = ForgeView.marks, ["inventory"] = ForgeView.bag, ["inventory_stones"] = ForgeView.bagStones, ["inventory_items"] = ForgeView.bagItems, ["usestone"] = ForgeView.stone, ["reforge_choice"] = ForgeView.choose,
        ["rune_card"] = ForgeView.card, ["rune_choice"] = ForgeView.choice, ["rune_change"] = ForgeView.change, ["relic_choice"] = ForgeView.relics,
        ["manage"] = ForgeView.manage, ["manage_card"] = ForgeView.manageCard, ["manage_relics"] = ForgeView.manageRelics,
        ["monstermark"] = GameView.monsterMark, ["monbag"] = GameView.monsterBag, ["modify"] = WorkshopView.empty, ["modify_ready"] = WorkshopView.ready, ["modify_bottle"] = WorkshopView.bottle, ["modify_evolve"] = WorkshopView.evolution,
        ["punchin"] = VisitView.calendar, ["checkin"] = VisitView.book, ["levelup"] = VisitView.level,
        ["world"] = GameView.world, ["map"] = GameView.map, ["team"] = GameView.team, ["lesson_team"] = GameView.lessonTeam,
        ["summon"] = SummonView.scrolls, ["summon_bright"] = SummonView.bright, ["rate"] = SummonView.rates, ["summon_new"] = SummonView.arrival, ["summon_ten"] = SummonView.ten, ["summon_blessing"] = SummonView.blessing, ["monster_grows"] = SummonView.growth,
        ["result"] = ResultView.victory, ["result_defeat"] = ResultView.defeat, ["result_chest"] = ResultView.chest, ["result_rune"] = ResultView.rune, ["result_scroll"] = ResultView.scroll,
        ["result_box"] = ResultView.box, ["result_exits"] = ResultView.exits, ["result_advice"] = ResultView.advice, ["result_arena"] = ResultView.arena,
        ["skill_editor"] = SkillView.impact, ["skill_storm"] = SkillView.storm, ["skill_lasting"] = SkillView.lasting,
        ["result_several"] = ResultView.several, ["result_loot"] = ResultView.loot,
    };

    /// <summary>From the first of them on all templates have the game's own classes.</summary>
    public static bool isGame(string name) => games.ContainsKey(name);

    /// <summary>Scenes of the world, which have no template.</summary>
    static readonly Dictionary<string, Action> scenes = FigureSheet.families.ToDictionary(static family => "family_" + family, static family => (Action)(() => FigureSheet.show(family)));

    /// <summary>Places and effects have a template but no canvas.</summary>
    static readonly string[] places = ["level", "scene", "uieffect", "scroll"];

    public static string[] names => [.. Preview.names.Except(games.Keys), .. scenes.Keys, .. Templates.names.Where(isPlace).Order(), .. games.Keys];

    /// <summary>The view of a level shows nothing without the place around it.</summary>
    static bool isPlace(string name) => name.Split('/') is [var folder, var own] && places.Contains(folder) && Templates.names.Contains(name) && (folder != "scene" || !Templates.names.Contains("level/" + own));

    /// <summary>Shows one view alone and lets it come to rest.</summary>
    public static Loop open(string name, IHost host)
    {
        Loop.reset();
        var loop = new Loop(host);
        if (games.TryGetValue(name, out var play))
        {
            SampleGame.load(Path.Combine(root, "build/content"), Enum.Parse<LANGUAGE_TYPE>("LANG_" + language.ToUpperInvariant()));
            play();
        }
        else if (scenes.TryGetValue(name, out var show)) show();
        else if (isPlace(name)) new PlaceView(name).show();
        else
        {
            // The canvas of a level is judged with the place behind it.
            string behind = name.Replace("canvas/", "level/", StringComparison.Ordinal);
            if (behind != name && isPlace(behind)) new PlaceView(behind).show();
            _ = new Preview(name);
        }
        // What comes after a battle comes step by step.
        int frames = name.StartsWith("result_", StringComparison.Ordinal) ? 210 : 60;
        for (int i = 0; i < frames; i++) loop.frame(1 / 30.0);
        return loop;
    }
}
