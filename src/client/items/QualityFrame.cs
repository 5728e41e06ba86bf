using commdef;

/// <summary>The frame of a cell in the colour of a quality; monsters wear that of the star they are born with.</summary>
static class QualityFrame
{
    static readonly string[] names = ["frame general", "frame magic", "frame rare", "frame epic", "frame legend", "frame radiant"];

    public static Sprite? of(RUNE_QUALITY quality) => Art.find(names[Math.Clamp((int)quality, 0, names.Length - 1)]);
}
