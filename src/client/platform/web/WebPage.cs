using System.Net;
using System.Text.RegularExpressions;

/// <summary>A link of a page: what players read, and where it leads.</summary>
public sealed record WebLink(string text, string address);

/// <summary>
/// What a simple page has to say: its title, its paragraphs and its links. Scripts, styles and forms are left out, since there
/// is no browser in the game.
/// </summary>
public sealed partial class WebPage
{
    public string title { get; private set; } = "";
    public List<string> paragraphs { get; } = [];
    public List<WebLink> links { get; } = [];

    /// <summary>Where the page goes by itself as soon as it is shown.</summary>
    public string? next { get; private set; }

    [GeneratedRegex(@"<!--.*?-->|<![^>]*>|<(script|style)\b.*?</\1\s*>", RegexOptions.IgnoreCase | RegexOptions.Singleline)]
    private static partial Regex unread { get; }

    [GeneratedRegex(@"<(/?)([a-z]+\d?)((?:""[^""]*""|'[^']*'|[^""'>])*)>|[^<]+", RegexOptions.IgnoreCase)]
    private static partial Regex piece { get; }

    [GeneratedRegex(@"url\s*=\s*['""]?([^'""]+)", RegexOptions.IgnoreCase)]
    private static partial Regex refresh { get; }

    [GeneratedRegex(@"\s+")]
    private static partial Regex blanks { get; }

    public static WebPage read(string html)
    {
        var page = new WebPage();
        string text = "", link = "";
        foreach (Match found in piece.Matches(unread.Replace(html, "")))
        {
            if (!found.Groups[2].Success)
            {
                text += found.Value;
                continue;
            }
            bool ends = found.Groups[1].Value != "";
            string attributes = found.Groups[3].Value;
            switch (found.Groups[2].Value.ToLowerInvariant())
            {
                case "title" when ends: page.title = take(ref text); break;
                case "a" when ends:
                    if (link != "") page.links.Add(new(take(ref text), link));
                    link = "";
                    break;
                case "a":
                    page.add(take(ref text));
                    link = attribute(attributes, "href");
                    break;
                case "meta" when attribute(attributes, "http-equiv").Equals("refresh", StringComparison.OrdinalIgnoreCase):
                    if (refresh.Match(attribute(attributes, "content")) is { Success: true } target) page.next = target.Groups[1].Value.Trim();
                    break;
                case "p" or "div" or "li" or "br" or "h1" or "h2" or "h3" or "head" or "body": page.add(take(ref text)); break;
            }
        }
        page.add(take(ref text));
        return page;
    }

    void add(string paragraph)
    {
        // Pages tend to begin with their title.
        if (paragraph != "" && paragraph != title) paragraphs.Add(paragraph);
    }

    static string take(ref string text)
    {
        string all = blanks.Replace(WebUtility.HtmlDecode(text), " ").Trim();
        text = "";
        return all;
    }

    static string attribute(string all, string name) =>
        Regex.Match(all, $@"(?:^|\s){name}\s*=\s*(?:""([^""]*)""|'([^']*)'|([^\s>]+))", RegexOptions.IgnoreCase) is { Success: true } found
            ? WebUtility.HtmlDecode(found.Groups[1].Value + found.Groups[2].Value + found.Groups[3].Value) : "";
}
