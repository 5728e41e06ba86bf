using runtime.startup;

/// <summary>One file to fetch.</summary>
sealed class DownloadTask(string url, FilelistItem file)
{
    public readonly FilelistItem file = file;

    /// <summary>Names may hold signs that mean something else in an address.</summary>
    public string fromURL { get; } = url.TrimEnd('/') + "/" + string.Join('/', file.name.Split('/').Select(Uri.EscapeDataString));

    /// <summary>For the line that shows all running downloads.</summary>
    public string shortname { get; } = Path.GetFileName(file.name) is { Length: > 10 } name ? name[..10] : Path.GetFileName(file.name);

    public int failedCount;
}
