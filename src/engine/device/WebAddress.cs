namespace engine;

/// <summary>What may be asked or shown of an address that came from outside.</summary>
public static class WebAddress
{
    /// <summary>Absolute, encrypted unless it stays on this computer, and without a user's name, which serves to feign another host.</summary>
    public static bool isSafe(Uri address) =>
        address.IsAbsoluteUri && address.UserInfo == ""
        && (address.Scheme == Uri.UriSchemeHttps || (address.Scheme == Uri.UriSchemeHttp && address.IsLoopback));

    /// <summary>The address in a text that came from outside; nothing, and a warning, if it is not safe.</summary>
    public static Uri? read(string text)
    {
        if (Uri.TryCreate(text, UriKind.Absolute, out var address) && isSafe(address)) return address;
        Log.warning($"This is no safe address of the web: {(address == null ? "unreadable" : forLog(address))}");
        return null;
    }

    /// <summary>Host and path only: what follows may hold tokens.</summary>
    public static string forLog(Uri address) => address.IsAbsoluteUri
        ? address.GetComponents(UriComponents.Scheme | UriComponents.Host | UriComponents.Port | UriComponents.Path, UriFormat.UriEscaped)
        : "a relative address";
}
