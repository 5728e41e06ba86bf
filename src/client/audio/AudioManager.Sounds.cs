/// <summary>Volumes, and sounds that are played once and forgotten.</summary>
public static partial class AudioManager
{
    static float _musicVolume, _soundVolume, _vocalVolume, _storyVolume, _volumeScale = 1;
    static Voice? skillMuteInstance;

    public static void setMusicVolume(float value)
    {
        _musicVolume = value;
        Sounds.set("bgm_volume", value * _volumeScale);
    }

    public static void setSoundVolume(float value)
    {
        _soundVolume = value;
        Sounds.set("se_volume", value * _volumeScale);
    }

    public static void setVocalVolume(float value)
    {
        _vocalVolume = value;
        Sounds.set("vocal_volume", value * _volumeScale);
    }

    /// <summary>The root makes the lower half of the slider louder, where films would hardly be heard.</summary>
    public static void setStoryVolume(float value)
    {
        _storyVolume = value;
        Sounds.set("story_volume", MathF.Sqrt(value));
    }

    /// <summary>Lowers everything but the voices while something else wants to be heard.</summary>
    public static void setScale(float scale)
    {
        _volumeScale = scale;
        setSoundVolume(_soundVolume);
        setMusicVolume(_musicVolume);
    }

    public static void playSound(Guid clip) => Sounds.once(clip);

    /// <summary>Heard in battles only.</summary>
    public static void playBattleSound(Guid clipId)
    {
        if (LevelManager.curScene == SCENE.BATTLE) Sounds.once(clipId);
    }

    /// <summary>Heard everywhere but in battles.</summary>
    public static void playUnbattleSound(Guid clipId)
    {
        if (LevelManager.curScene != SCENE.BATTLE) Sounds.once(clipId);
    }

    public static void playUISound(Guid clip) => Sounds.once(clip);
    public static void playUISound(string eventName) => Sounds.once(Sounds.find(eventName));

    /// <summary>The result of a battle is shown without the voices of those who still fight.</summary>
    public static void skillMute()
    {
        if (skillMuteInstance is not { valid: true }) skillMuteInstance = Sounds.make(Sounds.numberOf("snapshot:/mute_skill"));
        skillMuteInstance.start();
    }

    public static void skillUnmute() => skillMuteInstance?.stop(fade: false);
}
