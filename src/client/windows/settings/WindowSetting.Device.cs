using commdef;
using runtime.common;
using setting.game;

/// <summary>How this computer shows and plays the game.</summary>
public sealed partial class WindowSetting
{
    [Part] VolumeRow musicRow, soundRow, vocalRow;
    [Part] RadioButton[] qualityBtns, fpsBtns, resolutionBtns;
    [Part] Button btnLanguage;

    LevelChoice quality, fps, resolution;

    static DeviceSetting device => Setting.device;

    void wireDevice()
    {
        musicRow.changed = value => AudioManager.setMusicVolume(device.musicVol = value);
        soundRow.changed = value => AudioManager.setSoundVolume(device.soundVol = value);
        vocalRow.changed = value => AudioManager.setVocalVolume(device.vocalVol = value);
        quality = new(qualityBtns, DEFNAMES.GRAPHIC_QUALITY_LEVEL, [(int)QUALITY_LEVEL.LOW, (int)QUALITY_LEVEL.MID, (int)QUALITY_LEVEL.HIGH], static () => (int)device.qualityLevel, applyQuality);
        fps = new(fpsBtns, DEFNAMES.FPS_LEVEL_NAME, [(int)FPS_LEVEL.FPS30, (int)FPS_LEVEL.FPS60], static () => (int)device.fpsLevel, applyFps);
        resolution = new(resolutionBtns, DEFNAMES.RESOLUTION_LEVEL_NAME, [(int)RESOLUTION_LEVEL.P720, (int)RESOLUTION_LEVEL.P1080], static () => (int)device.resolutionLevel, applyResolution);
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

    static void applyQuality(int level)
    {
        device.qualityLevel = (QUALITY_LEVEL)level;
        device.save();
        sys.dispatch(GameEvent.QUALITY_CHANGE);
    }

    static void applyFps(int level)
    {
        device.fpsLevel = (FPS_LEVEL)level;
        device.save();
        Render.fps = device.getFps();
        sys.dispatch(GameEvent.QUALITY_CHANGE);
    }

    static void applyResolution(int level)
    {
        device.resolutionLevel = (RESOLUTION_LEVEL)level;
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
