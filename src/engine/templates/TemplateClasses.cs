using System.Reflection;

namespace engine;

/// <summary>The component classes that templates may name. Content comes from outside, so it can make nothing else.</summary>
public static class TemplateClasses
{
    static readonly Dictionary<string, Type> named = [], kinds = [];

    /// <summary>Takes every component of the assembly that is marked as <see cref="TemplatedAttribute"/>.</summary>
    public static void add(Assembly from)
    {
        foreach (var type in from.GetTypes())
            if (type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && type.IsDefined(typeof(TemplatedAttribute), inherit: true)) add(type);
    }

    public static void add(Type type) => named[type.Name] = type;

    /// <summary>
    /// Gives every element of a kind such a component, unless the element names one that derives from it. "scrolled" stands for
    /// everything in a list that can be pressed, "listener" for what hears the key frames of an animation.
    /// </summary>
    public static void use<T>(string element) where T : Component, new() => kinds[element] = typeof(T);

    internal static Type? find(string name) => named.GetValueOrDefault(name);
    internal static Type? usual(string element) => kinds.GetValueOrDefault(element);

    internal static void reset()
    {
        named.Clear();
        kinds.Clear();
    }
}
