/// <summary>Reads what the build and the player have set. A restart keeps it.</summary>
public sealed class StartupProc_InitBaseConfig : StartupProc
{
    public override void start()
    {
        if (Setting.device == null) initBaseConfig();
        setComplete(new StartupProc_LoadBootAssets());
    }

    static void initBaseConfig()
    {
        // The program may have set the build's options itself, to play with a server of its own.
        Config.bases ??= Resource.load<BuildConfig>("Config");
        Config.lang = Resource.load<LanguageConfig>("Lang");
        Config.bases.useAssetBundle = true;
        Setting.initLocal();
        Setting.loadLocal();
        (Render.quality, Render.fps) = ((int)Setting.device.qualityLevel, Setting.device.getFps());
        sys.dispatch(GameEvent.QUALITY_CHANGE);
        dbc.MonsterFamily.isShenhe = Config.bases.publishType == PUBLISH_TYPE.SHENHE;
    }
}
