using System.Xml.Linq;

namespace content;

/// <summary>Looks whether animations report what the views wait for, and nothing else.</summary>
sealed class KeyFrames : IContentKind
{
    static readonly string[] known = [.. typeof(KEY_FRAME).GetFields().Select(static field => field.Name)];

    readonly HashSet<string> missing = [.. known.Where(static key => key != KEY_FRAME.guide_refresh)];

    public void pack(Pack into)
    {
        foreach (var (file, text) in into.files("templates", "*.xml").Concat(into.files("art", "*.xml")))
            into.attempt(() => read(into, file, FileLine.parse(file, text)));
    }

    public void check(Pack all)
    {
        foreach (string key in missing) all.error(new ContentException($"no animation has the key frame '{key}', for which the game waits"));
    }

    void read(Pack into, string file, XElement root)
    {
        foreach (var call in root.Descendants("call"))
        {
            if (call.Attribute("key")?.Value is not { } key) continue;
            missing.Remove(key);
            if (!known.Contains(key)) into.error(FileLine.of(file, call), $"nobody waits for the key frame '{key}'{Guess.among(key, known)}");
        }
    }
}
