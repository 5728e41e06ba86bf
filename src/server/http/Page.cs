/*
 * Builds answers to HTTP requests as a status, a type and a body. Text becomes a stream in memory,
 * a file is opened as it is, and HTML fills the placeholders of one embedded frame. WebServer
 * reads the body's length, then copies and disposes of it, so a body needs a known length.
 */
using System.Net;
using System.Text;
using System.Text.Json;

namespace server.http;

/// <summary>The answer to one request.</summary>
sealed record Page(int status, string type, Stream body)
{
    static readonly string frame = new StreamReader(typeof(Page).Assembly.GetManifestResourceStream("page.html")!).ReadToEnd();

    public static Page missing => new(404, "text/plain", Stream.Null);
    public static Page empty => new(200, "text/plain", Stream.Null);

    public static Page json(string text) => of("application/json", text);
    /// <summary>
    /// A string picks the overload above instead, so finished JSON is not serialized twice.
    /// </summary>
    public static Page json(object record) => json(JsonSerializer.Serialize(record));
    public static Page file(string path) => new(200, "application/octet-stream", File.OpenRead(path));

    /// <summary>A page for people. Browsers and the game itself can show it.</summary>
    public static Page sheet(string title, string text, params (string text, string address)[] links) => sheet("", title, text, links);

    /// <summary>The same, but it goes to this address as soon as it is shown.</summary>
    public static Page leading(string next, string title, string text, params (string text, string address)[] links) =>
        sheet($"<meta http-equiv=\"refresh\" content=\"0; url={safe(next)}\">", title, text, links);

    /// <summary>
    /// The refresh line goes in as raw markup, so its caller must encode what it contains. The text
    /// is replaced last, so a placeholder written in it stays as it is.
    /// </summary>
    static Page sheet(string refresh, string title, string text, (string text, string address)[] links) =>
        of("text/html; charset=utf-8", new StringBuilder(frame)
            .Replace("{direction}", DBC._lang == commdef.LANGUAGE_TYPE.LANG_AR ? "rtl" : "ltr")
            .Replace("{refresh}", refresh)
            .Replace("{links}", string.Concat(links.Select(static link => $"<a href=\"{safe(link.address)}\">{safe(link.text)}</a>\n")))
            .Replace("{title}", safe(title)).Replace("{text}", text == "" ? "" : $"<p>{safe(text)}</p>").ToString());

    static string safe(string? text) => WebUtility.HtmlEncode(text) ?? "";

    /// <summary>
    /// Length counts bytes, not characters: "é" gives 2.
    /// </summary>
    static Page of(string type, string text) => new(200, type, new MemoryStream(Encoding.UTF8.GetBytes(text)));
}
