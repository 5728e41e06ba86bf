namespace engine;

/// <summary>A named group of trees that is loaded and removed together.</summary>
public sealed class Scene(string name)
{
    internal readonly List<Node> rootList = [];

    public string name { get; } = name;
    public IReadOnlyList<Node> roots => rootList;
    public bool loaded { get; internal set; } = true;
}
