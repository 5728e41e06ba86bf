using System.Runtime.InteropServices;
using SkiaSharp;

namespace engine;

/// <summary>
/// A picture on its way to the atlas, with a rim of one pixel that repeats its edge. Several threads paint a large one, each a
/// band of it.
/// </summary>
sealed unsafe class Painting
{
    const int pixelsOfBand = 1 << 18;

    readonly Action<SKCanvas> paint;
    readonly int row, bandHeight;
    uint* pixels;
    int left;

    public PictureKey key { get; }
    public int width { get; }
    public int height { get; }
    public int bands { get; }

    public Painting(in PictureKey key, int width, int height, Action<SKCanvas> paint)
    {
        this.key = key;
        this.width = width;
        this.height = height;
        this.paint = paint;
        row = width + 2;
        // A letter brings an outline along that lasts for one painting.
        bandHeight = key.of is Sprite ? Math.Min(height, Math.Max(1, pixelsOfBand / width)) : height;
        left = bands = (height + bandHeight - 1) / bandHeight;
    }

    /// <summary>Before the first band.</summary>
    public void begin() => pixels = (uint*)NativeMemory.AllocZeroed((nuint)row * (nuint)(height + 2), sizeof(uint));

    /// <summary>From the top row down, with the rim.</summary>
    public ReadOnlySpan<byte> bytes => new(pixels, row * (height + 2) * sizeof(uint));

    /// <summary>True when the whole picture is finished.</summary>
    public bool paintBand(int number)
    {
        int top = number * bandHeight;
        var format = new SKImageInfo(width, Math.Min(bandHeight, height - top), SKColorType.Rgba8888, SKAlphaType.Premul);
        using (var surface = SKSurface.Create(format, (nint)(pixels + (top + 1) * row + 1), row * sizeof(uint)))
        {
            surface.Canvas.Translate(0, -top);
            try
            {
                paint(surface.Canvas);
            }
            catch (Exception e)
            {
                Log.error($"Painting {(key.of as Sprite)?.name ?? key.of} failed", e);
            }
        }
        if (Interlocked.Decrement(ref left) > 0) return false;
        addRim();
        return true;
    }

    void addRim()
    {
        for (int y = 1; y <= height; y++)
        {
            uint* line = pixels + y * row;
            (line[0], line[row - 1]) = (line[1], line[row - 2]);
        }
        new Span<uint>(pixels + row, row).CopyTo(new(pixels, row));
        new Span<uint>(pixels + height * row, row).CopyTo(new(pixels + (height + 1) * row, row));
    }

    public void free() => NativeMemory.Free(pixels);
}
