/// <summary>Makes the sounds of the content folder known, once in the run of the program.</summary>
public static class FMODBankLoader
{
    static readonly string[] banks = ["main.bank"];
    static bool _loaded;

    public static void loadAllBanks()
    {
        if (_loaded) return;
        _loaded = true;
        foreach (string bank in banks) load(bank);
        Sounds.prepare();
    }

    /// <summary>A bank that cannot be read costs only its own sounds.</summary>
    static void load(string filename)
    {
        string? error = ResourceManager.loadText(filename, "bank") is { } bank ? Sounds.addBank(bank.text, filename) : "there is no such bank";
        if (error != null) Log.printError($"Load FMOD Bank error: {error}. Path: {AssetBundleLoader.assetPath}/{filename}");
    }
}
