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

    /// <summary>The player's side runs in and off; the others appear a little later.</summary>
    public bool selfRunEnter, selfRunExit, enemySpawnLater;
    public float startDelay, enemySpawnDelay;
    /// <summary>How far fighters turn to those on the other side, from 0 to 1.</summary>
    public float lookCenterRate = 0.2f;
    public Guid bgm;
    public float bgmDelay;
    public bool useCameraPush;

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
        foreach (var animator in animators)
        {
            animator.enabled = true;
            animator.trigger(isRecover && animator.has("recover") ? "recover" : "start");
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
        if (env == RTA_ENV.RE_NIGHT) playAnimation("night");
        if (env == RTA_ENV.RE_DAY) playAnimation("day");
        if (!isInit) playAnimation("switch");
    }

    public void cameraFocusOn(Vector3 position) => mainCamera.focusOn(position);

    public void setCustomText(string text)
    {
        if (customText != null) customText.text = text;
    }

    public void setMusic(string path) => overrideMusic = Sounds.find(path);
    public void setSchoolColor(SCHOOL school) => node.get<TerrainColor>()?.set(school);

    public void disableSpawnMarks()
    {
        foreach (var area in selfAreas.Concat(enemyAreas)) area.active = false;
    }

    public void dispose()
    {
        foreach (var animator in animators) animator.enabled = false;
    }
}

/// <summary>The colour of the air, by the school that rules the place.</summary>
[Templated]
public sealed class TerrainColor : Component
{
    public Color fogFire, fogWater, fogWood, fogLight, fogDark;

    public void set(SCHOOL school)
    {
        if (node.below<Air>(hidden: true).FirstOrDefault() is not { } air) return;
        Color? fog = school switch
        {
            SCHOOL.SCH_WATER => fogWater,
            SCHOOL.SCH_FIRE => fogFire,
            SCHOOL.SCH_WOOD => fogWood,
            SCHOOL.SCH_LIGHT => fogLight,
            SCHOOL.SCH_DARK => fogDark,
            _ => null,
        };
        if (fog is { } color) air.light = air.light with { fog = color };
    }
}

/// <summary>How the enemies appear.</summary>
[Templated]
public sealed class TerrainExtraConfig : Component
{
    public ENEMY_APPEAR_TYPE enemyAppearType;
    public float interval, battleStartDelay;

    /// <summary>When it is somebody's turn to appear, of so many.</summary>
    public float timeOf(int index, int count) => enemyAppearType switch
    {
        ENEMY_APPEAR_TYPE.ORDERED => index * interval,
        ENEMY_APPEAR_TYPE.ORDERED_REVERSE => (count - 1 - index) * interval,
        _ => 0,
    };
}

/// <summary>The numbered variants of a place, of which one is there.</summary>
[Templated]
public sealed class TerrainList : Component
{
    [Part] public TerrainConfig[] terrains = [];

    public TerrainConfig? setNumber(int number)
    {
        for (int i = 0; i < terrains.Length; i++) terrains[i].node.active = i == number - 1;
        return terrains.ElementAtOrDefault(number - 1);
    }
}

/// <summary>Carries a camp along with a part of the place.</summary>
public sealed class CampGround : Component
{
    public Node? anchor;

    protected override void onFrame() => update();

    public void update()
    {
        if (anchor is { alive: true }) (node.position, node.turn) = (anchor.position, anchor.turn);
    }
}

/// <summary>A loaded scene with places to fight.</summary>
public sealed class BattleSceneVariant(string name, TerrainList? terrains, Node? baseObjects)
{
    public readonly string name = name;

    public TerrainConfig? setNumber(int number)
    {
        var terrain = terrains?.setNumber(number);
        if (baseObjects != null) baseObjects.active = terrain != null;
        return terrain;
    }
}
