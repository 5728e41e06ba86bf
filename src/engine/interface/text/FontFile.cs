using System.Runtime.InteropServices;
using HarfBuzzSharp;
using SkiaSharp;

namespace engine;

/// <summary>One font file: Skia paints its glyphs, HarfBuzz places them. Neither needs a window.</summary>
public sealed class FontFile
{
    static readonly Dictionary<string, FontFile> opened = [];

    /// <summary>Fonts are shipped beside the program, so that every machine shows and measures the same letters.</summary>
    static readonly string folder = Path.Combine(AppContext.BaseDirectory, "fonts");

    /// <summary>For letters that no shipped font has; null where the system has none either.</summary>
    static readonly Dictionary<(int, bool), FontFile?> ofSystem = [];

    internal readonly SKTypeface typeface;
    internal readonly Font shaper;
    internal readonly float em;

    /// <summary>Its glyphs are coloured pictures; most have no outline.</summary>
    internal readonly bool pictures;

    FontFile(SKTypeface typeface)
    {
        this.typeface = typeface;
        var face = new Face((_, tag) => table(tag)) { UnitsPerEm = typeface.UnitsPerEm };
        shaper = new Font(face);
        shaper.SetFunctionsOpenType();
        shaper.SetScale(face.UnitsPerEm, face.UnitsPerEm);
        em = 1f / face.UnitsPerEm;
        pictures = new[] { "CBDT", "sbix", "COLR" }.Any(tag => typeface.GetTableSize(Tag.Parse(tag)) > 0);
    }

    /// <summary>HarfBuzz asks for few of them, and so needs neither a path nor the whole file.</summary>
    Blob table(Tag tag)
    {
        if (!typeface.TryGetTableData(tag, out byte[] content)) return Blob.Empty;
        var copy = Marshal.AllocHGlobal(content.Length);
        Marshal.Copy(content, 0, copy, content.Length);
        return new(copy, content.Length, MemoryMode.ReadOnly, () => Marshal.FreeHGlobal(copy));
    }

    /// <summary>Opens a file of the fonts folder once; the ending may be left out.</summary>
    public static FontFile open(string name)
    {
        if (opened.TryGetValue(name, out var file)) return file;
        string path = new[] { "", ".ttf", ".otf" }.Select(ending => Path.Combine(folder, name + ending)).FirstOrDefault(File.Exists)
            ?? throw new FileNotFoundException($"There is no font '{name}' in {folder}.");
        return opened[name] = new(SKTypeface.FromFile(path) ?? throw new InvalidDataException($"{path} is not a font."));
    }

    /// <summary>Asks the system once for a letter, and first the fonts that it gave for others: a word keeps to one.</summary>
    internal static FontFile? forRare(int character, bool bold)
    {
        if (ofSystem.TryGetValue((character, bold), out var file)) return file;
        file = ofSystem.FirstOrDefault(known => known.Key.Item2 == bold && known.Value?.has(character) == true).Value;
        // The last resort of macOS has a frame for everything.
        if (file == null && SKFontManager.Default.MatchCharacter(null, bold ? SKFontStyle.Bold : SKFontStyle.Normal, ["zh-Hans"], character) is { } typeface
            && !typeface.FamilyName.EndsWith("LastResort", StringComparison.Ordinal))
            file = ofSystem.Values.FirstOrDefault(known => known?.typeface.Handle == typeface.Handle) ?? new(typeface);
        return ofSystem[(character, bold)] = file;
    }

    internal bool has(int character) => shaper.TryGetNominalGlyph((uint)character, out _);
}
