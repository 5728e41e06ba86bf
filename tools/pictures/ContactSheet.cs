/*
 * Gathers shrunken pictures by add and lays them out four to a row, each under its name, when save
 * is called. The small copies stay in memory, and the order in which they were added is their
 * order on the sheet.
 */
using SkiaSharp;

namespace pictures;

/// <summary>All pictures side by side with their names, so that a poor one is seen at a glance.</summary>
sealed class ContactSheet(int pictureWidth, int pictureHeight)
{
    const int columns = 4, width = 480, gap = 12, title = 30;

    /// <summary>
    /// Keeps the shape of the pictures, rounded down: 1280 by 720 gives 480 * 720 / 1280 = 270.
    /// </summary>
    readonly int height = width * pictureHeight / pictureWidth;
    readonly List<(string name, SKBitmap picture)> pictures = [];

    public void add(string name, string file)
    {
        using var whole = SKBitmap.Decode(file);
        pictures.Add((name, whole.Resize(new SKImageInfo(width, height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear))));
    }

    public void save(string file)
    {
        // Rounds up: 5 pictures need (5 + 3) / 4 = 2 rows. Fewer than four make the sheet
        // narrower.
        int rows = (pictures.Count + columns - 1) / columns, across = Math.Min(columns, pictures.Count);
        using var sheet = new SKBitmap(across * (width + gap) + gap, rows * (height + title + gap) + gap);
        using var canvas = new SKCanvas(sheet);
        using var face = SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "fonts", "NotoSans-Regular.ttf"));
        using var font = new SKFont(face, 17);
        using var ink = new SKPaint { Color = SKColors.White, IsAntialias = true };
        canvas.Clear(new SKColor(0x20, 0x22, 0x30));
        for (int i = 0; i < pictures.Count; i++)
        {
            // For i = 5 and a height of 270, x is 12 + 492 = 504 and y is 12 + 312 = 324.
            int x = gap + i % columns * (width + gap), y = gap + i / columns * (height + title + gap);
            canvas.DrawText(pictures[i].name, x, y + 20, SKTextAlign.Left, font, ink);
            canvas.DrawBitmap(pictures[i].picture, x, y + title, SKSamplingOptions.Default);
        }
        canvas.Flush();
        using var to = File.Create(file);
        sheet.Encode(to, SKEncodedImageFormat.Png, 100);
    }
}
