using System.Collections.Specialized;
using System.Net;
using System.Text;
using System.Text.RegularExpressions;
using System.Web;

namespace server.http;

/// <summary>
/// What a client has filled in. It sends forms of several parts even where its headers say otherwise, so the text itself tells which
/// kind it is.
/// </summary>
static partial class Form
{
    const int longest = 64 << 10;

    [GeneratedRegex("""\bname="?([^";]+)""", RegexOptions.IgnoreCase)]
    private static partial Regex nameOf { get; }

    public static async Task<NameValueCollection> read(HttpListenerRequest request)
    {
        char[] text = new char[longest];
        using var reader = new StreamReader(request.InputStream, Encoding.UTF8);
        return read(new string(text, 0, await reader.ReadBlockAsync(text).ConfigureAwait(false)));
    }

    internal static NameValueCollection read(string text)
    {
        int end = text.IndexOf("\r\n", StringComparison.Ordinal);
        if (!text.StartsWith("--", StringComparison.Ordinal) || end < 0) return HttpUtility.ParseQueryString(text);
        var form = new NameValueCollection();
        foreach (string part in text.Split(text[..end], StringSplitOptions.RemoveEmptyEntries))
            if (part.Split("\r\n\r\n", 2) is [var head, var value] && nameOf.Match(head) is { Success: true } name)
                form[name.Groups[1].Value] = value.EndsWith("\r\n", StringComparison.Ordinal) ? value[..^2] : value;
        return form;
    }
}
