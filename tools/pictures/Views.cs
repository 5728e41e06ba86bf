using desktop;

namespace pictures;

/// <summary>Every view that can be shown with sample data, by the name of its template.</summary>
static class Views
{
    public static readonly SortedDictionary<string, Action> all = new(StringComparer.Ordinal)
    {
        ["title"] = Title.show,
    };

    /// <summary>Shows one view alone and lets it come to rest.</summary>
    public static Loop open(string name, IHost host)
    {
        Loop.reset();
        var loop = new Loop(host);
        all[name]();
        for (int i = 0; i < 60; i++) loop.frame(1 / 30.0);
        return loop;
    }
}
