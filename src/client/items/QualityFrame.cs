using commdef;

/// <summary>The colours of a quality on frames and stones; monsters wear those of the star they are born with.</summary>
static class QualityFrame
{
    static readonly string[] palettes = ["general", "magic", "rare", "epic", "legend", "radiant"];
    static readonly string[] frames = Array.ConvertAll(palettes, static palette => "frame " + palette);

    static int place(RUNE_QUALITY quality) => Math.Clamp((int)quality, 0, palettes.Length - 1);

    public static string palette(RUNE_QUALITY quality) => palettes[place(quality)];
    public static Sprite? of(RUNE_QUALITY quality) => Art.find(frames[place(quality)]);
}
