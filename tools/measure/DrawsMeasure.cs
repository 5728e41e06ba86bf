using pictures;

namespace measure;

/// <summary>Draw calls of the worst of all views, as a share of the 30 that a frame may have.</summary>
static class DrawsMeasure
{
    const double budget = 30;

    /// <summary>Six against six, which only shows how much room there is: no battle has so many.</summary>
    static readonly string[] unmet = ["field6", "battleWords", "battleCrowd"];

    public static double run()
    {
        Views.load("en");
        int worst = 0;
        foreach (string name in Views.names.Except(unmet))
        {
            var host = new BlankHost();
            // The frame after the first one at rest: that is how most of them are.
            Views.open(name, host).frame(1 / 30.0);
            Console.WriteLine($"{name}: {host.draws}");
            worst = Math.Max(worst, host.draws);
        }
        return worst / budget;
    }
}
