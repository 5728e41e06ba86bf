/// <summary>An emoji that moves.</summary>
public sealed class EmojiConfig : Component
{
    /// <summary>Pictures a second.</summary>
    public int frameRate;
    public List<Sprite> frames = [];
}
