using System.Globalization;
using System.Reflection;

namespace engine;

/// <summary>Calls a method marked with <see cref="KeyFrameAttribute"/> on a component beside the animator, some seconds after a state has begun.</summary>
public sealed record KeyCall(float at, string method, string value = "")
{
    /// <summary>It is all right if nobody listens.</summary>
    public bool optional { get; init; }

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
            var found = component.GetType().GetMethod(method, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
            if (found?.GetCustomAttribute<KeyFrameAttribute>() == null) continue;
            var parameters = found.GetParameters();
            found.Invoke(component, BindingFlags.DoNotWrapExceptions, null,
                parameters.Length == 0 ? null : [Convert.ChangeType(value, parameters[0].ParameterType, CultureInfo.InvariantCulture)], null);
            return;
        }
        if (!optional) Log.warning($"{node.path}: an animation calls '{method}', but no component here has such a key-frame method");
    }
}
