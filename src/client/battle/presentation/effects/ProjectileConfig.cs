/// <summary>How a shot looks and flies.</summary>
[Templated]
public sealed class ProjectileConfig : Component
{
    const float partsStay = 1;

    /// <summary>Of all shots, in percent.</summary>
    public static int speed = 100;

    /// <summary>The way it takes; with a number several ways in turn.</summary>
    public string curve = "line";
    public int maxCurveNum;
    /// <summary>It flies from the target to the one who shoots.</summary>
    public bool reverse;
    /// <summary>How long it flies, and when it hits; less on short ways.</summary>
    public float duration = 1, hitTime = 1;
    public bool durationScale = true;
    public float subScale = 1;
    /// <summary>It stays on the ground; or it rolls about its way by chance.</summary>
    public bool horizonLine, randomRotate;
    /// <summary>Parts that fade out after it has gone.</summary>
    [Part] public Node[]? disjoints;
    /// <summary>It can show a number: that of its dice.</summary>
    [Part] public Node[]? numberGroups;
    public bool autoDestroy;

    Animator[] animators = [];
    SpaceSparkle[] particles = [];
    CodeEffect[] scripts = [];
    int instanceSpeed, curCurveNum;
    float fspd = 1, curDuration;

    public float realDuration { get; private set; }

    protected override void onAwake()
    {
        animators = [.. node.below<Animator>(hidden: true)];
        particles = [.. node.below<SpaceSparkle>(hidden: true)];
        scripts = [.. node.below<CodeEffect>(hidden: true)];
        realDuration = Math.Max(duration, particles.Select(static p => p.style?.duration ?? 0).DefaultIfEmpty().Max());
    }

    public string getCurve()
    {
        if (maxCurveNum == 0) return curve;
        curCurveNum = curCurveNum % maxCurveNum + 1;
        return $"{curve}_{curCurveNum}";
    }

    public void setDice(int stack)
    {
        for (int i = 0; i < numberGroups?.Length; i++) numberGroups[i].active = i == stack;
    }

    public void play()
    {
        curDuration = 0;
        foreach (var script in scripts) script.play();
    }

    protected override void onFrame()
    {
        if (instanceSpeed != speed)
        {
            instanceSpeed = speed;
            fspd = speed / 100f;
            foreach (var animator in animators) animator.speed = fspd;
            foreach (var particle in particles) particle.speed = fspd;
            foreach (var script in scripts) script.setSpeed(fspd);
        }
        curDuration += Time.delta * fspd;
        if (autoDestroy && curDuration >= realDuration) selfDestroy();
    }

    void selfDestroy()
    {
        autoDestroy = false;
        foreach (var part in disjoints ?? [])
        {
            part.setParent(node.parent, keepWorld: true);
            part.destroy(partsStay);
        }
        node.destroy();
    }
}

/// <summary>A shot on its way. A path that is made for a certain distance is stretched to the real one.</summary>
public sealed class BattleProjectile : Component
{
    const float level = 5, removal = 0.05f;

    MoveNavigator? way;
    float baseSpeed = 100, _fspd = 1;

    public void startNavigate(string curve, bool rotate, Vector3 destination, float second, float destroyDelay)
    {
        if (PrefabHelper.get(PREFAB_TYPE.NAVIGATOR, "projectile", node.parent)?.get<MoveNavigator>() is not { } found) return;
        way = found;
        var from = node.position;
        // Over short ways a slope would look like a throw to the ground.
        if (MathF.Abs(destination.X - from.X) + MathF.Abs(destination.Z - from.Z) < level) destination.Y = from.Y;
        found.node.position = from;
        found.node.localScale = new(1, 1, Vector3.Distance(from, destination) / BattleDefine.BASE_DISTANCE);
        found.node.lookAt(destination);
        if (rotate) found.node.angles = found.node.angles with { Z = Random.Shared.Next(360) };
        baseSpeed = 1 / Math.Max(second, 0.01f);
        found.animator.trigger(curve);
        setSpeed(Runtime.battle.speedScale);
        BattleClock.invoke(true, destroyDelay + removal, endNavigate);
    }

    public void setSpeed(int value)
    {
        _fspd = value / 100f;
        if (way is { alive: true }) way.animator.speed = _fspd * baseSpeed;
    }

    protected override void onLate()
    {
        if (way is not { alive: true }) return;
        node.position = way.mover.position;
        node.turn = way.mover.turn;
    }

    void endNavigate()
    {
        if (way is { alive: true }) PrefabHelper.free(way.node);
        way = null;
    }

    protected override void onRemoved() => endNavigate();
}
