using System.Collections.Concurrent;
using SkiaSharp;

namespace engine;

/// <summary>
/// Photographs creatures and things for pictures. Pictures are painted on many threads, but only the main thread has a camera:
/// painters ask it and wait.
/// </summary>
static class Studio
{
    /// <param name="wide">How many metres of a thing fit into the width; 0 for a creature.</param>
    public readonly record struct Order(string model, bool portrait, float blink, int width, int height, float wide = 0, string state = Figures.atRest);

    readonly record struct Wish(Order order, DrawList pose, TaskCompletionSource<byte[]> pixels);

    static readonly ConcurrentDictionary<Order, TaskCompletionSource<SKImage>> photographs = new();
    static readonly ConcurrentQueue<Wish> wishes = new();

    /// <summary>None where nobody would take it: content is checked without a camera.</summary>
    public static SKImage? find(in Order order)
    {
        if (!Workers.here)
        {
            pose(order);
            return null;
        }
        var mine = new TaskCompletionSource<SKImage>();
        var photograph = photographs.GetOrAdd(order, mine);
        if (photograph == mine) ask(order, mine);
        return Workers.wait(photograph.Task);
    }

    static void ask(in Order order, TaskCompletionSource<SKImage> photograph)
    {
        try
        {
            var wish = new Wish(order, pose(order), new());
            wishes.Enqueue(wish);
            PictureQueue.call();
            byte[] pixels = Workers.wait(wish.pixels.Task);
            photograph.SetResult(SKImage.FromPixelCopy(new SKImageInfo(order.width, order.height, SKColorType.Rgba8888, SKAlphaType.Premul), pixels));
        }
        catch (Exception e)
        {
            photograph.SetException(e);
        }
    }

    /// <summary>Takes one photograph, on the main thread. False if nobody waits for any.</summary>
    public static bool develop(IRenderer renderer)
    {
        if (!wishes.TryDequeue(out var wish)) return false;
        try
        {
            wish.pixels.SetResult(renderer.photograph(wish.pose, wish.order.width, wish.order.height));
        }
        catch (Exception e)
        {
            wish.pixels.SetException(e);
        }
        return true;
    }

    /// <summary>The pictures that show them are painted; they will not be needed again.</summary>
    public static void clear() => photographs.Clear();

    /// <summary>Builds the model too, if it is a new one.</summary>
    static DrawList pose(in Order order) =>
        order.wide > 0 ? new ThingPhotograph(order).list : new FigurePhotograph(Figures.find(order.model, Figures.portrait), order).list;
}
