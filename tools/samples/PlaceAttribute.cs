namespace samples;

/// <summary>What lies behind the views: the hall, if nothing else is said.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method)]
public sealed class PlaceAttribute(string level = "hall", SCENE scene = SCENE.UI) : Attribute
{
    /// <summary>Empty for views that bring their own place.</summary>
    public string level { get; } = level;
    public SCENE scene { get; } = scene;
}
