public static class TextHelper
{
    /// <summary>The middle of a character in the world of the interface; the origin for one that the text does not have.</summary>
    public static Vector3 GetPosAtText(Text text, int charIndex)
    {
        var lines = text.lines;
        if (charIndex < 0 || charIndex >= lines.characters.Length) return Vector3.Zero;
        var character = lines.characters[charIndex];
        float height = lines.lines.Last(l => l.first <= charIndex).height;
        return Vector3.Transform(new(character.x + character.width / 2, character.y - height / 2, 0), text.node.matrix);
    }
}
