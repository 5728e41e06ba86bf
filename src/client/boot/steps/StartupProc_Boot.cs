/// <summary>What each start begins with afresh.</summary>
public sealed class StartupProc_Boot : StartupProc
{
    /// <summary>
    /// The console, the data flag and the startup object are renewed before the next step is made,
    /// so no later step meets their earlier values.
    /// </summary>
    public override void start()
    {
        CryptUtil.generateKey();
        Runtime.console = new();
        Runtime.dataInited = false;
        Native.connect();
        ResourceManager.init();
        PrefabUtil.init();
        PrefabHelper.init();
        Runtime.startup = new();
        setComplete(new StartupProc_InitBaseConfig());
    }
}
