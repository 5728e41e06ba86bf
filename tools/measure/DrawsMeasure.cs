using pictures;

namespace measure;

/// <summary>Draw calls of the worst of all views, as a share of the 30 that a frame may have.</summary>
static class DrawsMeasure
{
    const double budget = 30;

    public static double run()
    {
        Views.load("en");
        int worst = 0;
        foreach (string name in Views.names)
        {
            var host = new BlankHost();
            Views.open(name, host);
            Console.WriteLine($"{name}: {host.draws}");
            worst = Math.Max(worst, host.draws);
        }
        return worst / budget;
    }
}
