using server;
using server.game;

namespace tour;

/// <summary>
/// Visits every place of the game, through the ways that a player has, and does something real in each. Whatever a player would not
/// expect is a fault: a way that does not lead there, a screen that holds him, a request that the server refuses, an error in the log.
/// </summary>
sealed class Tour
{
    /// <summary>Every day has its events, so the tour has days of its own. On the first evening the duels and the war of the guild are on, and
    /// sieges are prepared. On the second day a siege is on, and a week and a month are over.</summary>
    static readonly DateTime begin = new(2100, 10, 27, 18, 16, 0), end = new(2100, 11, 1, 13, 0, 0);

    readonly List<string> faults = [];
    readonly Traveller traveller;
    readonly string folder;
    readonly bool drawsAll;
    readonly string[] wanted;
    string place = "the start";
    int visited;

    Tour(Traveller traveller, string folder, bool drawsAll, string[] wanted) => (this.traveller, this.folder, this.drawsAll, this.wanted) = (traveller, folder, drawsAll, wanted);

    public static List<string> run(string folder, bool drawsAll, string[] wanted)
    {
        Now.shift = (long)(begin - DateTime.Now).TotalMilliseconds;
        using var window = Window.offscreen(1920, 1080);
        var host = new WalkHost(window);
        using var server = LocalServer.start(new(GameFiles.shipped));
        using var game = new Game(host, server.address);
        var tour = new Tour(new(new(host, game.loop, Traveller.patience)), folder, drawsAll, wanted);
        engine.Log.written += tour.onWritten;
        tour.go(server);
        engine.Log.written -= tour.onWritten;
        return tour.faults;
    }

    void go(LocalServer server)
    {
        if (!attempt(() => traveller.signIn(server)) || !attempt(traveller.goHome)) return;
        if (!visit(Places.all)) return;
        if (Places.afterReturn.Any(isWanted))
        {
            place = "the way back";
            if (!attempt(() => traveller.stayAway(static () => Now.shift += (long)(end - begin).TotalMilliseconds)) || !attempt(traveller.goHome) || !visit(Places.afterReturn)) return;
        }
        if (wanted.Length > 0) return;
        List<WINDOW_ID> unseen = [];
        foreach (var row in DBC.windows.Values.Where(row => row.isFullscreen && !traveller.met.Contains(row.id) && !Places.unseen.ContainsKey(row.id))) unseen.Add(row.id);
        if (unseen.Count > 0) faults.Add($"The tour has not met {string.Join(' ', unseen)}");
    }

    bool isWanted(Place place) => wanted.Length == 0 || wanted.Contains(place.name);
    bool visit(IEnumerable<Place> places) => places.Where(isWanted).All(visit);

    /// <summary>False if he cannot leave it any more.</summary>
    bool visit(Place place)
    {
        this.place = place.name;
        int before = faults.Count;
        attempt(() =>
        {
            traveller.press(place.way);
            place.deed(traveller);
        });
        visited++;
        if (drawsAll || faults.Count > before) traveller.draw(Path.Combine(folder, $"{visited:00}_{place.name.Replace(' ', '_')}{(faults.Count > before ? "_FAULT" : "")}.png"));
        if (attempt(traveller.goHome)) return true;
        traveller.draw(Path.Combine(folder, "end.png"));
        return false;
    }

    bool attempt(Action step)
    {
        try
        {
            step();
            return true;
        }
        catch (Lost e)
        {
            complain(e.Message);
            return false;
        }
    }

    void complain(string fault) => faults.Add($"{place}: {fault}");

    void onWritten(LogLevel level, string text)
    {
        if (level == LogLevel.error || text.StartsWith(Router.refusal, StringComparison.Ordinal)) lock (faults) complain(text);
    }
}
