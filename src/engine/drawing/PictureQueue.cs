using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace engine;

/// <summary>Pictures that have a place on a texture but no pixels yet.</summary>
sealed unsafe class PictureQueue
{
    /// <summary>The place includes the rim, width and height do not.</summary>
    public readonly record struct Order(PictureKey key, int texture, int x, int y, int width, int height, Action<SKCanvas> paint);

    readonly List<Order> orders = [];

    public void add(in Order order) => orders.Add(order);
    public void clear() => orders.Clear();

    public void paint(IRenderer renderer)
    {
        // The rest stands apart, because its closure would be allocated in every frame.
        if (orders.Count > 0) paintAll(renderer);
    }

    /// <summary>Large pictures first, so that no processor is left alone with one at the end.</summary>
    void paintAll(IRenderer renderer)
    {
        orders.Sort(static (a, b) => (b.width * b.height).CompareTo(a.width * a.height));
        var pictures = new nint[orders.Count];
        var unfinished = new ConcurrentBag<int>();
        Parallel.For(0, pictures.Length, i =>
        {
            pictures[i] = paint(orders[i]);
            if (Studio.checkMissed()) unfinished.Add(i);
        });
        if (!unfinished.IsEmpty)
        {
            Studio.develop(renderer);
            Parallel.ForEach(unfinished, i =>
            {
                NativeMemory.Free((void*)pictures[i]);
                pictures[i] = paint(orders[i]);
            });
            Studio.clear();
        }
        for (int i = 0; i < pictures.Length; i++)
        {
            var order = orders[i];
            int width = order.width + 2, height = order.height + 2;
            renderer.upload(order.texture, order.x, order.y, width, height, new((void*)pictures[i], width * height * 4));
            NativeMemory.Free((void*)pictures[i]);
        }
        orders.Clear();
    }

    static nint paint(Order order)
    {
        int row = order.width + 2, rows = order.height + 2;
        uint* pixels = (uint*)NativeMemory.AllocZeroed((nuint)(row * rows), 4);
        var format = new SKImageInfo(order.width, order.height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using (var surface = SKSurface.Create(format, (nint)(pixels + row + 1), row * 4))
        {
            try
            {
                order.paint(surface.Canvas);
            }
            catch (Exception e)
            {
                Log.error($"Painting {(order.key.of as Sprite)?.name ?? order.key.of} failed", e);
            }
        }
        for (int y = 1; y <= order.height; y++)
        {
            uint* line = pixels + y * row;
            (line[0], line[row - 1]) = (line[1], line[row - 2]);
        }
        new Span<uint>(pixels + row, row).CopyTo(new(pixels, row));
        new Span<uint>(pixels + (rows - 2) * row, row).CopyTo(new(pixels + (rows - 1) * row, row));
        return (nint)pixels;
    }
}
