using System.Collections.Concurrent;
using SkiaSharp;

namespace engine;

/// <summary>
/// Photographs creatures and things for pictures. Pictures are painted on many threads, but only the main thread has a camera: what they
/// miss is remembered, photographed when all have been tried, and then they are painted once more.
/// </summary>
static class Studio
{
    /// <param name="wide">How many metres of a thing fit into the width; 0 for a creature.</param>
    public readonly record struct Order(string model, bool portrait, float blink, int width, int height, float wide = 0);

    static readonly ConcurrentDictionary<Order, SKImage?> photographs = new();

    /// <summary>A picture painted on this thread lacked a photograph.</summary>
    [ThreadStatic]
    static bool missed;

    /// <summary>None at the first try.</summary>
    public static SKImage? find(in Order order)
    {
        if (photographs.TryGetValue(order, out var found) && found != null) return found;
        // The model is built here, on one of many threads.
        if (order.wide > 0) _ = ThingPhotograph.build(order.model);
        else Figures.find(order.model, Figures.portrait);
        photographs.TryAdd(order, null);
        missed = true;
        return null;
    }

    /// <summary>Whether the painting that has just ended on this thread is unfinished.</summary>
    public static bool checkMissed()
    {
        bool result = missed;
        missed = false;
        return result;
    }

    /// <summary>On the main thread, while nobody paints.</summary>
    public static void develop(IRenderer renderer)
    {
        foreach (var (order, photograph) in photographs)
            if (photograph == null) photographs[order] = take(renderer, order);
    }

    /// <summary>The pictures that show them are painted; they will not be needed again.</summary>
    public static void clear()
    {
        missed = false;
        foreach (var photograph in photographs.Values) photograph?.Dispose();
        photographs.Clear();
    }

    static SKImage take(IRenderer renderer, in Order order)
    {
        var pixels = renderer.photograph(pose(order), order.width, order.height);
        return SKImage.FromPixelCopy(new SKImageInfo(order.width, order.height, SKColorType.Rgba8888, SKAlphaType.Premul), pixels);
    }

    static DrawList pose(in Order order) => order.wide > 0 ? new ThingPhotograph(order).list : new FigurePhotograph(Figures.find(order.model, Figures.portrait), order).list;
}
