namespace engine;

/// <summary>The icons that belong together. Each is painted when it is first shown.</summary>
public sealed class SpriteAtlas(string name)
{
    public string name { get; } = name;

    /// <summary>Nothing, with a line in the log, if there is no such icon here.</summary>
    public Sprite? get(string icon) => Art.find($"{name}/{icon}");
}
