using System.Text;
using System.Text.RegularExpressions;

/// <summary>
/// A text with small pictures and links: "^12" is the emoji of that name, and what stands between "&lt;href=guild:7&gt;" and
/// "&lt;/href&gt;" can be pressed. Both lie over the text as nodes of their own.
/// </summary>
[Templated]
public sealed partial class RichText : Text
{
    /// <summary>Keeps the room of an emoji free in the line.</summary>
    const char replacement = '　';
    static readonly int ending = "</size>".Length + 1;

    [GeneratedRegex("<href=(.*?)>(.*?)</href>")]
    private static partial Regex hrefExpr { get; }

    [GeneratedRegex(@"\^\d+")]
    private static partial Regex emojiExpr { get; }

    [GeneratedRegex(@"<size=\d+?>　</size>")]
    private static partial Regex emojiReplacedExpr { get; }

    static readonly Dictionary<string, Sprite> emojiDic = [];
    static Callback<string>? linkCallback;
    static Sprite? linkSprite;
    static float emojiSize;

    readonly List<Sprite> emojiSprites = [];
    readonly List<int> emojiIndexes = [];
    readonly List<string> linkHrefs = [];
    /// <summary>The first character of each label, and the one behind it.</summary>
    readonly List<(int start, int end)> linkIndexes = [];

    /// <summary>0: each has the size of its picture.</summary>
    public static void setEmojiSize(float size) => emojiSize = size;

    /// <summary>The sign is all that a player types: "^12".</summary>
    public static void registerEmoji(string placeholder, Sprite sprite) => emojiDic[placeholder] = sprite;
    public static void setLinkSprite(Sprite sprite) => linkSprite = sprite;
    public static void registerLink(Callback<string>? callback) => linkCallback = callback;

    public void setText(string text)
    {
        foreach (var child in node.children) child.destroy();
        _processText(text);
        fitHeight();
        _textChanged = true;
    }

    void fitHeight() => box.setSize(box.size with { Y = preferred.Y + lineSpacing });

    void _processText(string text)
    {
        emojiSprites.Clear();
        emojiIndexes.Clear();
        linkHrefs.Clear();
        linkIndexes.Clear();
        text = emojiExpr.Replace(text, sign =>
        {
            if (!emojiDic.TryGetValue(sign.Value, out var sprite)) return sign.Value;
            emojiSprites.Add(sprite);
            return $"<size={sizeOf(sprite)}>{replacement}</size>";
        });
        var shown = new StringBuilder();
        int read = 0;
        foreach (Match link in hrefExpr.Matches(text))
        {
            shown.Append(text, read, link.Index - read);
            linkHrefs.Add(link.Groups[1].Value);
            linkIndexes.Add((shown.Length, shown.Length + link.Groups[2].Length));
            shown.Append(link.Groups[2].ValueSpan);
            read = link.Index + link.Length;
        }
        this.text = shown.Append(text, read, text.Length - read).ToString();
        foreach (Match emoji in emojiReplacedExpr.Matches(this.text)) emojiIndexes.Add(emoji.Index + emoji.Length - ending);
    }

    static int sizeOf(Sprite sprite) => (int)(emojiSize != 0 ? emojiSize : sprite.size.X);

    public static void onLinkClicked(string href) => linkCallback?.Invoke(href);

    public static void addDownTrigger(Node node, string href) => EventTriggerListener.Get(node).setTouch(() => onLinkClicked(href));
}
