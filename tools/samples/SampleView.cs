using System.Reflection;

namespace samples;

/// <summary>One view with invented data, found by itself: every public method of a class that derives from <see cref="Samples"/>.</summary>
public sealed record SampleView(string name, Type feature, MethodInfo method)
{
    public static readonly IReadOnlyDictionary<string, SampleView> all = typeof(SampleView).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(Samples)))
        .SelectMany(static type => type.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly)
            .Select(method => new SampleView(method.Name, type, method)))
        .ToDictionary(static sample => sample.name);

    PlaceAttribute place => method.GetCustomAttribute<PlaceAttribute>() ?? feature.GetCustomAttribute<PlaceAttribute>() ?? new();

    /// <summary>Whether this frame has invented the data. Players have theirs before a view opens.</summary>
    public static bool isPreparing { get; private set; }

    /// <summary>Begins a game of its own, in which the view opens as soon as the place behind it stands.</summary>
    public void play()
    {
        var samples = (Samples)Activator.CreateInstance(feature, nonPublic: true)!;
        SampleGame.begin(place, () =>
        {
            isPreparing = true;
            samples.prepare();
            Samples.later(0.01, () =>
            {
                isPreparing = false;
                method.Invoke(samples, BindingFlags.DoNotWrapExceptions, null, null, null);
            });
        });
    }
}
