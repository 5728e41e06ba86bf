using runtime.common;

/// <summary>Plays a film of the story, and offers to play it again.</summary>
public sealed class WindowVideo : WindowBase
{
    const float closing = 2, opening = 0.5f;
    const double patience = 2;

    [Part] Box videoBg, videoImage, runningGroup, settingObj, volumeObj, endGroup, loadingGroup;
    [Part] Button touchBtn, soundBtn, endBtn, replayBtn;
    [Part] Slider volumeSlider;

    int movieId;
    Handler? handler;
    VideoRef? video;
    bool openingComplete, playing;
    double lastOperateTime;

    protected override void onAwake()
    {
        base.onAwake();
        touchBtn.onClick = onTouch;
        soundBtn.onClick = onSound;
        endBtn.onClick = stop;
        replayBtn.onClick = play;
        volumeSlider.changed += onVolume;
    }

    protected override void onOpen()
    {
        // Nobody has seen yet what it hides, so a second click leads no further.
        closeBtn?.isWayOut = false;
        openingComplete = false;
        playing = false;
        video = null;
        foreach (var part in (Box[])[videoBg, videoImage, runningGroup, endGroup, loadingGroup]) part.active = false;
        (movieId, handler) = initParam is MoviePlaybackData data ? (data.id, data.handler) : (0, null);
        string name = movieId > 0 ? DBC.movies.GetValueOrDefault(movieId)?.prefab ?? "" : initParam as string ?? "";
        volumeSlider.value = Setting.device.storyVol;
        PrefabHelper.inst("movie", name, onLoaded, videoImage);
        View.masker.cover(closing, onCovered);
    }

    protected override void onClose()
    {
        if (playing) AudioManager.removeMusic(video!.sound);
        video?.node.destroy();
        video = null;
        // Nobody waits in the dark for a film that he has left.
        if (!openingComplete) View.masker?.opening(opening);
    }

    /// <summary>Without a film the player can still leave.</summary>
    void onLoaded(Node? film)
    {
        video = film?.get<VideoRef>();
        if (added) tryPlay();
        else film?.destroy();
    }

    void onCovered()
    {
        // Who has left it at once and opened it again is covered twice.
        if (!added || openingComplete) return;
        openingComplete = true;
        loadingGroup.active = true;
        View.masker.opening(0);
        tryPlay();
    }

    void tryPlay()
    {
        if (video == null || !openingComplete) return;
        loadingGroup.active = false;
        View.masker.opening(opening);
        play();
    }

    void play()
    {
        if (video == null) return;
        videoBg.active = videoImage.active = runningGroup.active = true;
        endGroup.active = settingObj.active = false;
        playing = true;
        AudioManager.setStoryVolume(Setting.device.storyVol);
        AudioManager.addMusic(video.sound);
        video.play();
    }

    protected override void onFrame()
    {
        if (playing) follow(video!);
        if (settingObj.active && Time.real - lastOperateTime > patience) settingObj.active = false;
    }

    /// <summary>While the game is minimized the film waits for whoever wants to see it.</summary>
    void follow(VideoRef film)
    {
        if (film.hasEnded) stop();
        else if (film.waits != Screen.hidden)
        {
            film.waits = Screen.hidden;
            AudioManager.holdMusic(film.sound, film.waits);
        }
    }

    void stop()
    {
        if (!playing) return;
        playing = runningGroup.active = false;
        AudioManager.removeMusic(video!.sound);
        if (movieId > 0)
        {
            Setting.movie.addWatched(movieId);
            Setting.movie.save();
        }
        if (handler is not { } next)
        {
            endGroup.active = true;
            return;
        }
        close();
        next.invoke();
    }

    /// <summary>Who leaves a film has seen enough of it. Whoever waits for its end is told in any case.</summary>
    public override void Close()
    {
        var next = handler;
        if (playing && next != null) stop();
        else
        {
            base.Close();
            next?.invoke();
        }
    }

    void onTouch()
    {
        (settingObj.active, volumeObj.active) = (true, false);
        lastOperateTime = Time.real;
    }

    void onSound()
    {
        volumeObj.active = !volumeObj.active;
        lastOperateTime = Time.real;
    }

    void onVolume(float value)
    {
        lastOperateTime = Time.real;
        if (!added) return;
        Setting.device.storyVol = Math.Clamp(value, 0, 1);
        Setting.device.save();
        AudioManager.setStoryVolume(Setting.device.storyVol);
    }
}
