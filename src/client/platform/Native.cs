using System.Security.Cryptography;

/// <summary>
/// What the game asks of the machine below it. Stores, wallets and sign-ins of phones do not exist on a desktop: whoever asks
/// for one gets an answer that says so, never a success.
/// </summary>
public static partial class Native
{
    static string? launchAddress = Environment.GetCommandLineArgs().ElementAtOrDefault(1);

    /// <summary>At each start. The program may have been started by a link, which counts once.</summary>
    public static void connect()
    {
        _taptapSignIn = new Node("taptap_sign_in", module.Main.body).add<TapTapSignIn>();
        if (launchAddress?.Contains("://") == true) URLSchemeHandler.onDeepLinkActived(launchAddress);
        launchAddress = null;
    }

    /// <summary>Servers know this client as the one for Android.</summary>
    public static string getPlatform() => "android";

    public static bool supportGuest() => true;

    /// <summary>By which servers recognise this installation; it lasts as long as the preferences do.</summary>
    public static string getDeviceID() => remembered(PREFS_KEY.DEVICE_ID, static () => Prefs.text(PREFS_KEY.UUID) ?? getUUID());

    /// <summary>Under which a player without an account is known.</summary>
    public static string getGuestID() => remembered(PREFS_KEY.UUID, getDeviceID);

    static string remembered(string key, Func<string> make)
    {
        if (Prefs.text(key) is { } known) return known;
        string made = make();
        Prefs.set(key, made);
        Prefs.save();
        return made;
    }

    /// <summary>Random, since whoever knows the id of a guest can play as him.</summary>
    static string getUUID() => "Android-" + RandomNumberGenerator.GetHexString(32, lowercase: true);

    public static long getAvailableStorageSpace() => Device.freeSpace;

    /// <summary>Nobody here knows the provider of the network.</summary>
    public static bool isChinaISP() => false;

    public static void dialog(string title, string content) => View.alert($"{title}{{n}}{content}");
    public static void toast(string content) => View.prompt(content);
}
