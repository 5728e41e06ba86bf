namespace engine;

/// <summary>A chain of font files: each character takes the first file that has it. Files are opened when they are first needed.</summary>
public sealed class FontFace(params string[] names)
{
    public static readonly FontFace bold = new("NotoSans-Bold", "NotoSansSC-Bold-gb2312", "NotoSansArabic-Bold");
    public static readonly FontFace plain = new("NotoSans-Regular", "NotoSansSC-Regular-gb2312", "NotoSansArabic-Regular") { strong = bold };
    public static readonly FontFace title = new("NotoSerif-Bold", "NotoSansSC-Bold-gb2312", "NotoSansArabic-Bold");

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
        return files[0]!;
    }
}
