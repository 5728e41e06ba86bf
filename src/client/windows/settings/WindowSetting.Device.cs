using commdef;
using runtime.common;
using setting.game;

/// <summary>How this computer shows and plays the game.</summary>
public sealed partial class WindowSetting
{
    [Part] VolumeRow musicRow, soundRow, vocalRow;
    [Part] Button btnQuality, btnFps, btnResolution, btnLanguage;
    [Part] DataList qualityList, fpsList, resolutionList;

    /// <summary>What the lists offer, in their order.</summary>
    public QUALITY_LEVEL[] qualityLevels = [];
    public FPS_LEVEL[] fpsLevels = [];
    public RESOLUTION_LEVEL[] resolutionLevels = [];

    LevelChoice<QUALITY_LEVEL> quality;
    LevelChoice<FPS_LEVEL> fps;
    LevelChoice<RESOLUTION_LEVEL> resolution;

    static DeviceSetting device => Setting.device;

    void wireDevice()
    {
        musicRow.changed = value => AudioManager.setMusicVolume(device.musicVol = value);
        soundRow.changed = value => AudioManager.setSoundVolume(device.soundVol = value);
        vocalRow.changed = value => AudioManager.setVocalVolume(device.vocalVol = value);
        quality = new(btnQuality, qualityList, qualityLevels, DEFNAMES.GRAPHIC_QUALITY_LEVEL, static () => device.qualityLevel, applyQuality);
        fps = new(btnFps, fpsList, fpsLevels, DEFNAMES.FPS_LEVEL_NAME, static () => device.fpsLevel, applyFps);
        resolution = new(btnResolution, resolutionList, resolutionLevels, DEFNAMES.RESOLUTION_LEVEL_NAME, static () => device.resolutionLevel, applyResolution);
        btnLanguage.onClick = onLanguage;
    }

    void updateDevice()
    {
        musicRow.show(device.musicVol);
        soundRow.show(device.soundVol);
        vocalRow.show(device.vocalVol);
        quality.show();
        fps.show();
        resolution.show();
        updateLanguage();
    }

    static void applyQuality(QUALITY_LEVEL level)
    {
        device.qualityLevel = level;
        device.save();
        Render.quality = (int)level;
        sys.dispatch(GameEvent.QUALITY_CHANGE);
    }

    static void applyFps(FPS_LEVEL level)
    {
        device.fpsLevel = level;
        device.save();
        Render.fps = device.getFps();
        sys.dispatch(GameEvent.QUALITY_CHANGE);
    }

    static void applyResolution(RESOLUTION_LEVEL level)
    {
        device.resolutionLevel = level;
        device.save();
        View.updateResolution();
    }

    void updateLanguage() => btnLanguage.label = DBC.getDefname(DEFNAMES.LANG_TYPE, device.lang);

    void onLanguage()
    {
        var types = Config.lang.getAllTypes();
        View.open(WINDOW_ID.LONGMENU, new MenuData
        {
            title = DBC.text.select_language,
            datas = [.. types.Cast<object>()],
            defaultIndex = types.IndexOf(device.lang),
            onSelect = onLanguageSelected,
        });
    }

    void onLanguageSelected(int index)
    {
        if (Config.lang.languages.ElementAtOrDefault(index) is not { } language || language.type == device.lang) return;
        string name = DBC.getDefname(DEFNAMES.LANG_TYPE, language.type);
        ask(strutil.param(DBC.text.change_setting_and_restart_dialog, name), () => speak(language.type), updateLanguage);
    }

    static void speak(LANGUAGE_TYPE language)
    {
        device.lang = language;
        device.save();
        AIHelpManager.setLang(language);
        sys.dispatch(GameEvent.RESTART);
    }
}
