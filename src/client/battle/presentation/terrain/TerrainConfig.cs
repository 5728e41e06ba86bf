using commdef;

/// <summary>A place to fight: where the camps stand, who looks, and what it plays. It never runs faster, but it stands still with the battle.</summary>
[Templated]
public sealed class TerrainConfig : Component
{
    [Part] public CameraAdjust mainCamera;
    [Part] public Node battleground;
    /// <summary>For the stages of the battle, from the first on. The last area of the enemies serves all further stages.</summary>
    [Part] public Node[] selfAreas = [], enemyAreas = [];
    /// <summary>They carry the camps along, on a boat or a cloud.</summary>
    [Part] public Node? allyMover, enemyMover;
    [Part] public Text? customText;
    /// <summary>Stands there only if it has something to say.</summary>
    [Part] public Node? signpost;
    [Part] public TerrainExtraConfig? extra;

    /// <summary>The player's side runs in and off; the others appear a little later.</summary>
    public bool selfRunEnter, selfRunExit, enemySpawnLater;
    public float startDelay, enemySpawnDelay;
    /// <summary>How far fighters turn to those on the other side, from 0 to 1.</summary>
    public float lookCenterRate = 0.2f;
    public Guid bgm;
    public float bgmDelay;
    public bool useCameraPush;
    /// <summary>The light in which the place is seen; empty for its own.</summary>
    public string lighting = "";

    Animator[] animators = [];
    Guid overrideMusic;

    public CameraVibrator? vibrator { get; private set; }

    protected override void onAwake()
    {
        animators = [.. node.below<Animator>(hidden: true).Where(static animator => animator.node.get<Figure>() == null)];
        vibrator = new Node("vibrator", new Node("vibrator_container", node)).add<CameraVibrator>();
        vibrator.adjuster = mainCamera;
        mainCamera.cam.enabled = false;
    }

    public void enter(bool isRecover)
    {
        mainCamera.cam.enabled = true;
        mainCamera.setFogDensity(Render.light.fogDensity);
        foreach (var animator in animators)
        {
            animator.enabled = true;
            string motion = isRecover && animator.has("recover") ? "recover" : "start";
            if (animator.has(motion)) animator.trigger(motion);
        }
        if (overrideMusic != default) play(overrideMusic);
        else if (bgm != default) later(bgmDelay, () => play(bgm));
    }

    static void play(Guid music)
    {
        if (!AudioManager.isMusicPlaying(music)) AudioManager.setBattleMusic(music);
    }

    public void setSpeed(int percent)
    {
        foreach (var animator in animators) animator.speed = percent == 0 ? 0 : 1;
    }

    public void cameraTrigger(string name) => playAnimation(name);

    public void playAnimation(string name)
    {
        foreach (var animator in animators)
            if (animator.has(name)) animator.trigger(name);
    }

    /// <param name="isInit">At once, without dawn or dusk.</param>
    public void switchEnv(RTA_ENV env, bool isInit)
    {
        if (env is RTA_ENV.RE_DAY or RTA_ENV.RE_NIGHT)
        {
            string time = env == RTA_ENV.RE_NIGHT ? "night" : "day";
            playAnimation(time);
            ChangeLightmap.instance?.Load(time);
            mainCamera.setFogDensity(Render.light.fogDensity);
        }
        if (!isInit) playAnimation("switch");
    }

    public void cameraFocusOn(Vector3 position, Vector3[] seen) => mainCamera.focusOn(position, seen);

    public void setCustomText(string text)
    {
        if (customText != null) customText.text = text;
        if (signpost != null) signpost.active = true;
    }

    public void setMusic(string path) => overrideMusic = Sounds.find(path);
    public void setSchoolColor(SCHOOL school) => node.below<TerrainColor>(hidden: true).FirstOrDefault()?.set(school);

    public void disableSpawnMarks()
    {
        foreach (var area in selfAreas.Concat(enemyAreas)) area.active = false;
    }

    public void dispose()
    {
        foreach (var animator in animators) animator.enabled = false;
    }
}
