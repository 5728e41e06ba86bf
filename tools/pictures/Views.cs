using desktop;

namespace pictures;

/// <summary>Every view that can be shown with sample data, by the name of its template.</summary>
static class Views
{
    public static void load(string language) => Art.load(Path.Combine(AppContext.BaseDirectory, "content"));

    public static string[] names => ["title"];

    /// <summary>Shows one view alone and lets it come to rest.</summary>
    public static Loop open(string name, IHost host)
    {
        Loop.reset();
        var loop = new Loop(host);
        Title.show();
        for (int i = 0; i < 60; i++) loop.frame(1 / 30.0);
        return loop;
    }
}
