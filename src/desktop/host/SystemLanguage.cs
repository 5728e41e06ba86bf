using System.Runtime.InteropServices;
using SDL;

namespace desktop;

/// <summary>What the system's own windows speak. On Linux the engine has read it from the environment already.</summary>
static unsafe class SystemLanguage
{
    public static void take()
    {
        if (OperatingSystem.IsLinux()) return;
        int count;
        var locales = SDL3.SDL_GetPreferredLocales(&count);
        if (locales == null) return;
        if (count > 0) Device.language = Marshal.PtrToStringUTF8((nint)locales[0]->language) + (Marshal.PtrToStringUTF8((nint)locales[0]->country) is { } country ? "-" + country : "");
        SDL3.SDL_free((nint)locales);
    }
}
