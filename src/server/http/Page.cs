using System.Net;
using System.Text;

namespace server.http;

/// <summary>The answer to one request.</summary>
sealed record Page(int status, string type, Stream body)
{
    public static Page missing => new(404, "text/plain", Stream.Null);
    public static Page empty => new(200, "text/plain", Stream.Null);

    public static Page json(string text) => of("application/json", text);

    /// <summary>A page of the folder "pages". What stands in braces is replaced, safely for HTML.</summary>
    public static Page written(string name, params ReadOnlySpan<(string name, string value)> values)
    {
        using var reader = new StreamReader(typeof(Page).Assembly.GetManifestResourceStream(name + ".html")!);
        string text = reader.ReadToEnd();
        foreach (var (key, value) in values) text = text.Replace($"{{{key}}}", WebUtility.HtmlEncode(value), StringComparison.Ordinal);
        return of("text/html; charset=utf-8", text);
    }

    public static Page file(string path) => new(200, "application/octet-stream", File.OpenRead(path));

    static Page of(string type, string text) => new(200, type, new MemoryStream(Encoding.UTF8.GetBytes(text)));
}
