namespace engine;

/// <summary>The answer of a web server, or why there is none.</summary>
/// <param name="from">Who answered in the end: the first server may have named another one.</param>
public sealed record WebAnswer(int status, byte[] body, string? error, Uri? from = null)
{
    public bool good => error == null;
    public string text => System.Text.Encoding.UTF8.GetString(body);
}

/// <summary>Requests over HTTP. They run on threads of the pool; their ends are told on the main thread.</summary>
public static class Web
{
    /// <summary>No answer that the game asks for is larger, except files, which are loaded piece by piece.</summary>
    const int mostBytes = 16 << 20;

    static readonly HttpClient client = new() { MaxResponseContentBufferSize = mostBytes, Timeout = Timeout.InfiniteTimeSpan };

    public static Op<WebAnswer> get(Uri address, double timeOut, string? accept = null) => send(new(HttpMethod.Get, address), timeOut, accept);

    public static Op<WebAnswer> post(Uri address, HttpContent content, double timeOut, string? accept = null) =>
        send(new(HttpMethod.Post, address) { Content = content }, timeOut, accept);

    static Op<WebAnswer> send(HttpRequestMessage request, double timeOut, string? accept)
    {
        if (accept != null) request.Headers.Accept.ParseAdd(accept);
        var op = new Op<WebAnswer>();
        _ = Task.Run(async () =>
        {
            var answer = await ask(request, timeOut).ConfigureAwait(false);
            Loop.post(() => op.finish(answer));
        });
        return op;
    }

    static async Task<WebAnswer> ask(HttpRequestMessage request, double timeOut)
    {
        using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(timeOut));
        try
        {
            using var answer = await client.SendAsync(request, limit.Token).ConfigureAwait(false);
            byte[] body = await answer.Content.ReadAsByteArrayAsync(limit.Token).ConfigureAwait(false);
            return new((int)answer.StatusCode, body, answer.IsSuccessStatusCode ? null : $"The server answered {(int)answer.StatusCode} {answer.ReasonPhrase}.",
                answer.RequestMessage?.RequestUri);
        }
        catch (OperationCanceledException)
        {
            return new(0, [], $"No answer within {timeOut} seconds.");
        }
        catch (Exception e) when (e is HttpRequestException or IOException or InvalidOperationException or NotSupportedException)
        {
            return new(0, [], e.Message);
        }
        finally
        {
            request.Dispose();
        }
    }
}
