namespace engine;

/// <summary>A chain of font files: each character takes the first file that has it, or a font of the system. Files are opened when they are first needed.</summary>
public sealed class FontFace(params string[] names)
{
    public static readonly FontFace bold = new("NotoSans-Bold", "NotoSansSC-Bold-common", "NotoSansArabic-Bold");
    public static readonly FontFace plain = new("NotoSans-Regular", "NotoSansSC-Regular-common", "NotoSansArabic-Regular") { strong = bold };
    public static readonly FontFace title = new("NotoSerif-Bold", "NotoSansSC-Bold-common", "NotoSansArabic-Bold");

    readonly FontFile?[] files = new FontFile?[names.Length];

    /// <summary>Takes over for words that are marked as bold; none if this face is bold already.</summary>
    public FontFace? strong { get; init; }

    internal FontFile fileFor(int character)
    {
        for (int i = 0; i < names.Length; i++)
        {
            var file = files[i] ??= FontFile.open(names[i]);
            if (file.has(character)) return file;
        }
        return FontFile.forRare(character, strong == null) ?? files[0]!;
    }

    /// <summary>Whether every letter can be seen on this machine.</summary>
    public bool shows(string text) => text.EnumerateRunes().All(letter => fileFor(letter.Value).has(letter.Value));
}
