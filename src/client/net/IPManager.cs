using System.Net.NetworkInformation;
using System.Net.Sockets;

public enum ADDRESSFAM { IPv4, IPv6 }

/// <summary>The addresses of this computer, for the lines about the device in the console.</summary>
public static class IPManager
{
    /// <summary>The last one of that family; empty if there is none.</summary>
    public static string? GetIP(ADDRESSFAM family)
    {
        if (family == ADDRESSFAM.IPv6 && !Socket.OSSupportsIPv6) return null;
        var wanted = family == ADDRESSFAM.IPv6 ? AddressFamily.InterNetworkV6 : AddressFamily.InterNetwork;
        return NetworkInterface.GetAllNetworkInterfaces().SelectMany(static card => card.GetIPProperties().UnicastAddresses)
            .LastOrDefault(unicast => unicast.Address.AddressFamily == wanted)?.Address.ToString() ?? "";
    }
}
