/// <summary>
/// Music and sounds of the game. A battle's music wins over that of windows, of which the last one opened is heard, and that
/// over the music of the town, which goes on quietly underneath. An empty number is silence.
/// </summary>
public static partial class AudioManager
{
    static Voice? instance, mainBgmInstance, mainBgmFade;
    static readonly List<Guid> _musicStack = [];
    static Guid _curMusic, _battleMusic, _cityMusic;
    static bool isCityPlaying;

    /// <summary>At each start: the volumes that the player has chosen, and no music.</summary>
    public static void init()
    {
        _musicStack.Clear();
        if (Setting.device is not { } device) return;
        setMusicVolume(device.musicVol);
        setSoundVolume(device.soundVol);
        setVocalVolume(device.vocalVol);
    }

    /// <summary>Silence, before a restart.</summary>
    public static void dispose()
    {
        stop(instance, fade: false);
        stop(mainBgmInstance, fade: false);
        isCityPlaying = false;
        _cityMusic = _battleMusic = _curMusic = Guid.Empty;
    }

    /// <summary>Another music for a town that plays already is heard when that has been interrupted.</summary>
    public static void setCityMusic(Guid clip)
    {
        _cityMusic = clip;
        playMusic();
    }

    /// <summary>Tunes take a moment to be computed. The one for the end has to come with the word on the screen.</summary>
    public static void prepareBattle(string music)
    {
        Sounds.prepare(Sounds.find(music));
        if (Config.audio == null) return;
        Sounds.prepare(Config.audio.victory);
        Sounds.prepare(Config.audio.defeated);
    }

    public static void setBattleMusic(Guid clip)
    {
        _battleMusic = clip;
        playMusic();
    }

    /// <summary>Whoever adds music takes it away again with <see cref="revertMusic"/> or <see cref="removeMusic"/>.</summary>
    public static void addMusic(Guid clip)
    {
        if (clip == Guid.Empty || _musicStack is [var top, ..] && top == clip) return;
        _musicStack.Insert(0, clip);
        playMusic();
    }

    /// <summary>Takes the last music away, whoever added it.</summary>
    public static void revertMusic()
    {
        if (_musicStack.Count > 0) _musicStack.RemoveAt(0);
        playMusic();
    }

    public static void removeMusic(Guid clip)
    {
        _musicStack.Remove(clip);
        playMusic();
    }

    public static bool isMusicPlaying(Guid clip) => _curMusic == clip;

    /// <summary>What was written for a picture waits with it.</summary>
    public static void holdMusic(Guid clip, bool value)
    {
        if (isMusicPlaying(clip)) instance?.wait(value);
    }

    static void playMusic()
    {
        var wanted = _battleMusic;
        if (wanted != Guid.Empty)
        {
            stopCityMusic();
        }
        else
        {
            wanted = _musicStack.FirstOrDefault();
            mainbgmFade(wanted != Guid.Empty);
            if (wanted == Guid.Empty) playCityMusic();
        }
        // Before the banks are loaded nothing can be heard, so the same music may have to begin once more.
        if (wanted == _curMusic && (wanted == Guid.Empty || instance is { valid: true })) return;
        _curMusic = wanted;
        stop(instance, fade: true);
        instance = start(wanted);
    }

    static void mainbgmFade(bool value)
    {
        if (Config.audio == null) return;
        if (mainBgmFade is not { valid: true }) mainBgmFade = Sounds.make(Config.audio.mainbgmFadeSnapshot);
        if (value) mainBgmFade.start();
        else mainBgmFade.stop(fade: true);
    }

    static void playCityMusic()
    {
        if (_cityMusic == Guid.Empty || isCityPlaying) return;
        isCityPlaying = true;
        mainBgmInstance = start(_cityMusic);
    }

    static void stopCityMusic()
    {
        if (!isCityPlaying) return;
        isCityPlaying = false;
        stop(mainBgmInstance, fade: false);
    }

    static Voice? start(Guid clip)
    {
        if (clip == Guid.Empty) return null;
        var voice = Sounds.make(clip);
        voice.start();
        return voice;
    }

    static void stop(Voice? voice, bool fade)
    {
        voice?.stop(fade);
        voice?.release();
    }
}
