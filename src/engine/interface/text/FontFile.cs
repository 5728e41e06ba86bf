using HarfBuzzSharp;
using SkiaSharp;

namespace engine;

/// <summary>One font file: Skia paints its glyphs, HarfBuzz places them. Neither needs a window.</summary>
public sealed class FontFile
{
    static readonly Dictionary<string, FontFile> opened = [];

    /// <summary>Fonts are shipped beside the program, so that every machine shows and measures the same letters.</summary>
    static readonly string folder = Path.Combine(AppContext.BaseDirectory, "fonts");

    internal readonly SKTypeface typeface;
    internal readonly Font shaper;
    internal readonly float em;
    readonly byte[] content;

    static byte[] read(string path)
    {
        using var file = File.OpenRead(path);
        byte[] all = GC.AllocateUninitializedArray<byte>((int)file.Length, pinned: true);
        file.ReadExactly(all);
        return all;
    }

    FontFile(string path)
    {
        typeface = SKTypeface.FromFile(path) ?? throw new InvalidDataException($"{path} is not a font.");
        // HarfBuzz finds no file of Windows whose path has letters that the system's old character set lacks.
        content = read(path);
        var face = new Face(new Blob(System.Runtime.InteropServices.Marshal.UnsafeAddrOfPinnedArrayElement(content, 0), content.Length, MemoryMode.ReadOnly), 0);
        shaper = new Font(face);
        shaper.SetFunctionsOpenType();
        shaper.SetScale(face.UnitsPerEm, face.UnitsPerEm);
        em = 1f / face.UnitsPerEm;
    }

    /// <summary>Opens a file of the fonts folder once; the ending may be left out.</summary>
    public static FontFile open(string name)
    {
        if (opened.TryGetValue(name, out var file)) return file;
        string path = new[] { "", ".ttf", ".otf" }.Select(ending => Path.Combine(folder, name + ending)).FirstOrDefault(File.Exists)
            ?? throw new FileNotFoundException($"There is no font '{name}' in {folder}.");
        return opened[name] = new(path);
    }

    internal bool has(int character) => shaper.TryGetNominalGlyph((uint)character, out _);
}
