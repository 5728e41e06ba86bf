namespace engine;

/// <summary>What may be asked or shown of an address that came from outside.</summary>
public static class WebAddress
{
    /// <summary>Absolute, encrypted unless it stays on this computer, and without a user's name, which serves to feign another host.</summary>
    public static bool isSafe(Uri address) =>
        address.IsAbsoluteUri && address.UserInfo == ""
        && (address.Scheme == Uri.UriSchemeHttps || (address.Scheme == Uri.UriSchemeHttp && address.IsLoopback));

    /// <summary>Host and path only: what follows may hold tokens.</summary>
    public static string forLog(Uri address) => address.IsAbsoluteUri
        ? address.GetComponents(UriComponents.Scheme | UriComponents.Host | UriComponents.Port | UriComponents.Path, UriFormat.UriEscaped)
        : "a relative address";
}
