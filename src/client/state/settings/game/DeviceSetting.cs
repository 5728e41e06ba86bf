using commdef;

namespace setting.game;

/// <summary>Language, volumes and the choices for this screen.</summary>
public sealed class DeviceSetting : LocalData
{
    public LANGUAGE_TYPE lang;
    public float musicVol = 1, vocalVol = 1, soundVol = 1, storyVol = 1;
    /// <summary>Parts of the screen that stay free at its short sides.</summary>
    public float topCutoffPct, bottomCutoffPct;
    public float backgroundX, backgroundY;
    public bool cutoffInited;
    /// <summary>The chat channel joined last.</summary>
    public int lastChannel;
    public bool numberRuneAttr;
    /// <summary>Show what a rune or a relic gained apart from what it had.</summary>
    public bool divideRuneAttr, divideRelicAffix;
    public QUALITY_LEVEL qualityLevel = QUALITY_LEVEL.HIGH;
    public FPS_LEVEL fpsLevel = FPS_LEVEL.FPS60;
    public RESOLUTION_LEVEL resolutionLevel;

    public int getFps() => fpsLevel == FPS_LEVEL.FPS30 ? 30 : 60;
    public int getResolution() => resolutionLevel == RESOLUTION_LEVEL.P720 ? 720 : 1080;

    public bool languageWestern => lang is not (LANGUAGE_TYPE.LANG_CHS or LANGUAGE_TYPE.LANG_CHT or LANGUAGE_TYPE.LANG_JP or LANGUAGE_TYPE.LANG_KR);
    public bool isArabic => lang == LANGUAGE_TYPE.LANG_AR;
    public bool isHanzi => lang is LANGUAGE_TYPE.LANG_CHS or LANGUAGE_TYPE.LANG_CHT;
}
