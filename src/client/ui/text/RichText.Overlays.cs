/// <summary>What lies over the text. It follows the lines, which move when the text or its width changes.</summary>
public partial class RichText
{
    static readonly Color linkColor = new(0, 1, 0, 20 / 255f);

    bool _textChanged;
    float builtWidth;

    protected override void onLate()
    {
        float width = box.size.X;
        if (!_textChanged && width == builtWidth) return;
        if (!_textChanged)
        {
            fitHeight();
            foreach (var old in node.children) old.destroy();
        }
        (_textChanged, builtWidth) = (false, width);
        for (int i = 0; i < emojiSprites.Count && i < emojiIndexes.Count; i++) addEmoji(i);
        for (int i = 0; i < linkHrefs.Count; i++) addLinks(i);
    }

    void addEmoji(int number)
    {
        var place = lines.characters[emojiIndexes[number]];
        int size = sizeOf(emojiSprites[number]);
        // The wide space may be a little wider or narrower than the picture.
        var picture = cover("emoji_" + number, place.x + (place.width - size) / 2, place.y, new(size));
        picture.sprite = emojiSprites[number];
    }

    /// <summary>One area for each line on which the label stands.</summary>
    void addLinks(int number)
    {
        var (start, end) = linkIndexes[number];
        float left = 0, right = 0, top = float.NaN;
        for (int i = start; i < end; i++)
        {
            var place = lines.characters[i];
            if (place.width == 0) continue;
            if (place.y != top)
            {
                addLink(number, left, right, top);
                left = place.x;
                right = place.x;
                top = place.y;
            }
            // Letters may run to the left.
            (left, right) = (MathF.Min(left, place.x), MathF.Max(right, place.x + place.width));
        }
        addLink(number, left, right, top);
    }

    void addLink(int number, float left, float right, float top)
    {
        if (right <= left) return;
        var area = cover("linker_" + number, left, top, new(right - left, style.size));
        (area.sprite, area.color) = (linkSprite, linkColor);
        addDownTrigger(area.node, linkHrefs[number]);
    }

    /// <summary>In the middle of the line that begins at this height.</summary>
    Image cover(string name, float left, float top, Vector2 size)
    {
        float height = 0;
        foreach (var line in lines.lines)
            if (line.y == top) height = line.height;
        var place = new Box(name, node) { pivot = new(0, 0.5f), sizeDelta = size };
        place.localPosition = new(left, top - height / 2, 0);
        return place.add<Image>();
    }
}
