using System.Globalization;
using System.Reflection;

namespace engine;

/// <summary>
/// Calls a method marked with <see cref="KeyFrameAttribute"/> on a component beside the animator, some seconds after a state has begun.
/// Several values stand in one text, with blanks between them.
/// </summary>
public sealed record KeyCall(float at, string method, string value = "")
{
    /// <summary>Looking methods up takes long, and creatures move all the time.</summary>
    static readonly Dictionary<(Type, string), MethodInfo?> methods = [];

    /// <summary>It is all right if nobody listens.</summary>
    public bool optional { get; init; }

    /// <summary>Somebody waits for it. If the state is cut short it comes all the same, one frame later.</summary>
    public bool sure { get; init; }

    /// <summary>An error in the method is logged; the motion goes on, or whoever waits for its end would wait for ever.</summary>
    internal void run(Node node)
    {
        try
        {
            call(node);
        }
        catch (Exception e)
        {
            Log.error($"{node.path}: key frame '{method}'", e);
        }
    }

    void call(Node node)
    {
        foreach (var component in node.components)
        {
            if (find(component.GetType()) is not { } found) continue;
            var parameters = found.GetParameters();
            string[] values = parameters.Length > 1 ? value.Split(' ') : [value];
            found.Invoke(component, BindingFlags.DoNotWrapExceptions, null, parameters.Length == 0 ? null
                : [.. values.Zip(parameters, static (value, parameter) => Convert.ChangeType(value, parameter.ParameterType, CultureInfo.InvariantCulture))], null);
            return;
        }
        if (!optional) Log.warning($"{node.path}: an animation calls '{method}', but no component here has such a key-frame method");
    }

    MethodInfo? find(Type type)
    {
        if (methods.TryGetValue((type, method), out var known)) return known;
        var found = type.GetMethod(method, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
        return methods[(type, method)] = found?.GetCustomAttribute<KeyFrameAttribute>() == null ? null : found;
    }
}
