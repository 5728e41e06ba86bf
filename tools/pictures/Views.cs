using commdef;
using samples;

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

    /// <summary>Frames until a view has come to rest.</summary>
    public const int rest = 60;

    static string root = "", language = "";

    /// <summary>One for all views of a host: art that is painted belongs to whom it was painted for, and would be painted again.</summary>
    static Curtain? curtain;

    /// <summary>Samples have the game's own classes and tables, and so all templates have them from the first of them on.</summary>
    public static bool isGame(string name) => SampleView.all.ContainsKey(name);

    /// <summary>Scenes of the world, which have no template.</summary>
    static readonly Dictionary<string, Action> scenes = FigureSheet.families.ToDictionary(static family => "family_" + family,
        static family => (Action)(() => FigureSheet.show(family)));

    /// <summary>Places and effects have a template but no canvas.</summary>
    static readonly string[] places = ["level", "scene", "uieffect", "scroll"];

    /// <summary>The game puts everything into them.</summary>
    static readonly string[] bare = ["scene/battle", "level/story01"];

    public static string[] names => [.. Preview.names.Except(SampleView.all.Keys), .. scenes.Keys, .. Templates.names.Where(isPlace).Order(), .. SampleView.all.Keys];

    /// <summary>The view of a level shows nothing without the place around it, nor do the lights of a place alone.</summary>
    static bool isPlace(string name) =>
        name.Split('/') is [var folder, var own] && places.Contains(folder) && Templates.names.Contains(name)
            && !own.EndsWith("_lightmap", StringComparison.Ordinal) && !bare.Contains(name) && (folder != "scene" || !Templates.names.Contains("level/" + own));

    /// <summary>Shows one view alone and lets it come to rest.</summary>
    /// <param name="away">Another team fights behind the screen.</param>
    public static Loop open(string name, IHost host, bool away = false)
    {
        if (curtain?.stage != host) curtain = new(host);
        var loop = begin(name, curtain);
        while (away && Samples.steps > 0) loop.frame(1 / 30.0);
        if (away) AwayTeam.send();
        for (int still = 0; still < rest; still = Samples.steps > 0 ? 0 : still + 1)
        {
            curtain.left = rest - still;
            loop.frame(1 / 30.0);
        }
        return loop;
    }

    /// <summary>Makes one view, which opens with the frames that follow.</summary>
    public static Loop begin(string name, IHost host)
    {
        Loop.reset();
        var loop = new Loop(host);
        if (SampleView.all.TryGetValue(name, out var sample))
        {
            SampleGame.load(Path.Combine(root, "build/content"), Enum.Parse<LANGUAGE_TYPE>("LANG_" + language.ToUpperInvariant()));
            sample.play();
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
        return loop;
    }
}
